import { AppId } from "../../core/AppId";
import { NoteInputStyle } from "../../core/choices/NoteInputStyle";
import { DrillMode } from "../../core/DrillMode";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { ErrorType } from "../../core/errors/ErrorType";
import { displaySimpleSnack } from "../../core/snacks";
import { createDrillStats } from "../../core/stores/DrillStats";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { randomInt } from "../../core/utils/chance";
import { clamp } from "../../core/utils/numbers";
import type { RandomInt } from "../../core/utils/RandomInt";
import { currentTimeMilliseconds, nanoTime, uptimeMilliseconds } from "../../core/utils/time";
import type { NoteReadingDrillRenderer } from "../../music/noteStaff/NoteReadingDrillRenderer";
import { Alteration } from "../../music/pitch/Alteration";
import type { DrillNote } from "../../music/pitch/DrillNote";
import { KeySignature } from "../../music/pitch/KeySignature";
import type { Note } from "../../music/pitch/Note";
import type { NoteName } from "../../music/pitch/NoteName";
import { QuestionStatus } from "../../music/pitch/QuestionStatus";
import type { DrillContentProps } from "../DrillProps";
import { addToStats } from "../run/addToStats";
import type { ClefStatistics } from "../run/ClefStatistics";
import { createDrillQuestion, type DrillQuestion } from "../run/DrillQuestion";
import type { DrillRun, RunScreen } from "../run/DrillRun";
import { finishRun, type RunOutcome } from "../run/finishRun";
import { isRunOver } from "../run/isRunOver";
import { recordAnswer, recordPractice } from "../run/recordAnswer";
import { recordLastDrill } from "../run/recordLastDrill";
import { getScoringRule } from "../scoring/getScoringRule";
import { applyKeySignature } from "./applyKeySignature";
import { ArcadeCountdown } from "./ArcadeCountdown";
import { findConfigError, invalidConfiguration } from "./configs/findConfigError";
import { getNoteReadingDrillConfig } from "./configs/getNoteReadingDrillConfig";
import type { NoteReadingDrillConfig } from "./configs/NoteReadingDrillConfig";
import { countNote } from "./countNote";
import { createStaff } from "./createStaff";
import { getSignOfKey, isNamedRight, isPlayedRight, isStruckRight, type PlayedKey } from "./judgeNote";
import { NoteReadingDrillStatus } from "./NoteReadingDrillStatus";
import { continueSeries, startSeries, type NoteSeries } from "./noteSeries";
import { ReadingSound } from "./ReadingSound";

const app = AppId.YOSK;
const { NotStarted, WaitingForAnswer, AboutToBeFinished, Finished } = NoteReadingDrillStatus;

/** The last note is seen and heard for so long. */
const msBeforeResults = 1500;
/** A longer response is recorded as this one, so that a break spoils no average. */
const longestResponseMs = 10_000;
/** Nobody reads the next note within this time: a key that follows an answer so soon was brushed with it. */
const brushedWithinNanos = 50_000_000;

const getSettings = () => SettingsStore.getState()[app];
const hasPiano = () => getSettings().noteInputStyle !== NoteInputStyle.Wheel;

/**
 * One run of a reading drill, from the empty staff to the results. The frames of its staff set the pace: they open the
 * first question, and a note can be answered once it has been shown under the cursor.
 */
export class NoteReadingRun implements DrillRun {
  readonly config: NoteReadingDrillConfig;
  readonly staff: NoteReadingDrillRenderer;
  readonly stats = createDrillStats(app);
  /** By clef. */
  readonly items: Record<number, ClefStatistics> = {};
  readonly countdown = new ArcadeCountdown(
    () => this.onArcadeTimeout(),
    () => this.screen.updateUI(),
  );
  status: NoteReadingDrillStatus = NotStarted;
  /** There once the last note is answered. */
  outcome?: RunOutcome;

  private readonly configError?: string;
  private readonly series: NoteSeries;
  private readonly sound: ReadingSound;
  /** There while an answer is awaited. */
  private question?: DrillQuestion;
  private lastAnswerNanos = -Infinity;
  private resultsTimer?: ReturnType<typeof setTimeout>;

  constructor(
    private props: DrillContentProps,
    private readonly screen: RunScreen,
    private readonly random: RandomInt = randomInt,
  ) {
    this.config = getNoteReadingDrillConfig(props);
    this.configError = findConfigError(this.config);
    this.series = startSeries(this.config, random);
    this.sound = new ReadingSound(this.config.lowNotesAndAudio);
    this.staff = createStaff(this.config, this.series);
  }

  setProps(props: DrillContentProps): void {
    this.props = props;
  }

  open(): void {
    if (!this.configError) {
      this.sound.open();
      recordLastDrill(this.props);
      return;
    }
    // Never fatal: the drill may be one of somebody else's program.
    ErrorHandler.onError({ type: ErrorType.General, fatal: false, thrownError: this.configError });
    displaySimpleSnack(invalidConfiguration);
    this.screen.leave();
  }

  /** For a run that is finished, and for one that the user leaves. */
  close(): void {
    clearTimeout(this.resultsTimer);
    this.countdown.stop();
    // An instrument is still listened to for a moment after its screen has gone.
    this.question = undefined;
    this.sound.close();
    recordPractice(app, currentTimeMilliseconds());
  }

  /** Makes the next frame of the staff, and does what is due with it. */
  advance(frameNanos: number, elapsedNanos: number): void {
    const { staff, countdown } = this;
    if (this.status === NotStarted && staff.hasAppeared(frameNanos)) this.nextQuestion();
    const { showsNewNote, movement } = staff.advance(frameNanos, elapsedNanos);
    if (this.question && showsNewNote) this.question.startTime = uptimeMilliseconds();
    if (this.config.drillMode !== DrillMode.Arcade) return;
    // The time runs only while the staff waits for the player.
    if (movement === "moving") countdown.reset();
    else if (movement === "waiting" && this.question && !countdown.isRunning()) {
      countdown.start(this.getCursorNote()!.arcadeTimeoutMs);
    }
  }

  /** The sign of the altered names that the note at the cursor may need. None in a drill that stays in C major. */
  getAlterationType(): Alteration.Sharp | Alteration.Flat | undefined {
    const keySignature = this.getCursorNote()?.keySignature ?? this.series.keySignature;
    return this.config.multipleKeySignatures || keySignature !== KeySignature.CMajor
      ? getSignOfKey(keySignature)
      : undefined;
  }

  // What the user does. Each operation answers whether it was taken. `timeNanos` is when the hand came down: a page that is
  // busy for a moment then hears of several notes at once.

  /** A plain name, a white key, or a letter of the computer's keyboard. The letter "b" may stand for B flat. */
  onNoteInput(letter: NoteName, alteration = Alteration.Natural, timeNanos = nanoTime()): boolean {
    return this.judge(timeNanos, (asked) => (hasPiano() ? isStruckRight : isNamedRight)(asked, letter, alteration));
  }

  /** An altered name, or the black key to the right of a letter. What is `exact` is a name even beside a piano. */
  onAlteredNoteInput(letter: NoteName, exact = false, timeNanos = nanoTime()): boolean {
    return this.judge(timeNanos, (asked, keySignature) =>
      hasPiano() && !exact
        ? isStruckRight(asked, letter, Alteration.Sharp)
        : isNamedRight(asked, letter, getSignOfKey(keySignature)),
    );
  }

  onMIDINoteInput(key: PlayedKey, timeNanos = nanoTime()): boolean {
    const { controllerTransposition, checkMIDIOctaves } = getSettings();
    return this.judge(timeNanos, (asked) => isPlayedRight(asked, key, controllerTransposition, checkMIDIOctaves));
  }

  /** Goes on to the results without waiting for them. */
  finishDrill(): boolean {
    if (this.status !== AboutToBeFinished) return false;
    this.status = Finished;
    this.close();
    this.screen.updateUI();
    return true;
  }

  // From note to note

  private getCursorNote(): DrillNote | null {
    const { notes } = this.series;
    return notes.getDrillNoteAt(notes.getCursorPosition());
  }

  private nextQuestion(): void {
    if (this.configError) return;
    this.status = WaitingForAnswer;
    this.question = createDrillQuestion();
    continueSeries(this.series, this.config, getSettings().noteValues, this.random);
    this.screen.updateUI();
  }

  private judge(timeNanos: number, isRight: (asked: Note, keySignature: KeySignature) => boolean | undefined): boolean {
    const written = this.getCursorNote();
    if (!this.question || !written || !this.staff.isCursorDisplayed()) return false;
    if (timeNanos < this.lastAnswerNanos + brushedWithinNanos) return false;
    const verdict = isRight(getAskedNote(written), written.keySignature);
    if (verdict === undefined) return false;
    this.lastAnswerNanos = timeNanos;
    this.answerQuestion(verdict);
    return true;
  }

  private onArcadeTimeout(): void {
    this.answerQuestion(false);
    this.staff.setArcadeTimeoutPaused(nanoTime());
  }

  private answerQuestion(isCorrect: boolean): void {
    const { question, config, stats } = this;
    const written = this.getCursorNote();
    if (!question || !written) return;
    this.countdown.stop();
    this.question = undefined;
    written.status = isCorrect ? QuestionStatus.AnsweredCorrectly : QuestionStatus.AnsweredWrongly;
    written.answeredNanos = nanoTime();
    this.series.notes.moveCursorPositionToNextNote();

    const asked = getAskedNote(written);
    if (isCorrect) this.sound.play(asked, written.clef);
    const responseTime = clamp(uptimeMilliseconds() - question.startTime, 0, longestResponseMs);
    addToStats(stats, { ...question, answered: true, correct: isCorrect, responseTime });
    countNote(this.items, config.availableClefs, written.clef, asked, isCorrect);
    recordAnswer(app, this.props.drillType, isCorrect, currentTimeMilliseconds());

    if (isRunOver(config, stats)) this.conclude();
    else this.nextQuestion();
  }

  /** The result is kept at once, so that it is not lost by leaving before it is shown. */
  private conclude(): void {
    const scoring = getScoringRule(this.props, this.stats.numberOfQuestions);
    this.outcome = finishRun(this.props, this.stats, scoring, currentTimeMilliseconds());
    this.status = AboutToBeFinished;
    this.staff.finish();
    this.resultsTimer = setTimeout(() => this.finishDrill(), msBeforeResults);
    this.screen.updateUI();
  }
}

const getAskedNote = (written: DrillNote) => applyKeySignature(written.note, written.keySignature);
