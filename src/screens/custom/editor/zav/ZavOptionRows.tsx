/*
 * Draws the option rows for the ear training drills from one list that serves all drill types.
 * Each row reads its value by key from the options step and writes it back through updateState,
 * and null stands for an option the type lacks. The subject of the drill picks the wording of the
 * direction, fixed root and octave rows, while the other rows share one table of texts. Some rows
 * also depend on others: the mode hides direction and speed, the fixed root reveals the tonic, and
 * the octaves change the description of compound intervals.
 */
import type { ReactNode } from "react";
import { AppConfig } from "../../../../core/AppConfig";
import { AppId } from "../../../../core/AppId";
import type { TextKey } from "../../../../core/texts/TextKey";
import type { DrillType } from "../../../../drills/DrillType";
import { DictationNoteLimit } from "../../../../drills/zav/configs/DictationNoteLimit";
import { PlayMode } from "../../../../drills/zav/PlayMode";
import type { ZAVDrillType } from "../../../../drills/ZAVDrillType";
import { zavTasks, type ZAVSubject } from "../../../../drills/zavTasks";
import type { SelectEntries } from "../../../../frame/options/selectEntries";
import { SelectOption } from "../../../../frame/options/SelectOption";
import { useTexts } from "../../../../frame/useTexts";
import { getDegreeMarkup } from "../../../../music/pitch/chordMarkup";
import { KeyMode } from "../../../../music/pitch/KeyMode";
import { zavCustomDrillOptionKeys } from "../../../../training/describe/zavCustomDrillOptionKeys";
import type { ZavNumberKey } from "../../../../training/describe/usualZavOptions";
import { hasNinths } from "../../../../training/editor/zav/intervalChoice";
import { getSpeedOfTempo, getTempoPlace, offeredTempos } from "../../../../training/editor/zav/tempos";
import {
  getAllDegrees,
  getOfferedOctaves,
  hasRoomForCompound,
  toggleDegree,
  type ZavOwnOptions,
} from "../../../../training/editor/zav/zavOptions";
import { CircleButton, CircleButtonGrid } from "../CircleButton";
import type { EditorContext } from "../EditorContext";
import { getSelectEntries } from "../options/getSelectEntries";
import { CollapsingRows, FlagRow, SelectRow, SliderRow, type RowTexts } from "../options/optionRows";
import type { OptionsStep } from "../options/useDrillOptions";
import { useCustomDrillWarning } from "../useCustomDrillWarning";
import { getScaleEntries, getTonicEntries } from "./zavSelectEntries";
import "./zavSteps.css";

const app = AppId.ZAV;
const { notesOfMelody, chordsInKey } = AppConfig[app].customDrills;
/**
 * The speed slider moves over places in the tempo list, and these labels show the tempo that
 * belongs to each place.
 */
const tempoLabels = offeredTempos.map(String);

/** The texts that name what the drill is about. */
interface SubjectTexts {
  readonly direction: RowTexts;
  /**
   * Left out for degrees, which therefore get no such row at all.
   */
  readonly fixedRoot?: RowTexts;
  /**
   * Only the description varies with the subject. The title is put together in OctaveRow.
   */
  readonly octaves: TextKey<"custom_drills">;
}

/**
 * The record type demands an entry for each subject, so adding one to ZAVSubject fails to compile
 * until its texts are given.
 */
const textsBySubject: Readonly<Record<ZAVSubject, SubjectTexts>> = {
  Interval: {
    direction: { title: "custom_drill_direction_title", description: "custom_drill_direction_desc" },
    fixedRoot: { title: "custom_drill_fixed_root_title", description: "custom_drill_fixed_root_desc_intervals" },
    octaves: "custom_drill_octaves_ir_desc",
  },
  Chord: {
    direction: { title: "custom_drill_direction_title", description: "custom_drill_direction_desc_chord" },
    fixedRoot: { title: "custom_drill_fixed_root_title", description: "custom_drill_fixed_root_desc_chords" },
    octaves: "custom_drill_octaves_cr_desc",
  },
  Scale: {
    direction: { title: "custom_drill_direction_title", description: "custom_drill_direction_desc_scale" },
    fixedRoot: { title: "custom_drill_fixed_tonic_title", description: "custom_drill_fixed_tonic_desc_scales" },
    octaves: "custom_drill_octaves_sr_desc",
  },
  Melody: {
    direction: { title: "custom_drill_direction_title", description: "custom_drill_direction_desc" },
    fixedRoot: { title: "custom_drill_fixed_tonic_title", description: "custom_drill_fixed_tonic_desc_dictations" },
    octaves: "custom_drill_octaves_md_desc",
  },
  Degree: {
    direction: { title: "custom_drill_direction_title", description: "custom_drill_direction_desc_chord" },
    octaves: "custom_drill_octaves_cdr_desc",
  },
};

/** The texts of all other rows. */
const rowTexts = {
  scale: { title: "custom_drill_scale_title", description: "custom_drill_scale_desc" },
  keyMode: { title: "custom_drill_key_mode_title", description: "custom_drill_key_mode_desc" },
  numberOfNotes: { title: "custom_drill_number_of_notes_title", description: "custom_drill_number_of_notes_desc" },
  numberOfChords: { title: "custom_drill_number_of_chords_title", description: "custom_drill_number_of_chords_desc" },
  moves: { title: "custom_drill_moves_title", description: "custom_drill_moves_desc" },
  lowestNote: { title: "custom_drill_lowest_note_title", description: "custom_drill_lowest_note_desc" },
  highestNote: { title: "custom_drill_highest_note_title", description: "custom_drill_highest_note_desc" },
  chordDensity: { title: "custom_drill_chord_density_title", description: "custom_drill_chord_density_desc" },
  chordPositions: { title: "custom_drill_chord_positions_title", description: "custom_drill_chord_positions_desc" },
  mode: { title: "custom_drill_mode_title", description: "custom_drill_mode_desc" },
  speed: { title: "custom_drill_speed_title", description: "custom_drill_speed_desc" },
  tonic: { title: "custom_drill_tonic_title", description: "custom_drill_tonic_desc" },
  withInversions: { title: "custom_drill_with_inversions_title", description: "custom_drill_with_inversions_desc" },
  compound: { title: "custom_drill_compound_title", description: "custom_drill_compound_desc" },
} satisfies Partial<Record<ZavNumberKey, RowTexts>>;

/** The chosen octaves leave no room for compound intervals. */
const narrowCompound: RowTexts = {
  title: "custom_drill_compound_title",
  description: "custom_drill_compound_desc_narrow",
};

/** Nearly all lists count their values from 1. */
const list = (key: keyof typeof zavCustomDrillOptionKeys, firstValue = 1) =>
  getSelectEntries(app, zavCustomDrillOptionKeys[key], firstValue);

interface ZavOptionRowsProps {
  context: EditorContext;
  options: OptionsStep<ZavOwnOptions>;
}

/** All rows of all types, in their order. Those whose option the type does not have show nothing. */
export function ZavOptionRows({ context: { customDrill }, options }: ZavOptionRowsProps) {
  // Both come from the same options step, and the nested rows below receive that step whole so
  // that they write to the same state.
  const { values, updateState } = options;
  const { type } = customDrill;
  const { getString } = useTexts(app);
  const warn = useCustomDrillWarning(app);
  // The cast is needed because a custom drill is typed more widely. The lookup relies on the drill
  // being of a type that zavTasks lists.
  const { subject } = zavTasks[type as ZAVDrillType];
  const texts = textsBySubject[subject];

  // Texts are passed in and not looked up by key, because direction, fixedRoot and compound choose
  // theirs while rendering. The value may be null, which is how a row learns that it has nothing
  // to show.
  const bind = (key: ZavNumberKey, { title, description }: RowTexts) => ({
    title: getString(title, "custom_drills"),
    description: getString(description, "custom_drills"),
    value: values[key],
    onChange: (value: number) => updateState(key, value),
  });
  const select = (key: keyof typeof rowTexts, entries: SelectEntries<number>): ReactNode => (
    <SelectRow {...bind(key, rowTexts[key])} values={entries} />
  );
  // Refuses to switch compound intervals on while the drill contains ninths, and shows a warning
  // instead. Switching off passes 0, which skips the test and is always stored.
  const setCompound = (compound: number) => {
    if (compound && hasNinths(customDrill)) warn({ key: "custom_drill_ninths_and_compound" });
    else updateState("compound", compound);
  };
  // Scales have their own list of direction names. The chosen value is stored under the same
  // direction key in both cases.
  const directions = subject === "Scale" ? "custom_drill_scale_directions" : "custom_drill_directions";

  // Props written after a bind spread replace those it supplies, so the order matters for speed
  // and compound. Speed is stored as a speed but shown as a place: moving to place 2 looks up
  // offeredTempos[2] and stores the speed of that tempo, and the maximum of length - 1 keeps the
  // lookup inside the list. The tonic needs its own null test, since its rows would otherwise open
  // for any type with a fixed root of 1. A null mode differs from Harmonic, so direction and speed
  // then depend on their own values alone.
  return (
    <>
      {values.scale !== null && select("scale", getScaleEntries())}
      {select("keyMode", list("custom_drill_key_modes", KeyMode.Major))}
      {values.keyMode !== null && <DegreeButtons keyMode={values.keyMode} options={options} />}
      <SliderRow {...bind("numberOfNotes", rowTexts.numberOfNotes)} min={notesOfMelody.min} max={notesOfMelody.max} />
      <SliderRow {...bind("numberOfChords", rowTexts.numberOfChords)} min={chordsInKey.min} max={chordsInKey.max} />
      {select("moves", list("custom_drill_moves"))}
      {select("lowestNote", list("custom_drill_lowest_notes"))}
      {select("highestNote", list("custom_drill_highest_notes", DictationNoteLimit.FifthAbove))}
      {select("chordDensity", list("custom_drill_chord_densities"))}
      {select("chordPositions", list("custom_drill_chord_positions"))}
      {select("mode", list("custom_drill_modes"))}
      <CollapsingRows shown={values.mode !== PlayMode.Harmonic}>
        <SelectRow {...bind("direction", texts.direction)} values={list(directions)} />
        <SliderRow
          {...bind("speed", rowTexts.speed)}
          min={0}
          max={offeredTempos.length - 1}
          valueLabels={tempoLabels}
          value={values.speed === null ? null : getTempoPlace(values.speed)}
          onChange={(place) => updateState("speed", getSpeedOfTempo(offeredTempos[place]!))}
        />
      </CollapsingRows>
      {texts.fixedRoot && <FlagRow {...bind("fixedRoot", texts.fixedRoot)} />}
      {values.tonic !== null && (
        <CollapsingRows shown={values.fixedRoot === 1}>{select("tonic", getTonicEntries())}</CollapsingRows>
      )}
      <FlagRow {...bind("withInversions", rowTexts.withInversions)} />
      <FlagRow
        {...bind("compound", hasRoomForCompound(values) ? rowTexts.compound : narrowCompound)}
        onChange={setCompound}
      />
      {values.octave1 !== null && (
        <OctaveRow type={type} description={getString(texts.octaves, "custom_drills")} options={options} />
      )}
    </>
  );
}

/**
 * Shows one button for each degree of the current key mode. It is rendered only once a key mode is
 * known, because the degrees, their symbols and the layout all depend on it.
 */
function DegreeButtons({ keyMode, options }: { keyMode: KeyMode; options: OptionsStep<ZavOwnOptions> }) {
  const { degrees } = options.values;
  // Degrees are kept in a separate list for each mode. A mode without a list counts as having all
  // degrees selected, which is what the fallback to true does. toggleDegree receives the whole
  // record together with the mode, and its result replaces the record.
  const buttons = getAllDegrees(keyMode).map((degree) => (
    <CircleButton
      key={degree}
      text={getDegreeMarkup(keyMode, false, degree)}
      selected={degrees[keyMode]?.includes(degree) ?? true}
      onClick={() => options.updateState("degrees", toggleDegree(degrees, keyMode, degree))}
    />
  ));
  // Major has rows of 4 + 3 = 7 buttons and the other mode rows of 5 + 4 = 9. These sums have to
  // match the number of degrees from getAllDegrees.
  return (
    <div className="ZavOptions__Degrees">
      <CircleButtonGrid buttons={buttons} columns={[keyMode === KeyMode.Major ? [4, 3] : [5, 4]]} />
    </div>
  );
}

interface OctaveRowProps {
  type: DrillType;
  /**
   * Already translated, unlike the text keys used in the tables above.
   */
  description: string;
  options: OptionsStep<ZavOwnOptions>;
}

/**
 * Puts the two ends of the octave range into one row with two select boxes. Each end has its own
 * list of offered octaves, which depends on the drill type, and is stored under its own key.
 */
function OctaveRow({ type, description, options: { values, updateState } }: OctaveRowProps) {
  const { getString } = useTexts(app);
  const offered = getOfferedOctaves(type);
  // Octaves are labelled with their bare number, so 3 becomes the value 3 with the label "3".
  const toEntries = (octaves: readonly number[]) => octaves.map((value) => ({ value, label: String(value) }));
  // The values use null for a missing option, and it is turned into undefined for the select
  // boxes. The caller tests only octave1, so octave2 may still be null here. The title joins the
  // words for the row and for "from", and the second box carries the word for "to".
  return (
    <SelectOption
      title={`${getString("custom_drill_octaves_title", "custom_drills")} ${getString("custom_drill_octaves_from", "custom_drills")}`}
      description={description}
      value={values.octave1 ?? undefined}
      values={toEntries(offered.octave1)}
      onChange={(octave) => updateState("octave1", octave)}
      value2Title={getString("custom_drill_octaves_to", "custom_drills")}
      value2={values.octave2 ?? undefined}
      values2={toEntries(offered.octave2)}
      onChange2={(octave) => updateState("octave2", octave)}
      noSpaceBetweenTitleAndSelect
      smallerDescription
      smallerPadding
    />
  );
}
