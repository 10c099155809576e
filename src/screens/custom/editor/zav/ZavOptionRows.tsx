import type { ReactNode } from "react";
import { AppConfig } from "../../../../core/AppConfig";
import { AppId } from "../../../../core/AppId";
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
  toggleDegree,
  type ZavOwnOptions,
} from "../../../../training/editor/zav/zavOptions";
import { CircleButton, CircleButtonGrid } from "../CircleButton";
import type { EditorContext } from "../EditorContext";
import { getSelectEntries } from "../options/getSelectEntries";
import { CollapsingRows, FlagRow, SelectRow, SliderRow } from "../options/optionRows";
import type { OptionsStep } from "../options/useDrillOptions";
import { useCustomDrillWarning } from "../useCustomDrillWarning";
import { getScaleEntries, getTonicEntries } from "./zavSelectEntries";
import "./zavSteps.css";

const app = AppId.ZAV;
const { notesOfMelody, chordsInKey } = AppConfig[app].customDrills;
const tempoLabels = offeredTempos.map(String);

/** The texts that name what the drill is about, without their "custom_drill_". */
interface SubjectTexts {
  direction?: string;
  fixedRoot?: readonly [title: string, description: string];
  octaves: string;
}

const textsBySubject: Readonly<Record<ZAVSubject, SubjectTexts>> = {
  Interval: { fixedRoot: ["fixed_root", "fixed_root_desc_intervals"], octaves: "octaves_ir_desc" },
  Chord: {
    direction: "direction_desc_chord",
    fixedRoot: ["fixed_root", "fixed_root_desc_chords"],
    octaves: "octaves_cr_desc",
  },
  Scale: {
    direction: "direction_desc_scale",
    fixedRoot: ["fixed_tonic", "fixed_tonic_desc_scales"],
    octaves: "octaves_sr_desc",
  },
  Melody: { fixedRoot: ["fixed_tonic", "fixed_tonic_desc_dictations"], octaves: "octaves_md_desc" },
  Degree: { direction: "direction_desc_chord", octaves: "octaves_cdr_desc" },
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
  const { values, updateState } = options;
  const { type } = customDrill;
  const { getString } = useTexts(app);
  const warn = useCustomDrillWarning(app);
  const { subject } = zavTasks[type as ZAVDrillType];
  const texts = textsBySubject[subject];
  const getText = (key: string) => getString(`custom_drill_${key}`, "custom_drills");

  const bind = (key: ZavNumberKey, text: string, description?: string) => ({
    app,
    textKey: `custom_drill_${text}`,
    description: description && getText(description),
    value: values[key],
    onChange: (value: number) => updateState(key, value),
  });
  const select = (key: ZavNumberKey, text: string, entries: SelectEntries<number>, description?: string): ReactNode => (
    <SelectRow {...bind(key, text, description)} values={entries} />
  );
  const setCompound = (compound: number) => {
    if (compound && hasNinths(customDrill)) warn({ key: "custom_drill_ninths_and_compound" });
    else updateState("compound", compound);
  };
  const directions = subject === "Scale" ? "custom_drill_scale_directions" : "custom_drill_directions";

  return (
    <>
      {values.scale !== null && select("scale", "scale", getScaleEntries())}
      {select("keyMode", "key_mode", list("custom_drill_key_modes", KeyMode.Major))}
      {values.keyMode !== null && <DegreeButtons keyMode={values.keyMode} options={options} />}
      <SliderRow {...bind("numberOfNotes", "number_of_notes")} min={notesOfMelody.min} max={notesOfMelody.max} />
      <SliderRow {...bind("numberOfChords", "number_of_chords")} min={chordsInKey.min} max={chordsInKey.max} />
      {select("moves", "moves", list("custom_drill_moves"))}
      {select("lowestNote", "lowest_note", list("custom_drill_lowest_notes"))}
      {select("highestNote", "highest_note", list("custom_drill_highest_notes", DictationNoteLimit.FifthAbove))}
      {select("chordDensity", "chord_density", list("custom_drill_chord_densities"))}
      {select("chordPositions", "chord_positions", list("custom_drill_chord_positions"))}
      {select("mode", "mode", list("custom_drill_modes"))}
      <CollapsingRows shown={values.mode !== PlayMode.Harmonic}>
        {select("direction", "direction", list(directions), texts.direction)}
        <SliderRow
          {...bind("speed", "speed")}
          min={0}
          max={offeredTempos.length - 1}
          valueLabels={tempoLabels}
          value={values.speed === null ? null : getTempoPlace(values.speed)}
          onChange={(place) => updateState("speed", getSpeedOfTempo(offeredTempos[place]!))}
        />
      </CollapsingRows>
      {texts.fixedRoot && <FlagRow {...bind("fixedRoot", ...texts.fixedRoot)} />}
      {values.tonic !== null && (
        <CollapsingRows shown={values.fixedRoot === 1}>{select("tonic", "tonic", getTonicEntries())}</CollapsingRows>
      )}
      <FlagRow {...bind("withInversions", "with_inversions")} />
      <FlagRow {...bind("compound", "compound")} onChange={setCompound} />
      {values.octave1 !== null && <OctaveRow type={type} description={getText(texts.octaves)} options={options} />}
    </>
  );
}

function DegreeButtons({ keyMode, options }: { keyMode: KeyMode; options: OptionsStep<ZavOwnOptions> }) {
  const { degrees } = options.values;
  const buttons = getAllDegrees(keyMode).map((degree) => (
    <CircleButton
      key={degree}
      text={getDegreeMarkup(keyMode, false, degree)}
      selected={degrees?.includes(degree) ?? true}
      onClick={() => options.updateState("degrees", toggleDegree(degrees, keyMode, degree))}
    />
  ));
  return (
    <div className="ZavOptions__Degrees">
      <CircleButtonGrid buttons={buttons} columns={[keyMode === KeyMode.Major ? [4, 3] : [5, 4]]} />
    </div>
  );
}

interface OctaveRowProps {
  type: DrillType;
  description: string;
  options: OptionsStep<ZavOwnOptions>;
}

function OctaveRow({ type, description, options: { values, updateState } }: OctaveRowProps) {
  const { getString } = useTexts(app);
  const offered = getOfferedOctaves(type);
  const toEntries = (octaves: readonly number[]) => octaves.map((value) => ({ value, label: String(value) }));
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
