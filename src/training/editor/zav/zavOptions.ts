import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { listRange } from "../../../core/utils/listNumbers";
import { clamp } from "../../../core/utils/numbers";
import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import type { DrillType } from "../../../drills/DrillType";
import { ChordPosition } from "../../../drills/zav/ChordPosition";
import { ChordDensity } from "../../../drills/zav/configs/ChordDensity";
import { DictationMoves } from "../../../drills/zav/configs/DictationMoves";
import { DictationNoteLimit } from "../../../drills/zav/configs/DictationNoteLimit";
import { Direction } from "../../../drills/zav/Direction";
import { canWidenOnFixedRoot } from "../../../drills/zav/intervals/placeInterval";
import { PlayMode } from "../../../drills/zav/PlayMode";
import { zavTasks } from "../../../drills/zavTasks";
import { Key } from "../../../music/pitch/Key";
import { KeyMode } from "../../../music/pitch/KeyMode";
import { noScale, ScaleType } from "../../../music/pitch/ScaleType";
import { openZavOptions, usualZavOptions, zavNumberKeys, type ZavNumberKey } from "../../describe/usualZavOptions";
import type { OwnOptionRules } from "../DrillOptions";
import { readOrRecall } from "../editorMemory";
import { hasNinths } from "./intervalChoice";
import { offeredScales } from "./scaleChoice";

const { speed, customDrills } = AppConfig[AppId.ZAV];

/** An option is null in the types that do not have it. `speed` is in ms a note; `tonic` is the id of a note, or 0 for any. */
export type ZavOwnOptions = Record<ZavNumberKey, number | null> & {
  /** For keys of each mode: places among their chords, in ascending order; null for all of them. */
  degrees: Readonly<Record<KeyMode, readonly number[] | null>>;
};

const allDegrees = { [KeyMode.Major]: null, [KeyMode.Minor]: null };

export const hasOwnOptions = (type: DrillType): boolean => Object.keys(usualZavOptions[type] ?? {}).length > 0;

const commonScales = [
  ScaleType.Major,
  ScaleType.NaturalMinor,
  ScaleType.HarmonicMinor,
  ScaleType.MelodicMinor,
  ScaleType.MajorPentatonic,
  ScaleType.MinorPentatonic,
  ScaleType.Blues,
  ScaleType.Dorian,
  ScaleType.Phrygian,
  ScaleType.Lydian,
  ScaleType.Mixolydian,
  ScaleType.Locrian,
  ScaleType.WholeTone,
  ScaleType.Diminished,
  ScaleType.DominantDiminished,
];

/** Without the ionian and aeolian scales, which are there as major and natural minor. */
export const dictationScales: readonly number[] = [
  noScale,
  ...commonScales,
  ...offeredScales.slice(offeredScales.indexOf(ScaleType.DorianFlat2)),
];

/** The ids of the notes from C3 to B3, the black keys under both their names. */
export const dictationTonics: readonly number[] = [
  312, 313, 321, 322, 323, 331, 332, 342, 343, 351, 352, 353, 361, 362, 363, 371, 372,
];

/** Open positions reach so far up that they cannot begin any higher. */
const highestOpenOctave = 3;

/** The octaves that a type offers as its lowest and as its highest one. */
export function getOfferedOctaves(type: DrillType): Record<"octave1" | "octave2", readonly number[]> {
  const subject = zavTasks[type]?.subject;
  if (subject === "Interval") return { octave1: [2, 3, 4, 5], octave2: [3, 4, 5, 6] };
  const highest = subject === "Melody" ? 6 : subject === "Degree" ? 4 : 5;
  const octaves = listRange(2, highest);
  return { octave1: octaves, octave2: octaves };
}

/** Whether the chosen octaves leave room for compound intervals. */
export function hasRoomForCompound({ fixedRoot, mode, direction, octave1, octave2 }: ZavOwnOptions): boolean {
  if (!fixedRoot || !mode || !direction || !octave1 || !octave2) return true;
  return canWidenOnFixedRoot({ mode, direction, octave1, octave2 });
}

export function getAllDegrees(keyMode: KeyMode): readonly number[] {
  return listRange(0, new Key(keyMode).getNumberOfChordDegrees() - 1);
}

export function toggleDegree(degrees: ZavOwnOptions["degrees"], keyMode: KeyMode, clicked: number) {
  const all = getAllDegrees(keyMode);
  const chosen = all.filter((degree) => (degrees[keyMode] ?? all).includes(degree) !== (degree === clicked));
  return { ...degrees, [keyMode]: chosen.length === all.length ? null : chosen };
}

/** The ranges that the sliders and the selects of octaves offer. */
function getRanges(type: DrillType): Partial<Record<ZavNumberKey, readonly [low: number, high: number]>> {
  const { octave1, octave2 } = getOfferedOctaves(type);
  return {
    speed: [speed.min, speed.max],
    numberOfNotes: [customDrills.notesOfMelody.min, customDrills.notesOfMelody.max],
    numberOfChords: [customDrills.chordsInKey.min, customDrills.chordsInKey.max],
    octave1: [octave1[0]!, octave1.at(-1)!],
    octave2: [octave2[0]!, octave2.at(-1)!],
    compound: [0, 1],
    fixedRoot: [0, 1],
    withInversions: [0, 1],
  };
}

/** The values that the other selects offer. */
const choices: Partial<Record<ZavNumberKey, readonly unknown[]>> = {
  direction: Object.values(Direction),
  mode: Object.values(PlayMode),
  tonic: dictationTonics,
  scale: dictationScales,
  moves: Object.values(DictationMoves),
  lowestNote: listRange(DictationNoteLimit.Tonic, DictationNoteLimit.OctaveBelow),
  highestNote: listRange(DictationNoteLimit.FifthAbove, DictationNoteLimit.FifteenthAbove),
  chordPositions: Object.values(ChordPosition),
  chordDensity: Object.values(ChordDensity),
  keyMode: Object.values(KeyMode),
};

export function createZavOptionRules(drill: CustomDrill): OwnOptionRules<ZavOwnOptions> {
  const defaults = usualZavOptions[drill.type] ?? {};
  // An interval needs room above its lower note.
  const span = zavTasks[drill.type]?.subject === "Interval" ? 1 : 0;
  const collect = (getValue: (key: ZavNumberKey, usual: number) => number) => {
    const entries = zavNumberKeys.map((key) => [
      key,
      defaults[key] === undefined ? null : getValue(key, defaults[key]),
    ]);
    return { ...Object.fromEntries(entries), degrees: allDegrees } as ZavOwnOptions;
  };
  return {
    openOptions: openZavOptions[drill.type],
    getDefaults: () => collect((_, usual) => usual),

    read(remembered) {
      // A drill that was copied from somebody else's program may name any number.
      const ranges = getRanges(drill.type);
      const options = collect((key, usual) => {
        const value = readOrRecall(drill, remembered, key, usual);
        if (ranges[key]) return clamp(value, ...ranges[key]);
        return choices[key]?.includes(value) ? value : usual;
      });
      if (options.octave1 !== null && options.octave2 !== null) {
        options.octave2 = Math.max(options.octave2, options.octave1 + span);
      }
      // Degrees count within a mode, so they come from where the mode comes from.
      const source = drill.getPropertyArray("keyMode") ? drill : remembered;
      const degrees = source.getPropertyArray("degrees");
      if (degrees && options.keyMode !== null) {
        const known = getAllDegrees(options.keyMode).filter((degree) => degrees.includes(degree));
        options.degrees = { ...allDegrees, [options.keyMode]: known };
      }
      if (options.compound && hasNinths(drill)) options.compound = 0;
      return options;
    },

    constrain(options, changed) {
      if (options.octave1 === null || options.octave2 === null) return;
      if (options.chordPositions === ChordPosition.Open) options.octave1 = Math.min(options.octave1, highestOpenOctave);
      if (changed === "octave1") options.octave2 = Math.max(options.octave2, options.octave1 + span);
      if (changed === "octave2") options.octave1 = Math.min(options.octave1, options.octave2 - span);
    },

    apply(options, into) {
      for (const key of zavNumberKeys) {
        const value = options[key];
        if (value !== null && (key !== "tonic" || options.fixedRoot)) into.setProperty(key, value);
      }
      // One degree alone would leave nothing to recognise, so then all are asked.
      if (options.keyMode === null) return;
      const degrees = options.degrees[options.keyMode as KeyMode];
      into.setProperty("degrees", degrees && degrees.length >= 2 ? degrees : []);
    },
  };
}
