import { NoteNaming } from "../../core/choices/NoteNaming";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { ModernNotesDisplayStyle } from "../notation/ModernNotesDisplayStyle";
import { Clef } from "../pitch/Clef";
import { ClefPositions } from "../pitch/ClefPositions";
import { KeySignature } from "../pitch/KeySignature";
import { QuestionStatus } from "../pitch/QuestionStatus";
import { ReadingNoteValue } from "../pitch/ReadingNoteValue";
import { labelNotesIn } from "./NoteLabel";
import type { NoteReadingController } from "./NoteReadingController";
import { NoteReadingDrillDataHelper } from "./NoteReadingDrillDataHelper";
import { NoteReadingDrillRenderer, type ScrollingStaffSettings } from "./NoteReadingDrillRenderer";
import { NoteReadingDrillStatus } from "./NoteReadingDrillStatus";

export interface WrittenNote {
  readonly position: number;
  readonly clef?: Clef;
  readonly key?: KeySignature;
  readonly value?: ReadingNoteValue;
}

interface Options extends Partial<ScrollingStaffSettings> {
  readonly isArcade?: boolean;
  readonly hasFixedClef?: boolean;
  readonly naming?: NoteNaming;
}

const frameNanos = 1e9 / 60;

/** A run that asks the given notes, with its staff on a canvas of the usual size and a clock of its own. */
export class WrittenDrill implements NoteReadingController {
  readonly renderer: NoteReadingDrillRenderer;
  nowNanos = 1e9;
  /** When the time of each question began. */
  readonly startTimesNanos: number[] = [];
  countdownMs: number | undefined;
  private readonly written: readonly Required<WrittenNote>[];
  private readonly clefs: ReadonlySet<Clef>;
  private readonly keys: ReadonlySet<KeySignature>;
  private readonly options: Options;
  private readonly notes = new NoteReadingDrillDataHelper();
  private status = NoteReadingDrillStatus.NotStarted;

  constructor(written: readonly WrittenNote[], options: Options = {}) {
    const plain = { clef: Clef.TrebleClef, key: KeySignature.CMajor, value: ReadingNoteValue.QuarterNote };
    this.written = written.map((note) => ({ ...plain, ...note }));
    this.clefs = new Set(this.written.map(({ clef }) => clef));
    this.keys = new Set(this.written.map(({ key }) => key));
    this.options = options;
    const settings = { animatedSheetMusic: true, nameOfWrongNotes: true, nameOfCorrectNotes: false, ...options };
    const labelNote = labelNotesIn(options.naming ?? NoteNaming.English);
    this.renderer = new NoteReadingDrillRenderer(this, ThemeMode.Light, settings, labelNote);
    this.renderer.setDimensionsAndStyle(600, 240, 1, new ModernNotesDisplayStyle());
  }

  /** Lets frames pass, at least one. */
  wait(ms: number, afterFrame?: () => void): this {
    for (let frames = Math.max(1, Math.round((ms * 1e6) / frameNanos)); frames > 0; frames--) {
      this.nowNanos += frameNanos;
      this.renderer.advance(this.nowNanos, frameNanos);
      afterFrame?.();
    }
    return this;
  }

  answer(isCorrect = true): this {
    const note = this.notes.getDrillNoteAt(this.notes.getCursorPosition())!;
    note.setStatus(isCorrect ? QuestionStatus.AnsweredCorrectly : QuestionStatus.AnsweredWrongly);
    note.setAnsweredTime(this.nowNanos);
    this.notes.moveCursorPositionToNextNote();
    this.countdownMs = undefined;
    if (this.notes.getCursorPosition() < this.written.length) this.nextQuestion();
    else this.status = NoteReadingDrillStatus.AboutToBeFinished;
    return this;
  }

  nextQuestion(): void {
    const { notes } = this;
    this.status = NoteReadingDrillStatus.WaitingForAnswer;
    const coming = this.written.slice(notes.getNumberOfAddedNotes(), notes.getCursorPosition() + 10);
    for (const { position, clef, key, value } of coming) {
      const added = notes.addDrillNote(ClefPositions.getNoteAt(clef, position), value, clef, key);
      added.setArcadeMinimumSpeed(1);
      added.setArcadeTimeoutValue(2000);
      if (notes.getNumberOfAddedNotes() === 1) added.setIsAClefChange(!this.startsWithAFixedClef());
    }
  }

  getStatus = () => this.status;
  getDataHelper = () => this.notes;
  getTotalNumberOfQuestions = () => (this.options.isArcade ? 0 : this.written.length);
  isAnArcadeDrill = () => this.options.isArcade ?? false;
  startsWithAFixedClef = () => this.options.hasFixedClef ?? true;
  isMultipleClefs = () => this.clefs.size > 1;
  getClef = () => this.written[0]!.clef;
  startsWithAFixedKeySignature = () => true;
  isMultipleKeySignatures = () => this.keys.size > 1;
  getKeySignature = () => this.written[0]!.key;
  setQuestionStartTime = () => void this.startTimesNanos.push(this.nowNanos);
  resetCompletionBar = () => void (this.countdownMs = undefined);
  isAnimatingCompletionBar = () => this.countdownMs !== undefined;
  startCompletionBarAnimation = (timeoutMs: number) => void (this.countdownMs = timeoutMs);
}
