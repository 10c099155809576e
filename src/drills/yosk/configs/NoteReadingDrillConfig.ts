import type { Clef } from "../../../music/pitch/Clef";
import type { IntervalNumber } from "../../../music/pitch/IntervalNumber";
import type { KeySignature } from "../../../music/pitch/KeySignature";
import type { Note } from "../../../music/pitch/Note";
import type { LowNotesAndAudio } from "../../custom/LowNotesAndAudio";
import type { randomFirstClef, randomFirstKeySignature } from "../../custom/randomFirst";
import type { SmartKeyboardConfiguration } from "../../custom/SmartKeyboardConfiguration";
import type { RunLength } from "../../run/isRunOver";

/** The settings that every run of a reading drill follows, whatever its mode. */
export interface NoteReadingDrillConfig extends RunLength, ReadingContent {
  /** In ms, for the average; 0 when there is none. */
  readonly timeLimit: number;
  readonly multipleClefs: boolean;
  readonly multipleKeySignatures: boolean;
}

/** The music of a drill. */
export interface ReadingContent {
  /** Statistics list them in this order. */
  readonly availableClefs: readonly Clef[];
  readonly firstClef: Clef | typeof randomFirstClef;
  /** Otherwise the clef comes in with the first note. */
  readonly startsWithAFixedClef: boolean;

  readonly availableKeySignatures: readonly KeySignature[];
  readonly firstKeySignature: KeySignature | typeof randomFirstKeySignature;
  /** Otherwise the key signature comes in with the first note. */
  readonly startsWithAFixedKeySignature: boolean;

  /** Natural notes, which the key signature alters. Each is there as often as its weight says. */
  readonly availableNotes: ReadonlyMap<Clef, readonly Note[]>;
  /** The widest step from one note to the next; a unison sets no limit. */
  readonly maxIntervalNumber: IntervalNumber;
  readonly lowNotesAndAudio: LowNotesAndAudio;
  readonly smartKeyboardConfiguration: SmartKeyboardConfiguration;

  /** Notes count from 1. Only arcade drills get harder as they go on. */
  readonly getDifficulty: (noteNumber: number) => Difficulty;
}

/** The fewest and the most notes before a change. */
export type NotesBeforeAChange = readonly [minimum: number, maximum: number];

export interface Difficulty {
  readonly notesBeforeClefChange: NotesBeforeAChange;
  readonly notesBeforeKeySignatureChange: NotesBeforeAChange;
  /** How often a note is made to lie next to the one before. */
  readonly percentageOfForcedSeconds: number;
  /** How many notes of the drill's list are asked, counted from its start. All are when there is no number. */
  readonly numberOfNotes?: number;
  /** The same for its key signatures. */
  readonly numberOfKeySignatures?: number;
}
