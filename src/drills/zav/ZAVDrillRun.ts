import { SoundBankRotation } from "../../audio/SoundBankRotation";
import { AppId } from "../../core/AppId";
import { randomInt } from "../../core/utils/chance";
import { DrillMode } from "../../core/DrillMode";
import { getString } from "../../core/texts/getString";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { displaySimpleSnack } from "../../core/snacks";
import type { TextKey } from "../../core/texts/TextKey";
import { currentTimeMilliseconds, uptimeMilliseconds } from "../../core/utils/time";
import { Alteration } from "../../music/pitch/Alteration";
import { Note } from "../../music/pitch/Note";
import type { NoteName } from "../../music/pitch/NoteName";
import type { DrillContentProps } from "../DrillProps";
import { createDrillQuestion, type DrillQuestion } from "../run/DrillQuestion";
import type { DrillRun, RunScreen } from "../run/DrillRun";
import { DrillTypeHelper } from "../DrillTypeHelper";
import { finishRun, type RunOutcome } from "../run/finishRun";
import { getScoringRule } from "../scoring/getScoringRule";
import { recordAnswer, recordPractice } from "../run/recordAnswer";
import { recordLastDrill } from "../run/recordLastDrill";
import type { ZAVDrillType } from "../ZAVDrillType";
import { addToStats } from "../run/addToStats";
import { getArcadeCountdown } from "./arcadePace";
import { DrillSound } from "./DrillSound";
import { isRunOver } from "../run/isRunOver";
import type { Phrase } from "./Phrase";
import type { ZAVDrillConfig } from "./ZAVDrillConfig";
import type { Interlude as InterludePart, ZAVDrillRules } from "./ZAVDrillRules";
import type { ZAVDrillState } from "./ZAVDrillState";
import { ZAVDrillStatus } from "./ZAVDrillStatus";

const { NotStarted, WaitingForAnswer, Answered, AboutToBeFinished, Finished, Interlude } = ZAVDrillStatus;

/** The results wait so long for those who want to hear the last question again. */
const secondsBeforeResults = 3;
/** The time in which the last note of an answer can still get its accidental. */
const msForAccidental = 1600;
/** The rest between a right answer and the question that follows by itself. */
const msBeforeNextQuestion = 380;

/** The meanings of a touched answer. Which of them holds depends on how far the run is. */
interface Choice {
  /** While a question is open: how it is answered. */
  isRight?: () => boolean;
  /** Once it is answered: how the choice would have sounded, or the key of a text that says why it cannot. */
  compare?: () => Phrase | TextKey<"drill"> | undefined;
  /** Before the start: how such a question sounds. */
  preview?: () => Phrase | undefined;
}

/**
 * One run of an ear-training drill, from the start button to the results. Screens show its state and hand on what the user
 * does. A new start is a new run: whatever the old one still had in mind ends with it.
 */
export class ZAVDrillRun<
  Config extends ZAVDrillConfig = ZAVDrillConfig,
  State extends ZAVDrillState = ZAVDrillState,
> implements DrillRun {
  readonly state: State;
  /** There once the last question is answered. */
  outcome?: RunOutcome;
  /** The time that an arcade drill leaves for the open question. It runs while there is one, and then stands still. */
  countdown?: { readonly durationMs: number };

  private readonly sound: DrillSound;
  private readonly soundBanks = new SoundBankRotation(AppId.ZAV);
  /** The one thing that happens by itself if the user does nothing before. */
  private pending?: ReturnType<typeof setTimeout>;
  private timeout?: ReturnType<typeof setTimeout>;

  constructor(
    private drillProps: DrillContentProps,
    readonly config: Config,
    private readonly rules: ZAVDrillRules<Config, State>,
    private readonly screen: RunScreen,
  ) {
    this.state = rules.createState(config);
    this.sound = new DrillSound(this.drillType);
  }

  get props(): DrillContentProps {
    return this.drillProps;
  }

  get drillType(): ZAVDrillType {
    return this.props.drillType as ZAVDrillType;
  }

  setProps(props: DrillContentProps): void {
    this.drillProps = props;
  }

  open(): void {
    this.sound.open();
    recordLastDrill(this.props);
  }

  /** Ends the run's timers and its sound, whether it is finished or the user leaves it. */
  close(): void {
    clearTimeout(this.pending);
    clearTimeout(this.timeout);
    // A phrase that has just begun to sound would still start the question's clock.
    this.state.question = undefined;
    this.sound.close();
    recordPractice(AppId.ZAV, currentTimeMilliseconds());
  }

  // The buttons below a drill. Each operation answers whether it was possible.

  isNextEnabled(): boolean {
    return [NotStarted, Answered, AboutToBeFinished].includes(this.state.status);
  }

  /** Start, next and finish are one button. */
  next(): boolean {
    if (!this.isNextEnabled()) return false;
    if (this.state.status === AboutToBeFinished) this.finish();
    else this.goOn();
    return true;
  }

  isReplayEnabled(): boolean {
    const { status } = this.state;
    return status > NotStarted && status < Finished && DrillTypeHelper.isASoundDrill(this.drillType);
  }

  replay(): boolean {
    if (!this.isReplayEnabled()) return false;
    this.stopFinishCountdown();
    // The question waits for the sound device already.
    if (this.isUnheard()) {
      this.sound.explainSilence();
      return true;
    }
    const { rules, state, config } = this;
    const phrase = rules.replayQuestion?.(state, config) ?? rules.getQuestionPhrase?.(state, config);
    if (phrase) this.sound.play(phrase);
    return true;
  }

  /** The user has set that the next question follows a right answer by itself. */
  goesOnByItself(): boolean {
    return SettingsStore.getState()[AppId.ZAV].autoGoToNextQuestion;
  }

  isPauseEnabled(): boolean {
    return this.goesOnByItself() && !this.state.autoGoToNextQuestionIsPaused;
  }

  /** Holds the next question back until the user asks for it. */
  pause(): boolean {
    if (!this.isPauseEnabled()) return false;
    this.state.autoGoToNextQuestionIsPaused = true;
    if (this.state.status === Answered) clearTimeout(this.pending);
    this.screen.updateUI();
    return true;
  }

  // Answers

  isInAQuestion(): boolean {
    return this.state.status === WaitingForAnswer;
  }

  /** The user has touched an answer of a wheel or list. */
  choose({ isRight, compare, preview }: Choice): void {
    this.stopFinishCountdown();
    switch (this.state.status) {
      case NotStarted: {
        const phrase = preview?.();
        if (!phrase) return;
        this.soundBanks.changeSoundBank(true, true);
        this.sound.play(phrase);
        break;
      }
      case WaitingForAnswer:
        if (isRight) this.answer(isRight());
        break;
      case Answered:
      case AboutToBeFinished: {
        const phrase = compare?.();
        if (typeof phrase === "string") displaySimpleSnack(getString(phrase, "drill"));
        else if (phrase) this.sound.play(phrase);
      }
    }
  }

  /**
   * Takes one half of an answer that has two, in either order, and returns both as soon as they are there. While a question
   * is open, two halves that do not belong together are a wrong answer. Later the new half only takes the place of the old.
   */
  chooseHalf<Whole extends object>(
    half: Partial<Whole>,
    exists: (whole: Whole) => boolean = () => true,
  ): Whole | undefined {
    this.stopFinishCountdown();
    const given = { ...this.state.half, ...half } as Whole;
    const isWhole = Object.keys(given).length === 2;
    const isAnswer = isWhole && (this.isInAQuestion() || exists(given));
    if (isAnswer) this.setHalf({});
    else this.setHalf(isWhole ? half : given);
    this.screen.updateUI();
    return isAnswer ? given : undefined;
  }

  /** Writes a letter. After the last one there is a moment left for its accidental. */
  enterLetter(letter: NoteName): boolean {
    this.stopFinishCountdown();
    const { answeredNotes } = this.state;
    const numberOfNotes = this.getNumberOfNotes();
    if (!this.isInAQuestion()) return false;
    // A single note is replaced. In a row one too many can be written, and has to be taken back.
    if (numberOfNotes === 1) answeredNotes.length = 0;
    if (answeredNotes.length > numberOfNotes) return false;
    answeredNotes.push(new Note(letter));
    if (answeredNotes.length >= numberOfNotes) {
      this.measureResponseTime();
      this.wait(msForAccidental, () => this.answerAsWritten());
    }
    this.screen.updateUI();
    return true;
  }

  /** Alters the last letter. Who has written them all is done with it. */
  enterAlteration(alteration: Alteration): boolean {
    this.stopFinishCountdown();
    const note = this.state.answeredNotes.at(-1);
    if (!this.isInAQuestion() || !note) return false;
    note.setAlteration(alteration);
    if (this.isWritten()) {
      // Confirming a letter takes no time from the answer.
      if (alteration !== Alteration.Natural) this.measureResponseTime();
      this.answerAsWritten();
    }
    this.screen.updateUI();
    return true;
  }

  isEraseEnabled(): boolean {
    return this.isInAQuestion() && this.state.answeredNotes.length > 0;
  }

  eraseNote(): boolean {
    if (!this.isEraseEnabled()) return false;
    clearTimeout(this.pending);
    this.state.answeredNotes.pop();
    this.screen.updateUI();
    return true;
  }

  /** Whatever the user touches says that they are still busy with the last question. */
  stopFinishCountdown(): void {
    if (this.state.finishCountdown === 0) return;
    clearTimeout(this.pending);
    this.state.finishCountdown = 0;
    this.screen.updateUI();
  }

  /** The user has touched neither an answer nor a button. */
  hush(): void {
    this.stopFinishCountdown();
    // Nobody can ask to hear an interlude again.
    if (this.state.status === Interlude || this.isUnheard()) return;
    if (DrillTypeHelper.isASoundDrill(this.drillType)) this.sound.stop();
  }

  // From question to question

  private goOn(): void {
    const { rules, state, config } = this;
    const interlude = rules.getInterlude?.(state, config, randomInt);
    if (!interlude) {
      this.askQuestion();
      return;
    }
    state.status = Interlude;
    this.countdown = undefined;
    if (interlude.isNewToTheEar) this.soundBanks.changeSoundBank(true);
    this.playInterlude(interlude);
    this.screen.updateUI();
  }

  /** Again and again while the sound device does not work: without the key, nobody can name the degrees that follow. */
  private playInterlude(interlude: InterludePart): void {
    const { durationMs, phrase } = interlude;
    if (phrase) this.sound.play(phrase);
    this.wait(durationMs, () => (phrase && this.sound.isWaiting() ? this.playInterlude(interlude) : this.goOn()));
  }

  private askQuestion(): void {
    const { rules, state, config } = this;
    clearTimeout(this.pending);
    this.setHalf({});
    state.answeredNotes.length = 0;
    state.autoGoToNextQuestionIsPaused = false;
    if (!rules.drawQuestion(state, config, randomInt)) {
      displaySimpleSnack(getString("error_custom_drill_config", "dialogs"));
      this.screen.leave();
      return;
    }
    state.status = WaitingForAnswer;
    state.question = createDrillQuestion(uptimeMilliseconds());
    const phrase = rules.getQuestionPhrase?.(state, config);
    if (phrase) this.askAloud(phrase, state.question);
    this.screen.updateUI();
  }

  /** The time to answer begins with the last note. When that is, is known for sure only once the first one sounds. */
  private askAloud(phrase: Phrase, question: DrillQuestion): void {
    question.startTime += (phrase.notes.length - 1) * phrase.speed;
    // A sound that is stopped before it begins never reports, so the countdown waits for the sound device alone.
    if (this.isUnheard()) this.stopCountdown();
    else this.restartCountdown(phrase);
    this.soundBanks.changeSoundBank();
    this.playQuestion(phrase, question);
  }

  /** Again from its beginning, should the sound device fail. */
  private playQuestion(phrase: Phrase, question: DrillQuestion): void {
    const isOpen = () => question === this.state.question && !question.answered;
    const onStarted = (lastNoteMs: number) => {
      if (!isOpen()) return;
      question.startTime = lastNoteMs;
      this.restartCountdown(phrase);
    };
    const onLost = () => {
      if (!isOpen()) return;
      this.stopCountdown();
      this.playQuestion(phrase, question);
      this.screen.updateUI();
    };
    this.sound.play(phrase, onStarted, onLost);
  }

  private stopCountdown(): void {
    clearTimeout(this.timeout);
    this.countdown = undefined;
  }

  private restartCountdown({ notes, speed }: Phrase): void {
    const { state, props } = this;
    if (props.type !== DrillMode.Arcade) return;
    clearTimeout(this.timeout);
    const answered = state.stats.numberOfQuestions;
    const durationMs = getArcadeCountdown(this.drillType, props.drill, notes.length, speed, answered);
    this.countdown = { durationMs };
    this.timeout = setTimeout(() => this.onTimeout(), durationMs);
    this.screen.updateUI();
  }

  private onTimeout(): void {
    if (this.isWritten()) {
      this.answerAsWritten();
    } else {
      this.measureResponseTime();
      this.answer(false, true);
    }
  }

  private answerAsWritten(): void {
    this.answer(this.rules.isWrittenRight?.(this.state, this.config) ?? false);
  }

  private answer(isCorrect: boolean, isAnArcadeTimeout = false): void {
    const { rules, state, config } = this;
    const { question, stats } = state;
    if (!question) return;
    if (this.isUnheard()) {
      this.sound.explainSilence();
      return;
    }
    clearTimeout(this.pending);
    clearTimeout(this.timeout);
    if (question.responseTime < 0) this.measureResponseTime();
    Object.assign(question, { answered: true, correct: isCorrect, isAnArcadeTimeout });
    this.setHalf({});
    addToStats(stats, question);
    rules.countAnswer(state, config, isCorrect);
    recordAnswer(AppId.ZAV, this.drillType, isCorrect, currentTimeMilliseconds());
    this.soundAfterAnswer(isCorrect);

    if (isRunOver(config, stats)) {
      const scoring = getScoringRule(this.props, stats.numberOfQuestions);
      this.outcome = finishRun(this.props, stats, scoring, currentTimeMilliseconds());
      state.status = AboutToBeFinished;
      this.countDownToResults(secondsBeforeResults);
    } else {
      state.status = Answered;
      if (isCorrect && this.isPauseEnabled()) this.wait(msBeforeNextQuestion, () => this.next());
    }
    this.screen.updateUI();
  }

  private soundAfterAnswer(isCorrect: boolean): void {
    const { stopTheSoundWhenAQuestionEnds, playNotesInSpellingDrills } = SettingsStore.getState()[AppId.ZAV];
    if (stopTheSoundWhenAQuestionEnds && DrillTypeHelper.isASoundDrill(this.drillType)) this.sound.stop();
    const phrase = isCorrect && playNotesInSpellingDrills ? this.rules.getAnswerPhrase?.(this.state) : undefined;
    if (!phrase) return;
    this.soundBanks.changeSoundBank();
    this.sound.play(phrase);
  }

  private countDownToResults(seconds: number): void {
    this.state.finishCountdown = seconds;
    if (seconds === 0) this.finish();
    else this.wait(1000, () => this.countDownToResults(seconds - 1));
    this.screen.updateUI();
  }

  private finish(): void {
    this.state.status = Finished;
    this.state.finishCountdown = 0;
    this.close();
    this.screen.updateUI();
  }

  /** There is a question to be heard, and no sound. */
  private isUnheard(): boolean {
    return this.isInAQuestion() && DrillTypeHelper.isASoundDrill(this.drillType) && this.sound.isWaiting();
  }

  private wait(delayMs: number, action: () => void): void {
    clearTimeout(this.pending);
    this.pending = setTimeout(action, delayMs);
  }

  /** Whatever is measured last counts. */
  private measureResponseTime(): void {
    const { question } = this.state;
    if (question) question.responseTime = Math.max(0, uptimeMilliseconds() - question.startTime);
  }

  private getNumberOfNotes(): number {
    return this.rules.getNumberOfNotes?.(this.state) ?? Infinity;
  }

  private isWritten(): boolean {
    return this.state.answeredNotes.length >= this.getNumberOfNotes();
  }

  private setHalf(half: object): void {
    const state: ZAVDrillState = this.state;
    state.half = half;
  }
}
