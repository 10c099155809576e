import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { listRange } from "../../../core/utils/listNumbers";
import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import type { DrillType } from "../../../drills/DrillType";
import { ChordPosition } from "../../../drills/zav/ChordPosition";
import { defaultNumberOfQuestionsPerKey } from "../../../drills/zav/configs/chordDegreeConfigs";
import { ChordDensity } from "../../../drills/zav/configs/ChordDensity";
import { DictationMoves } from "../../../drills/zav/configs/DictationMoves";
import { DictationNoteLimit } from "../../../drills/zav/configs/DictationNoteLimit";
import { Direction } from "../../../drills/zav/Direction";
import { PlayMode } from "../../../drills/zav/PlayMode";
import { ZAVDrillType } from "../../../drills/ZAVDrillType";
import { Key } from "../../../music/pitch/Key";
import { KeyMode } from "../../../music/pitch/KeyMode";
import { noScale, ScaleType } from "../../../music/pitch/ScaleType";
import type { OwnOptionRules } from "../DrillOptions";
import { readOrRecall } from "../editorMemory";
import { hasNinths } from "./intervalChoice";
import { offeredScales } from "./scaleChoice";

const config = AppConfig[AppId.ZAV];

/** Each is the property of the drill that has its name. */
const numberKeys = [
  "direction",
  "mode",
  "compound",
  "fixedRoot",
  "tonic",
  "withInversions",
  "speed",
  "octave1",
  "octave2",
  "scale",
  "numberOfNotes",
  "moves",
  "lowestNote",
  "highestNote",
  "chordPositions",
  "chordDensity",
  "keyMode",
  "numberOfChords",
] as const;

export type ZavNumberKey = (typeof numberKeys)[number];

/** An option is null in the types that do not have it. `speed` is in ms a note; `tonic` is the id of a note, or 0 for any. */
export type ZavOwnOptions = Record<ZavNumberKey, number | null> & {
  /** Places among the chords of the key, in ascending order; null for all of them. */
  degrees: readonly number[] | null;
};

const played = { direction: Direction.Up, speed: config.arpeggiationSpeed, octave1: 3 };

/** The options that a type has, with their usual values. Types that are not listed have only the common ones. */
const defaultsByType: Readonly<Partial<Record<DrillType, Partial<Record<ZavNumberKey, number>>>>> = {
  [ZAVDrillType.IntervalSpelling]: { direction: Direction.Up },
  [ZAVDrillType.IntervalRecognition]: { ...played, octave2: 4, mode: PlayMode.Melodic, fixedRoot: 0, compound: 0 },
  [ZAVDrillType.ChordRecognition]: {
    ...played,
    octave2: 4,
    mode: PlayMode.Melodic,
    fixedRoot: 0,
    chordPositions: ChordPosition.Close,
  },
  [ZAVDrillType.ScaleRecognition]: { ...played, octave2: 3, fixedRoot: 0 },
  [ZAVDrillType.MelodicDictation]: {
    scale: ScaleType.Major,
    numberOfNotes: config.melodicDictationDefaultNumberOfNotes,
    moves: DictationMoves.Easy,
    lowestNote: DictationNoteLimit.FourthBelow,
    highestNote: DictationNoteLimit.FifthAbove,
    speed: config.melodicDictationSpeed,
    fixedRoot: 0,
    tonic: 0,
    octave1: 3,
    octave2: 4,
  },
  [ZAVDrillType.ChordDegreeRecognition]: {
    ...played,
    octave2: 3,
    keyMode: KeyMode.Major,
    numberOfChords: defaultNumberOfQuestionsPerKey,
    chordDensity: ChordDensity.ThreeNotes,
    chordPositions: ChordPosition.Open,
    mode: PlayMode.Harmonic,
    withInversions: 0,
  },
};

export const hasOwnOptions = (type: DrillType): boolean => type in defaultsByType;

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
  if (type === ZAVDrillType.IntervalRecognition) return { octave1: [2, 3, 4, 5], octave2: [3, 4, 5, 6] };
  const highest = type === ZAVDrillType.MelodicDictation ? 6 : type === ZAVDrillType.ChordDegreeRecognition ? 4 : 5;
  const octaves = listRange(2, highest);
  return { octave1: octaves, octave2: octaves };
}

export function getAllDegrees(keyMode: KeyMode): readonly number[] {
  return listRange(0, new Key(keyMode).getNumberOfChordDegrees() - 1);
}

export function toggleDegree(degrees: ZavOwnOptions["degrees"], keyMode: KeyMode, clicked: number) {
  const all = getAllDegrees(keyMode);
  const chosen = all.filter((degree) => (degrees ?? all).includes(degree) !== (degree === clicked));
  return chosen.length === all.length ? null : chosen;
}

export function createZavOptionRules(drill: CustomDrill): OwnOptionRules<ZavOwnOptions> {
  const defaults = defaultsByType[drill.type] ?? {};
  const collect = (getValue: (key: ZavNumberKey, usual: number) => number) => {
    const entries = numberKeys.map((key) => [key, defaults[key] === undefined ? null : getValue(key, defaults[key])]);
    return { ...Object.fromEntries(entries), degrees: null } as ZavOwnOptions;
  };
  return {
    getDefaults: () => collect((_, usual) => usual),

    read(remembered) {
      const options = collect((key, usual) => readOrRecall(drill, remembered, key, usual));
      // A drill that was copied from somebody else's program may name any number.
      if (options.keyMode !== null && !(options.keyMode in KeyMode)) options.keyMode = KeyMode.Major;
      // Degrees count within a mode, so they come from where the mode comes from.
      const source = drill.getPropertyArray("keyMode") ? drill : remembered;
      if (options.keyMode !== null) options.degrees = source.getPropertyArray("degrees") ?? null;
      if (options.compound && hasNinths(drill)) options.compound = 0;
      return options;
    },

    constrain(options, changed) {
      if (changed === "keyMode") options.degrees = null;
      if (options.octave1 === null || options.octave2 === null) return;
      if (options.chordPositions === ChordPosition.Open) options.octave1 = Math.min(options.octave1, highestOpenOctave);
      // An interval needs room above its lower note.
      const span = drill.type === ZAVDrillType.IntervalRecognition ? 1 : 0;
      if (changed === "octave1") options.octave2 = Math.max(options.octave2, options.octave1 + span);
      if (changed === "octave2") options.octave1 = Math.min(options.octave1, options.octave2 - span);
    },

    apply(options, into) {
      for (const key of numberKeys) {
        const value = options[key];
        if (value !== null && (key !== "tonic" || options.fixedRoot)) into.setProperty(key, value);
      }
      // One degree alone would leave nothing to recognise, so then all are asked.
      const { degrees } = options;
      if (options.keyMode !== null) into.setProperty("degrees", degrees && degrees.length >= 2 ? degrees : []);
    },
  };
}
