/*
 * Holds the number options of the ZAV drills: their property names and two tables of values by
 * drill type. The table of usual values also tells which options a type has, as when
 * listZavSettings takes a missing `mode` to mean that the notes sound in turn. The table of open
 * values is consulted before it and lists just the exceptions, so an interval recognition that
 * stores no direction is described with both, although ascending is the usual one.
 */
import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import type { DrillType, ZAVDrillTypeTable } from "../../drills/DrillType";
import { ChordPosition } from "../../drills/zav/ChordPosition";
import { defaultNumberOfQuestionsPerKey } from "../../drills/zav/configs/chordDegreeConfigs";
import { ChordDensity } from "../../drills/zav/configs/ChordDensity";
import { DictationMoves } from "../../drills/zav/configs/DictationMoves";
import { DictationNoteLimit } from "../../drills/zav/configs/DictationNoteLimit";
import { Direction } from "../../drills/zav/Direction";
import { PlayMode } from "../../drills/zav/PlayMode";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import { KeyMode } from "../../music/pitch/KeyMode";
import { ScaleType } from "../../music/pitch/ScaleType";

const config = AppConfig[AppId.ZAV];

/** Each is the property of the drill that has its name. */
export const zavNumberKeys = [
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

/**
 * Derived from the array above, so a name added there is at once allowed as a key in both tables.
 * This depends on its `as const`.
 */
export type ZavNumberKey = (typeof zavNumberKeys)[number];

/**
 * Shared by the interval, chord, scale and chord degree recognitions. Each spreads it first, so an
 * entry that follows would override it. The dictation does not use it, because it has a speed of
 * its own and no direction.
 */
const played = { direction: Direction.Up, speed: config.arpeggiationSpeed, octave1: 3 };

/** The options that a type has beside the common ones, with their usual values. */
export const usualZavOptions: ZAVDrillTypeTable<Partial<Record<ZavNumberKey, number>>> = {
  [ZAVDrillType.IntervalSpelling]: { direction: Direction.Up },
  [ZAVDrillType.IntervalRecognition]: { ...played, octave2: 4, mode: PlayMode.Melodic, fixedRoot: 0, compound: 0 },
  [ZAVDrillType.IntervalSpellingRecognition]: {},
  [ZAVDrillType.ChordSpelling]: {},
  [ZAVDrillType.ChordRecognition]: {
    ...played,
    octave2: 4,
    mode: PlayMode.Melodic,
    fixedRoot: 0,
    chordPositions: ChordPosition.Close,
  },
  [ZAVDrillType.ChordSpellingRecognition]: {},
  [ZAVDrillType.ScaleSpelling]: {},
  [ZAVDrillType.ScaleRecognition]: { ...played, octave2: 3, fixedRoot: 0 },
  [ZAVDrillType.ScaleSpellingRecognition]: {},
  [ZAVDrillType.MelodicDictation]: {
    scale: ScaleType.Major,
    numberOfNotes: config.customDrills.notesOfMelody.usual,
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

/** The values that a run takes for options that its drill leaves open, where they are not the usual ones. */
export const openZavOptions: Readonly<Partial<Record<DrillType, Partial<Record<ZavNumberKey, number>>>>> = {
  [ZAVDrillType.IntervalSpelling]: { direction: Direction.Both },
  [ZAVDrillType.IntervalRecognition]: { direction: Direction.Both },
  [ZAVDrillType.MelodicDictation]: { highestNote: DictationNoteLimit.OctaveAbove },
};
