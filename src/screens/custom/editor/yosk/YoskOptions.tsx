/*
 * Draws the options step of a drill as a column of switches, sliders and select boxes. The hook
 * useDrillOptions holds the current values, and each change goes back to it through updateState.
 * The offers computed from the drill decide which rows appear and which values they may take, so a
 * row without an offer is left out. Titles and descriptions come from a table keyed by option,
 * while the labels of single values are made where the rows are listed. The number of available
 * clefs settles the step number and the step that lies before this one.
 */
import { buildStringForDisplay } from "../../../../core/texts/displayMarkup";
import type { TextKey } from "../../../../core/texts/TextKey";
import { getAvailableClefs } from "../../../../drills/custom/customReadingDrill";
import { LowNotesAndAudio } from "../../../../drills/custom/LowNotesAndAudio";
import { randomFirstClef, randomFirstKeySignature } from "../../../../drills/custom/randomFirst";
import { getClefName } from "../../../../drills/yosk/readingSubjects";
import { useTexts } from "../../../../frame/useTexts";
import { capitalize } from "../../../../core/utils/texts";
import { ClefPositions } from "../../../../music/pitch/ClefPositions";
import { maxIntervalKeys, nameKeySignature } from "../../../../training/describe/describeYoskDrill";
import { CustomDrillEditStep } from "../../../../training/editor/CustomDrillEditStep";
import { getNoteNaming } from "../../../../training/describe/describeCustomDrill";
import {
  createYoskOptionRules,
  getYoskOffers,
  noValue,
  type YoskOptionKey,
} from "../../../../training/editor/yosk/yoskOptions";
import type { EditorContext } from "../EditorContext";
import { CustomDrillEditOptions } from "../options/CustomDrillEditOptions";
import { FlagRow, SelectRow, SliderRow, type RowTexts } from "../options/optionRows";
import { useDrillOptions } from "../options/useDrillOptions";

/**
 * Labels for the select box of the largest interval. The lookup asserts that a label is found, so
 * a value newly offered for maxIntervalNumber needs an entry here or in maxIntervalKeys. The
 * spread comes last and would win over the noValue entry if both had the same key.
 */
const intervalKeys: Readonly<Record<number, TextKey<"custom_drills">>> = {
  [noValue]: "custom_drill_max_interval_number_no_limit",
  ...maxIntervalKeys,
};

/**
 * The key type is plain number, so the compiler does not notice a missing choice. An offered
 * lowNotesAndAudio value must have its entry here before it can be labelled.
 */
const lowNotesKeys: Readonly<Record<number, TextKey<"custom_drills">>> = {
  [LowNotesAndAudio.AddOctaveToLowNotes]: "custom_drill_low_notes_and_audio_options_add_one_octave",
  [LowNotesAndAudio.AddOctaveToAllNotes]: "custom_drill_low_notes_and_audio_options_add_one_octave_to_all_notes",
  [LowNotesAndAudio.NoAudioForLowNotes]: "custom_drill_low_notes_and_audio_options_no_audio",
  [LowNotesAndAudio.NoAudioForAllNotes]: "custom_drill_low_notes_and_audio_options_no_audio_for_all_notes",
};

/** A switch is described as it stands, on or off. */
const rowTexts: Readonly<Record<YoskOptionKey, RowTexts & { whenOff?: TextKey<"custom_drills"> }>> = {
  startsWithAFixedClef: {
    title: "custom_drill_starts_with_a_fixed_clef_title",
    description: "custom_drill_starts_with_a_fixed_clef_desc_enabled",
    whenOff: "custom_drill_starts_with_a_fixed_clef_desc_disabled",
  },
  firstClef: { title: "custom_drill_first_clef_title", description: "custom_drill_first_clef_desc" },
  minimumNumberOfNotesBeforeAClefChange: {
    title: "custom_drill_minimum_number_of_notes_before_a_clef_change_title",
    description: "custom_drill_minimum_number_of_notes_before_a_clef_change_desc",
  },
  maximumNumberOfNotesBeforeAClefChange: {
    title: "custom_drill_maximum_number_of_notes_before_a_clef_change_title",
    description: "custom_drill_maximum_number_of_notes_before_a_clef_change_desc",
  },
  startsWithAFixedKeySignature: {
    title: "custom_drill_starts_with_a_fixed_key_signature_title",
    description: "custom_drill_starts_with_a_fixed_key_signature_desc_enabled",
    whenOff: "custom_drill_starts_with_a_fixed_key_signature_desc_disabled",
  },
  firstKeySignature: {
    title: "custom_drill_first_key_signature_title",
    description: "custom_drill_first_key_signature_desc",
  },
  minimumNumberOfNotesBeforeAKeySignatureChange: {
    title: "custom_drill_minimum_number_of_notes_before_a_key_signature_change_title",
    description: "custom_drill_minimum_number_of_notes_before_a_key_signature_change_desc",
  },
  maximumNumberOfNotesBeforeAKeySignatureChange: {
    title: "custom_drill_maximum_number_of_notes_before_a_key_signature_change_title",
    description: "custom_drill_maximum_number_of_notes_before_a_key_signature_change_desc",
  },
  focusOn: { title: "custom_drill_focus_on_title", description: "custom_drill_focus_on_desc" },
  percentageOfForcedSeconds: {
    title: "custom_drill_percentage_of_forced_seconds_title",
    description: "custom_drill_percentage_of_forced_seconds_desc",
  },
  maxIntervalNumber: {
    title: "custom_drill_max_interval_number_title",
    description: "custom_drill_max_interval_number_desc",
  },
  lowNotesAndAudio: {
    title: "custom_drill_low_notes_and_audio_title",
    description: "custom_drill_low_notes_and_audio_desc",
  },
};

/**
 * The props are the editor context itself, which is why it can be handed on whole to the hook and
 * to the frame.
 */
export function YoskOptions(context: EditorContext) {
  const { app, customDrill } = context;
  const { getString } = useTexts(app);
  const text = (key: TextKey<"custom_drills">) => getString(key, "custom_drills");
  const clefs = getAvailableClefs(customDrill);
  // This test must agree with the one for the step number in the markup. With two clefs the step
  // before is the NoteChooser and this is step 3; with one clef it is the KeySignatureChooser and
  // this is step 4.
  const stepBefore = clefs.length > 1 ? CustomDrillEditStep.NoteChooser : CustomDrillEditStep.KeySignatureChooser;
  const options = useDrillOptions(context, createYoskOptionRules, () => context.setStep(stepBefore));
  const offers = getYoskOffers(customDrill);
  const naming = getNoteNaming(app);

  // Collects what the three kinds of row have in common, so that toggle, slider and select add
  // only their own props.
  const bind = (key: YoskOptionKey) => {
    const value = options.values[key];
    // Only the two switches define whenOff. For the other options it falls back to description, so
    // a value of 0 or null leaves their text unchanged.
    const { title, description, whenOff = description } = rowTexts[key];
    return {
      title: text(title),
      description: text(value ? description : whenOff),
      value,
      onChange: (changed: number) => options.updateState(key, changed),
    };
  };
  // These three helpers are called as functions and not used as components. They are created anew
  // on each render, and as components they would have a new type each time, which would make React
  // remount the rows.
  const toggle = (key: YoskOptionKey) => offers[key] && <FlagRow {...bind(key)} />;
  // Only the first and last offered values reach the slider, so the list must not be empty and
  // must run upwards. An offer of 4, 8, 12 would give a range from 4 to 12, without passing on the
  // gaps of 4.
  const slider = (key: YoskOptionKey) =>
    offers[key] && <SliderRow {...bind(key)} min={offers[key].values[0]!} max={offers[key].values.at(-1)!} />;
  // The name callback turns a raw number into its label, and the number itself stays the value
  // that is stored.
  const select = (key: YoskOptionKey, name: (value: number) => string) =>
    offers[key] && (
      <SelectRow {...bind(key)} values={offers[key].values.map((value) => ({ value, label: name(value) }))} />
    );

  // The special values for a random clef, a random key signature and no focus are tested first,
  // because they are not real clefs, signatures or positions that the naming functions could be
  // asked about. A focus position is named as a note in the first available clef.
  return (
    <CustomDrillEditOptions context={context} step={clefs.length > 1 ? 3 : 4} options={options}>
      {toggle("startsWithAFixedClef")}
      {select("firstClef", (clef) => (clef === randomFirstClef ? text("custom_drill_random_clef") : getClefName(clef)))}
      {slider("minimumNumberOfNotesBeforeAClefChange")}
      {slider("maximumNumberOfNotesBeforeAClefChange")}
      {toggle("startsWithAFixedKeySignature")}
      {select("firstKeySignature", (key) =>
        key === randomFirstKeySignature
          ? text("custom_drill_random_key_signature")
          : buildStringForDisplay(capitalize(nameKeySignature(key, naming))),
      )}
      {slider("minimumNumberOfNotesBeforeAKeySignatureChange")}
      {slider("maximumNumberOfNotesBeforeAKeySignatureChange")}
      {select("focusOn", (position) =>
        position === noValue
          ? text("custom_drill_focus_on_nothing")
          : ClefPositions.getNoteAt(clefs[0]!, position).getNameForLanguage(naming, true),
      )}
      {slider("percentageOfForcedSeconds")}
      {select("maxIntervalNumber", (interval) => text(intervalKeys[interval]!))}
      {select("lowNotesAndAudio", (choice) => text(lowNotesKeys[choice]!))}
    </CustomDrillEditOptions>
  );
}
