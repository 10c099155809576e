/*
 * Plays a drill through a NoteReadingDrillRenderer with a simulated clock, so that tests can step
 * through it frame by frame. The drill data helper is shared with the renderer: notes added and
 * answers recorded here are what the renderer draws from. Time passes only in wait, which also
 * adds the first notes once the staff has appeared. So wait has to come before the first answer.
 */
import { NoteNaming } from "../../core/choices/NoteNaming";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { NotesDisplayStyle } from "../notation/NotesDisplayStyle";
import { Clef } from "../pitch/Clef";
import { ClefPositions } from "../pitch/ClefPositions";
import { KeySignature } from "../pitch/KeySignature";
import { QuestionStatus } from "../pitch/QuestionStatus";
import { ReadingNoteValue } from "../pitch/ReadingNoteValue";
import { labelNotesIn } from "./NoteLabel";
import { NoteReadingDrillDataHelper } from "./NoteReadingDrillDataHelper";
import { NoteReadingDrillRenderer, type ScrollingStaffSettings } from "./NoteReadingDrillRenderer";

export interface WrittenNote {
  readonly position: number;
  readonly clef?: Clef;
  readonly key?: KeySignature;
  readonly value?: ReadingNoteValue;
}

interface Options extends Partial<ScrollingStaffSettings> {
  readonly isArcade?: boolean;
  /**
   * Left out, it counts as true; an explicit false also turns the first note into a clef change.
   */
  readonly hasFixedClef?: boolean;
  readonly naming?: NoteNaming;
}

const frameNanos = 1e9 / 60;

/** A run that asks the given notes, with its staff on a canvas of the usual size and a clock of its own. */
export class WrittenDrill {
  readonly renderer: NoteReadingDrillRenderer;
  nowNanos = 1e9;
  /** When the time of each question began. */
  readonly startTimesNanos: number[] = [];
  /** Whether the staff waited for an answer in the last frame. */
  isWaiting = false;
  private readonly written: readonly Required<WrittenNote>[];
  private readonly options: Options;
  private readonly notes = new NoteReadingDrillDataHelper();

  /**
   * Needs at least one note, because the first one supplies the drill's starting clef and key.
   * Fields that a note gives replace the plain treble clef, C major and quarter note.
   */
  constructor(written: readonly WrittenNote[], options: Options = {}) {
    const plain = { clef: Clef.TrebleClef, key: KeySignature.CMajor, value: ReadingNoteValue.QuarterNote };
    this.written = written.map((note) => ({ ...plain, ...note }));
    this.options = options;
    const settings = { animatedSheetMusic: true, nameOfWrongNotes: true, nameOfCorrectNotes: false, ...options };
    const labelNote = labelNotesIn(options.naming ?? NoteNaming.English);
    const drill = {
      notes: this.notes,
      totalNumberOfQuestions: options.isArcade ? 0 : written.length,
      isArcade: options.isArcade ?? false,
      multipleClefs: new Set(this.written.map(({ clef }) => clef)).size > 1,
      multipleKeySignatures: new Set(this.written.map(({ key }) => key)).size > 1,
      startsWithAFixedClef: options.hasFixedClef ?? true,
      firstClef: this.written[0]!.clef,
      startsWithAFixedKeySignature: true,
      firstKeySignature: this.written[0]!.key,
    };
    this.renderer = new NoteReadingDrillRenderer(drill, ThemeMode.Light, settings, labelNote);
    this.renderer.setDimensionsAndStyle(600, 240, 1, new NotesDisplayStyle("modern"));
  }

  /** Lets frames pass, at least one. */
  wait(ms: number, afterFrame?: () => void): this {
    // Rounds to whole frames: 100 ms are 6 frames, and 0 ms still give one.
    for (let frames = Math.max(1, Math.round((ms * 1e6) / frameNanos)); frames > 0; frames--) {
      this.nowNanos += frameNanos;
      // Notes are added before the renderer advances, so the frame in which the staff has appeared
      // already has them.
      if (!this.hasStarted() && this.renderer.hasAppeared(this.nowNanos)) this.addNotes();
      const { showsNewNote, movement } = this.renderer.advance(this.nowNanos, frameNanos);
      if (showsNewNote) this.startTimesNanos.push(this.nowNanos);
      // Set before the callback runs, so that it sees the state of its own frame.
      this.isWaiting = movement === "waiting";
      afterFrame?.();
    }
    return this;
  }

  /**
   * The note is looked up at the cursor, so its status and time must be written before the cursor
   * moves on.
   */
  answer(isCorrect = true): this {
    const note = this.notes.getDrillNoteAt(this.notes.getCursorPosition())!;
    note.status = isCorrect ? QuestionStatus.AnsweredCorrectly : QuestionStatus.AnsweredWrongly;
    note.answeredNanos = this.nowNanos;
    this.notes.moveCursorPositionToNextNote();
    if (this.notes.getCursorPosition() < this.written.length) this.addNotes();
    else this.renderer.finish();
    return this;
  }

  hasStarted(): boolean {
    return this.notes.getNumberOfAddedNotes() > 0;
  }

  private addNotes(): void {
    const { notes } = this;
    // Keeps the notes filled up to ten places from the cursor. At the start that is 0 to 9; with
    // the cursor at 1, slice(10, 11) adds one more. Near the end the slice is empty and nothing is
    // added.
    const coming = this.written.slice(notes.getNumberOfAddedNotes(), notes.getCursorPosition() + 10);
    for (const { position, clef, key, value } of coming) {
      const added = notes.addDrillNote({
        note: ClefPositions.getNoteAt(clef, position),
        value,
        clef,
        keySignature: key,
      });
      added.arcadeMinimumSpeed = 1;
      // The count is 1 only right after the first note was added, so later notes keep the flag
      // that the helper gave them.
      if (notes.getNumberOfAddedNotes() === 1) added.isAClefChange = this.options.hasFixedClef === false;
    }
  }
}
