import type { DrillMode } from "../../core/DrillMode";
import type { Alteration } from "../../music/pitch/Alteration";
import type { Chord } from "../../music/pitch/Chord";
import type { ChordType } from "../../music/pitch/ChordType";
import type { Interval } from "../../music/pitch/Interval";
import type { KeyMode } from "../../music/pitch/KeyMode";
import type { NoteName } from "../../music/pitch/NoteName";
import type { Scale } from "../../music/pitch/Scale";
import type { ArcadeDrill } from "../ArcadeDrill";
import type { ClassicModeDrill } from "../ClassicModeDrill";
import type { CustomDrill } from "../custom/CustomDrill";
import type { EasyDrill } from "../EasyDrill";
import type { ZAVDrillType } from "../ZAVDrillType";
import type { ChordPosition } from "./ChordPosition";
import type { Direction } from "./Direction";
import type { MelodyRules } from "./configs/melodyRules";
import type { PlayMode } from "./PlayMode";

/** The settings that every run of an ear-training drill follows, whatever its type. */
export interface ZAVDrillConfig {
  readonly drillMode: DrillMode;
  readonly drill: ClassicModeDrill | EasyDrill | ArcadeDrill | CustomDrill;
  /** 0 when the run is infinite. */
  readonly totalNumberOfQuestions: number;
  /** In ms, for the average response time; 0 when there is none. */
  readonly timeLimit: number;
  /** In arcade mode this many end the run. Elsewhere more of them cost the stars that the user needs to go on. */
  readonly maxWrongAnswers: number;
  /** It goes on until the user leaves or, in arcade mode, until too many answers were wrong. */
  readonly isInfinite: boolean;
}

/** Octaves are those that sound, and both belong to the range. */
export interface OctaveRange {
  readonly octave1: number;
  readonly octave2: number;
}

export interface IntervalConfig extends ZAVDrillConfig {
  /** In the order of the wheel. */
  readonly intervals: readonly Interval[];
  /** What questions are drawn from: each interval as often as its weight says. */
  readonly intervalsWithWeight: readonly Interval[];
}

export interface IntervalSpellingConfig extends IntervalConfig {
  readonly direction: Direction;
}

/** How questions are played. */
export interface PlayConfig {
  readonly mode: PlayMode;
  readonly direction: Direction;
  /** Ms from note to note. Arcade drills are played faster from question to question. */
  readonly speed: number;
}

export interface IntervalRecognitionConfig extends IntervalConfig, PlayConfig, OctaveRange {
  /** Octaves are added to the intervals by chance. */
  readonly compound: boolean;
  /** All questions have the root of the first one. */
  readonly fixedRoot: boolean;
}

export interface ChordConfig extends ZAVDrillConfig {
  /** In the order of the wheel. */
  readonly chords: readonly Chord[];
  /** What questions are drawn from: each chord as often as its weight says. */
  readonly chordsWithWeight: readonly Chord[];
  /** The types that are asked in all their positions. The others stand in root position. */
  readonly inversions: ReadonlySet<ChordType>;
  /** The inversions that a custom drill leaves out. */
  readonly excludedInversions: ReadonlySet<number>;
  /** The highest that can be answered: 2 or 3, or 0 when the position is not asked. */
  readonly maxInversion: number;
}

export interface ChordRecognitionConfig extends ChordConfig, PlayConfig, OctaveRange {
  readonly fixedRoot: boolean;
  readonly chordPositions: ChordPosition;
  /** Triads are then voiced so that their number of notes does not give them away. */
  readonly has3And4NoteChords: boolean;
}

export interface ScaleConfig extends ZAVDrillConfig {
  /** In the order of the list of answers. */
  readonly scales: readonly Scale[];
}

export interface ScaleRecognitionConfig extends ScaleConfig, OctaveRange {
  readonly direction: Direction;
  readonly speed: number;
  readonly fixedRoot: boolean;
}

export interface MelodicDictationConfig extends ZAVDrillConfig, MelodyRules, OctaveRange {
  /** None: the melody is chromatic. */
  readonly scale?: Scale;
  readonly speed: number;
  readonly fixedRoot: boolean;
  /** The tonic of every question; drawn by chance when there is none. */
  readonly tonic?: { readonly letter: NoteName; readonly alteration: Alteration };
}

export interface ChordDegreeRecognitionConfig extends ZAVDrillConfig, PlayConfig, OctaveRange {
  readonly keyMode: KeyMode;
  /** Seventh chords in place of triads. */
  readonly fourNotesChords: boolean;
  readonly numberOfQuestionsPerKey: number;
  /** The degrees that may be asked, by index; none: every degree of the key. */
  readonly degrees?: readonly number[];
  readonly chordPositions: ChordPosition;
  readonly withInversions: boolean;
}

/** The configuration of each type. */
export interface ZAVDrillConfigs {
  [ZAVDrillType.IntervalSpelling]: IntervalSpellingConfig;
  [ZAVDrillType.IntervalRecognition]: IntervalRecognitionConfig;
  [ZAVDrillType.IntervalSpellingRecognition]: IntervalConfig;
  [ZAVDrillType.ChordSpelling]: ChordConfig;
  [ZAVDrillType.ChordRecognition]: ChordRecognitionConfig;
  [ZAVDrillType.ChordSpellingRecognition]: ChordConfig;
  [ZAVDrillType.ScaleSpelling]: ScaleConfig;
  [ZAVDrillType.ScaleRecognition]: ScaleRecognitionConfig;
  [ZAVDrillType.ScaleSpellingRecognition]: ScaleConfig;
  [ZAVDrillType.MelodicDictation]: MelodicDictationConfig;
  [ZAVDrillType.ChordDegreeRecognition]: ChordDegreeRecognitionConfig;
}
