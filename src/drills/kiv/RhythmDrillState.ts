import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import { DrillMode, isCustomDrillMode } from "../../core/DrillMode";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { ErrorType } from "../../core/errors/ErrorType";
import { Log } from "../../core/errors/Log";
import type { KIVDrillType } from "../../core/KIVDrillType";
import { displaySimpleSnack } from "../../core/snacks";
import { createDrillStats } from "../../core/stores/DrillStats";
import { getTexts } from "../../core/texts/getTexts";
import type { TextKey } from "../../core/texts/TextKey";
import { randomInt } from "../../core/utils/chance";
import type { RandomInt } from "../../core/utils/RandomInt";
import { currentTimeMilliseconds } from "../../core/utils/time";
import type { PositionedStaff } from "../../music/staff/PositionedStaff";
import type { DrillContentProps } from "../DrillProps";
import { getUniqueDrillNumber } from "../getDrill";
import { DrillConfig } from "../rhythm/DrillConfig";
import { DrillStaffGenerator } from "../rhythm/generator/DrillStaffGenerator";
import { isADictationDrill, isATwoVoiceDrill } from "../rhythm/rhythmDrillTypes";
import type { RunScreen } from "../run/DrillRun";
import { finishRun, improveRun, type RunOutcome } from "../run/finishRun";
import { isRunOver } from "../run/isRunOver";
import { recordAnswer, recordPractice } from "../run/recordAnswer";
import { recordLastDrill } from "../run/recordLastDrill";
import { getScoringRule } from "../scoring/getScoringRule";
import { DrillTempo } from "./DrillTempo";
import { getRhythmDrillConfig } from "./getRhythmDrillConfig";
import { RhythmDrillStatus } from "./RhythmDrillStatus";
import { RhythmSound } from "./RhythmSound";

const app = AppId.KIV;
/** Beyond the question from which the last rhythm of any drill joins in. */
const maximumQuestionNumber = 128_000;

/**
 * The part that is the same in every run of a rhythm drill: configuration, tempo, staves, sound, counters and result. A
 * run holds one, opens and closes it, and moves its status on.
 */
export class RhythmDrillState {
  status = RhythmDrillStatus.NotStarted;
  readonly stats = createDrillStats(app);
  /** There once the result is stored. */
  outcome?: RunOutcome;
  readonly drillType: KIVDrillType;
  readonly isTwoVoice: boolean;
  /** The run's own copy, at the user's tempo. */
  readonly config: DrillConfig;
  readonly tempo: DrillTempo;
  readonly sound: RhythmSound;

  private hasFailed = false;

  constructor(
    public props: DrillContentProps,
    private readonly screen: RunScreen,
    private readonly random: RandomInt = randomInt,
  ) {
    this.drillType = props.drillType as KIVDrillType;
    this.isTwoVoice = isATwoVoiceDrill(this.drillType);
    this.config = getRhythmDrillConfig(props, random) ?? DrillConfig.getDefaultConfig(this.drillType);
    this.tempo = new DrillTempo(this.config, props);
    this.sound = new RhythmSound(this.isTwoVoice);
  }

  get isArcade(): boolean {
    return this.props.type === DrillMode.Arcade;
  }

  open(): void {
    if (!this.config.isFixed() && this.config.getNumberOfTimeSignatures(maximumQuestionNumber) === 0) {
      this.onStaffGenerationFailed();
      return;
    }
    this.sound.open(() => this.screen.updateUI());
    recordLastDrill(this.props);
    this.tempo.announce();
  }

  close(): void {
    this.sound.close();
    recordPractice(app, currentTimeMilliseconds());
  }

  changeTempo(tempo: number): void {
    this.tempo.change(tempo, isADictationDrill(this.drillType) && this.status !== RhythmDrillStatus.NotStarted);
  }

  // Questions, which are counted from 1

  /** See `DrillStaffGenerator`. When there is none, the user has been told and led back. */
  getStaff(
    question: number,
    previousStaff: PositionedStaff | undefined,
    reading = { isLastQuestion: true, barsWithSameTimeSignature: 0 },
  ): PositionedStaff | undefined {
    try {
      const staff = DrillStaffGenerator.getStaff({
        ...reading,
        type: this.drillType,
        config: this.config,
        question: AppConfig[app].useMaximumQuestionNumber ? maximumQuestionNumber : question,
        previousStaff,
        random: this.random,
      });
      if (staff) return staff;
    } catch (error) {
      // The elements of a foreign drill may make bars that cannot be counted, such as one with two ties in a row.
      Log.I("No staff can be made of these elements", error);
    }
    this.onStaffGenerationFailed();
    return undefined;
  }

  /** Tells the user and leads back, once. */
  onStaffGenerationFailed(): void {
    if (this.hasFailed) return;
    this.hasFailed = true;
    Log.E(`Invalid drill configuration in drill ${getUniqueDrillNumber(this.props)}: ${this.config.toString()}`);
    const isCustom = isCustomDrillMode(this.props.type);
    if (!isCustom) report(new Error("Invalid drill configuration"));
    displaySimpleSnack(
      getTexts(app).getString(isCustom ? "error_custom_drill_config" : "error_drill_config", "dialogs"),
    );
    this.screen.leave();
  }

  /** The message says what has become of the question. */
  onAudioFailed(messageKey: TextKey<"dialogs">, error: unknown): void {
    this.sound.stop();
    displaySimpleSnack(getTexts(app).getString(messageKey, "dialogs"));
    report(error);
  }

  // Answers

  /** Counts towards streaks and achievements. The run counts in `stats` by its own rules. */
  postQuestionAnswered(isCorrect: boolean): void {
    recordAnswer(app, this.drillType, isCorrect, currentTimeMilliseconds());
  }

  isOver(): boolean {
    const { numberOfQuestions } = this.config;
    const length = {
      drillMode: this.props.type,
      maxWrongAnswers: AppConfig[app].arcadeMaxNumberOfWrongAnswer,
      isInfinite: numberOfQuestions === 0,
      totalNumberOfQuestions: numberOfQuestions,
    };
    return isRunOver(length, this.stats);
  }

  /**
   * Scores the run and keeps it if none was better. To be called with the last answer: the window may be closed before
   * the results are shown. A later call counts only when the score has risen since.
   */
  storeResult(): void {
    const { props, stats, outcome } = this;
    const nowMs = currentTimeMilliseconds();
    this.outcome = outcome
      ? improveRun(props, stats, outcome, nowMs)
      : finishRun(props, stats, getScoringRule(props, stats.numberOfQuestions, this.config), nowMs);
  }

  /** Shows the results. */
  finishDrill(): void {
    this.storeResult();
    this.status = RhythmDrillStatus.Finished;
    this.close();
    this.screen.updateUI();
  }
}

const report = (thrownError: unknown) => ErrorHandler.onError({ type: ErrorType.General, fatal: false, thrownError });
