import { AppId } from "../../../core/AppId";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import type { RandomInt } from "../../../core/utils/RandomInt";
import { uptimeMilliseconds } from "../../../core/utils/time";
import { CantAddElementReason } from "../../../music/input/CantAddElementReason";
import { RhythmInputHelper } from "../../../music/input/RhythmInputHelper";
import { NoteValue } from "../../../music/rhythm/NoteValue";
import { PositionedStaff } from "../../../music/staff/PositionedStaff";
import type { DrillContentProps } from "../../DrillProps";
import { addToStats } from "../../run/addToStats";
import { createDrillQuestion, type DrillQuestion } from "../../run/DrillQuestion";
import type { RunScreen } from "../../run/DrillRun";
import { addCountOff } from "../countOff";
import type { RhythmDrillRun } from "../RhythmDrillRun";
import { RhythmDrillState } from "../RhythmDrillState";
import { RhythmDrillStatus } from "../RhythmDrillStatus";
import type { Samples } from "../RhythmPlayback";
import { tellWhyRefused } from "../writing/tellWhyRefused";
import { isRightAnswer } from "./isRightAnswer";

const { NotStarted, WaitingForAnswer, Answered } = RhythmDrillStatus;

/** Next and validate are one key and one place: a double press must not hand in an empty staff or skip its correction. */
const betweenPressesMs = 500;

/** A rhythm that was played and what the user writes of it. The time to answer starts where the rhythm ends. */
interface Dictation extends DrillQuestion {
  readonly questionStaff: PositionedStaff;
  readonly userStaff: PositionedStaff;
  /** Those of the first playing, so that every other sounds the same. */
  samples?: Samples;
}

/** One run of a dictation in one or two voices, from the start button to the results. */
export class DictationRun implements RhythmDrillRun {
  readonly state: RhythmDrillState;
  /** Writes on the user's staff while a question is open. */
  readonly input = new RhythmInputHelper({
    shouldRhythmInputHelperBeActive: () => this.isInAQuestion(),
    onCantAddElement: (reason, element) => this.explainRefusal(reason, element instanceof NoteValue),
  });
  question?: Dictation;
  /** The time that an arcade drill leaves for the question, from its first sound. */
  countdown?: { readonly durationMs: number };
  /** The staff whose beats a cursor follows. While the user is answering there is none: it would give them away. */
  followed?: { readonly staff: PositionedStaff; readonly latencyNanos: number };

  private lastPressMs = -Infinity;
  private timeout?: ReturnType<typeof setTimeout>;

  constructor(
    props: DrillContentProps,
    private readonly screen: RunScreen,
    random?: RandomInt,
  ) {
    this.state = new RhythmDrillState(props, screen, random);
  }

  setProps(props: DrillContentProps): void {
    this.state.props = props;
  }

  open(): void {
    this.state.open();
  }

  close(): void {
    clearTimeout(this.timeout);
    this.state.close();
  }

  onBeforeShowingChangeTempoPopup(): void {
    this.hush();
    this.screen.updateUI();
  }

  isInAQuestion(): boolean {
    return this.state.status === WaitingForAnswer;
  }

  /** Start, validate, next and finish: whichever is due. */
  goOn(): void {
    const { state } = this;
    if (!state.sound.isReady || uptimeMilliseconds() - this.lastPressMs < betweenPressesMs) return;
    this.lastPressMs = uptimeMilliseconds();
    if (this.isInAQuestion()) this.validate(false);
    else if (state.isOver()) state.finishDrill();
    else this.askQuestion();
  }

  isReplayEnabled(): boolean {
    return this.state.status > NotStarted && this.state.status <= Answered;
  }

  replay(): void {
    const { question } = this;
    if (!question || !this.isReplayEnabled()) return;
    // After a right answer only the user's staff is shown.
    this.play(question, question.questionStaff, question.correct ? question.userStaff : question.questionStaff);
  }

  /** Once it is judged. */
  playUserAnswer(): void {
    const { question } = this;
    if (question && this.state.status === Answered) this.play(question, question.userStaff, question.userStaff);
  }

  private askQuestion(): void {
    const { state } = this;
    this.hush();
    const questionStaff = state.getStaff(state.stats.numberOfQuestions + 1, this.question?.questionStaff);
    if (!questionStaff) return;
    const userStaff = new PositionedStaff(state.isTwoVoice);
    userStaff.configureFromModelAndFillWithBlanks(questionStaff);
    userStaff.done();
    const question: Dictation = { ...createDrillQuestion(), questionStaff, userStaff };
    this.question = question;
    state.status = WaitingForAnswer;
    this.input.setStaff(userStaff, true);
    this.countdown = undefined;
    this.play(question, questionStaff, questionStaff);
    this.screen.updateUI();
  }

  /** Once for each question, when it is about to be heard for the first time. */
  private timeAnswer(question: Dictation, leadInNanos: number): void {
    const { state } = this;
    if (question.startTime >= 0) return;
    const barsNanos = question.questionStaff.getBarsOfStaff(0).reduce((sum, bar) => sum + bar.getDuration(), 0);
    const listeningMs = Math.round((leadInNanos + barsNanos) / 1_000_000);
    question.startTime = uptimeMilliseconds() + listeningMs;
    if (state.isArcade) {
      this.countdown = { durationMs: listeningMs + state.config.timeLimit };
      this.timeout = setTimeout(() => this.validate(true), this.countdown.durationMs);
    }
    this.screen.updateUI();
  }

  /** The sound device has failed. An open question is played again as soon as there is sound, and its time starts anew. */
  private onSoundLost(question: Dictation): void {
    if (!this.isInAQuestion()) return;
    clearTimeout(this.timeout);
    this.countdown = undefined;
    question.startTime = -1;
    this.replay();
    this.screen.updateUI();
  }

  private validate(isAnArcadeTimeout: boolean): void {
    const { state } = this;
    const { stats } = state;
    const question = this.question!;
    if (state.sound.isWaiting()) {
      state.sound.explainSilence();
      return;
    }
    clearTimeout(this.timeout);
    // Also after a time-out: a press that comes just too late was not meant for the next question.
    this.lastPressMs = uptimeMilliseconds();
    question.answered = true;
    question.correct = isRightAnswer(question.userStaff, question.questionStaff, state.config.swingEighths);
    question.isAnArcadeTimeout = isAnArcadeTimeout;
    question.responseTime = Math.max(0, uptimeMilliseconds() - question.startTime);
    addToStats(stats, question);
    state.postQuestionAnswered(question.correct);
    state.status = Answered;
    if (state.isOver()) state.storeResult();
    this.screen.updateUI();
  }

  /** Plays one staff and lets the cursor run over another. */
  private play(question: Dictation, staff: PositionedStaff, shownStaff: PositionedStaff): void {
    const { state } = this;
    const { countOffInDictations, abbreviatedCountOff } = SettingsStore.getState()[AppId.KIV];
    const isAnswering = this.isInAQuestion();
    let leadInNanos = 0;
    try {
      const playback = state.sound.getNewPlayback(question.samples);
      const countOffNanos =
        isAnswering && countOffInDictations && !state.isArcade
          ? addCountOff(playback.engine, playback.session, staff.getBar(0, 0), abbreviatedCountOff).durationNanos
          : 0;
      playback.addStaff(staff, { swingEighths: state.config.swingEighths });
      question.samples ??= playback.getSamples();
      leadInNanos = playback.getLatencyNanos() + countOffNanos;
      playback.start(
        (startNanos) => {
          if (isAnswering) {
            this.timeAnswer(question, leadInNanos);
            return;
          }
          shownStaff.setBeatDataTimecodes(startNanos);
          this.followed = { staff: shownStaff, latencyNanos: playback.getLatencyNanos() };
          this.screen.updateUI();
        },
        () => this.onSoundLost(question),
      );
    } catch (error) {
      state.onAudioFailed("error_processing_audio", error);
    }
    if (isAnswering && !state.sound.isWaiting()) this.timeAnswer(question, leadInNanos);
  }

  private hush(): void {
    this.state.sound.stop();
    this.followed = undefined;
  }

  private explainRefusal(reason: CantAddElementReason, isANoteValue: boolean): void {
    // Who writes the fallout note, which stands there already, has heard right.
    if (reason === CantAddElementReason.AtEndOfStaff && isANoteValue && this.state.config.falloutNote) return;
    tellWhyRefused(reason);
  }
}
