import { loopIntervalMs } from "../../../../core/build";
import type { DrillStats } from "../../../../core/stores/DrillStats";
import type { RandomInt } from "../../../../core/utils/RandomInt";
import { nanoTime } from "../../../../core/utils/time";
import type { PositionedStaff } from "../../../../music/staff/PositionedStaff";
import type { DrillContentProps } from "../../../DrillProps";
import type { RunScreen } from "../../../run/DrillRun";
import type { RhythmDrillRun } from "../../RhythmDrillRun";
import { RhythmDrillState } from "../../RhythmDrillState";
import { RhythmDrillStatus } from "../../RhythmDrillStatus";
import type { RhythmPlayback, Samples } from "../../RhythmPlayback";
import type { Attempt } from "../Attempt";
import { getPrecisionMs } from "../DrillFeedback";
import { advanceStatus, areTapsTaken } from "../tapTiming";
import { AnsweredStep, getAnsweredStep } from "./AnsweredStep";
import { ImitationAttempts } from "./ImitationAttempts";
import { ImitationClicks } from "./ImitationClicks";

const { NotStarted, ReadingQuestion, Answered, Finished } = RhythmDrillStatus;

interface Imitation {
  readonly number: number;
  /** Only the best attempt counts, so each better one is added to these again. */
  readonly statsBefore: Readonly<DrillStats>;
  staff: PositionedStaff;
  /** Those of the first playing, so that every other sounds the same. */
  samples?: Samples;
  /** In milliseconds. Absent until an attempt is correct. */
  bestPrecision?: number;
}

/** A question that sounds, with the clicks behind it. */
interface Playing {
  readonly heardFromNanos: number;
  readonly latencyNanos: number;
  readonly attempts: ImitationAttempts;
}

/** One run of an imitation, from the start button to the results. */
export class ImitationRun implements RhythmDrillRun {
  readonly state: RhythmDrillState;
  question?: Imitation;
  playing?: Playing;
  /** The question is about to be heard. */
  isCursorWaiting = false;
  subStatus = AnsweredStep.Correct;

  private answeredNanos = 0;
  private loop?: ReturnType<typeof setInterval>;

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
    this.hush();
    this.state.close();
  }

  onBeforeShowingChangeTempoPopup(): void {
    this.hush();
    if (this.isInAQuestion()) this.state.status = ReadingQuestion;
    this.screen.updateUI();
  }

  onTempoChanged(): void {
    if (this.question && this.isInAQuestion()) this.ask(this.question);
  }

  /** Without the clicks, which the dialog has stopped, there would be nothing to tap to. */
  onTempoChangeCancelled(): void {
    this.replay();
  }

  isInAQuestion(): boolean {
    return this.state.status > NotStarted && this.state.status < Finished;
  }

  canGoOn(): boolean {
    const { status, sound } = this.state;
    return sound.isReady && status !== Finished && (!this.question || this.question.bestPrecision !== undefined);
  }

  /** Start, next and finish: whichever is due. */
  goOn(): void {
    const { state } = this;
    if (!this.canGoOn()) return;
    this.hush();
    if (state.isOver()) state.finishDrill();
    else this.ask({ number: state.stats.numberOfQuestions + 1, statsBefore: { ...state.stats } });
  }

  replay(): void {
    if (this.isInAQuestion()) this.play();
  }

  tap(timeNanos: number): void {
    if (areTapsTaken(this.state.status)) this.playing?.attempts.tap(timeNanos);
  }

  /** Asks a question with a new staff. */
  private ask(question: Omit<Imitation, "staff">): void {
    const staff = this.state.getStaff(question.number, this.question?.staff);
    if (!staff) return;
    if (staff.getMinNumberOfNonSilentNoteValuesPerStaff() === 0) {
      this.state.onStaffGenerationFailed();
      return;
    }
    this.question = { ...question, staff, samples: undefined };
    this.play();
  }

  private play(isAfterAFailure = false): void {
    const { state } = this;
    const question = this.question!;
    this.hush();
    state.status = ReadingQuestion;
    this.isCursorWaiting = true;
    try {
      const playback = state.sound.getNewPlayback(question.samples);
      playback.addStaff(question.staff, { swingEighths: state.config.swingEighths });
      question.samples ??= playback.getSamples();
      playback.start(
        (startNanos) => this.follow(playback, startNanos),
        () => this.play(),
      );
    } catch (error) {
      this.onAudioFailed(error, isAfterAFailure);
    }
    this.screen.updateUI();
  }

  private follow(playback: RhythmPlayback, startNanos: number): void {
    const { staff } = this.question!;
    const latencyNanos = playback.getLatencyNanos();
    const clicks = new ImitationClicks(playback, startNanos, staff, this.state.config);
    const attempts = new ImitationAttempts(clicks, latencyNanos, {
      onTapsMatched: () => this.screen.updateUI(),
      onAttemptOver: (attempt) => this.judge(attempt),
    });
    const playing = { heardFromNanos: startNanos + latencyNanos, latencyNanos, attempts };
    this.playing = playing;
    staff.setBeatDataTimecodes(startNanos);
    this.loop = setInterval(() => this.tick(playing, nanoTime()), loopIntervalMs);
    this.screen.updateUI();
  }

  private tick({ heardFromNanos, attempts }: Playing, nowNanos: number): void {
    const { state } = this;
    const { staff } = this.question!;
    const status = advanceStatus(state.status, heardFromNanos + staff.getDuration() - nowNanos);
    const isCursorWaiting = nowNanos < heardFromNanos;
    const subStatus =
      status === Answered ? getAnsweredStep(staff.getBar(0, 0), nowNanos - this.answeredNanos) : AnsweredStep.Correct;
    if (status !== state.status || isCursorWaiting !== this.isCursorWaiting || subStatus !== this.subStatus) {
      state.status = status;
      this.isCursorWaiting = isCursorWaiting;
      this.subStatus = subStatus;
      this.screen.updateUI();
    }
    try {
      attempts.tick(nowNanos);
    } catch (error) {
      this.onAudioFailed(error, false);
    }
  }

  private judge(attempt: Attempt): void {
    const { state } = this;
    const question = this.question!;
    const isCorrect = attempt.isCorrect();
    state.postQuestionAnswered(isCorrect);
    if (isCorrect) {
      if (state.status !== Answered) this.answeredNanos = nanoTime();
      state.status = Answered;
      question.bestPrecision = Math.min(question.bestPrecision ?? Infinity, getPrecisionMs(attempt.feedbacks));
      Object.assign(state.stats, countQuestion(question.statsBefore, question.bestPrecision));
      if (state.isOver()) state.storeResult();
    }
    this.screen.updateUI();
  }

  /** After a second failure in a row it is left to the user to ask for the question again. */
  private onAudioFailed(error: unknown, isAfterAFailure: boolean): void {
    this.state.onAudioFailed("error_processing_audio_imitation", error);
    if (!isAfterAFailure) this.play(true);
  }

  private hush(): void {
    clearInterval(this.loop);
    this.state.sound.stop();
    this.playing = undefined;
    this.isCursorWaiting = false;
  }
}

/**
 * A question ends only when it is right, so that all that tells two runs apart is their precision. The score is left
 * out: a run that is stored already needs its own to tell whether it has improved.
 */
function countQuestion(stats: Readonly<DrillStats>, precisionMs: number): Partial<DrillStats> {
  const { numberOfQuestions: before, minimumResponseTime: minimum } = stats;
  return {
    numberOfQuestions: before + 1,
    numberOfCorrectQuestions: before + 1,
    averageResponseTime: Math.trunc((stats.averageResponseTime * before + precisionMs) / (before + 1)),
    minimumResponseTime: minimum < 0 ? precisionMs : Math.min(minimum, precisionMs),
    maximumResponseTime: Math.max(stats.maximumResponseTime, precisionMs),
  };
}
