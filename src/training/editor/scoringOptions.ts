import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import { KIVDrillType } from "../../core/KIVDrillType";
import type { CustomDrill } from "../../drills/custom/CustomDrill";
import { getDefaultNumberOfQuestions, getDefaultTimeLimit } from "../../drills/custom/customDrillDefaults";
import { getCustomDrillScoring, getCustomNumberOfQuestions } from "../../drills/custom/customDrillScoring";
import type { CustomProgram } from "../../drills/custom/CustomProgram";
import { DrillConfig } from "../../drills/rhythm/DrillConfig";
import { isADictationDrill } from "../../drills/rhythm/rhythmDrillTypes";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import { readOrRecall } from "./editorMemory";

/** The length and scoring of a drill of any app. A null option does not apply: it is neither shown nor written. */
export interface ScoringOptions {
  /** 0 is a drill without end. */
  questions: number;
  maxWrongAnswers_4stars: number | null;
  maxWrongAnswers_3stars: number | null;
  maxWrongAnswers_2stars: number | null;
  pointsPerAnswer: number | null;
  /** In ms, but in seconds for rhythm dictations. Where rhythms are tapped, it is how far a tap may miss its note. */
  timeLimit: number | null;
  /** For each unit of `timeLimit` that is left over. */
  bonusPointsPerMs: number | null;
  /** 1: who is slower on average does not earn the stars that the program requires. */
  forcedTimeLimit: number | null;
}

/** The part of a program that decides on the scoring options of its drills. */
export type ProgramScoring = Pick<CustomProgram, "scoring" | "areStarsEnabled" | "getRequiredStars">;

type ScoringKey = keyof ScoringOptions;
type ScoringValues = Record<ScoringKey, number>;

export const starLimitKeys = ["maxWrongAnswers_4stars", "maxWrongAnswers_3stars", "maxWrongAnswers_2stars"] as const;
export const pointKeys = ["pointsPerAnswer", "timeLimit", "bonusPointsPerMs"] as const;
const scoringKeys = ["questions", ...pointKeys, ...starLimitKeys, "forcedTimeLimit"] as const;

/** Whether a drill scores precision in place of time, as all do in which rhythms are tapped. */
export const isPrecisionMode = ({ app, type }: CustomDrill): boolean =>
  app === AppId.KIV && !isADictationDrill(type as KIVDrillType);

/**
 * The options at the start. What a stored drill leaves open is what its runs are scored by. A new drill has the value last
 * chosen for its type, which `remembered` holds, or else the usual one.
 */
export function readScoringOptions(
  drill: CustomDrill,
  program?: ProgramScoring,
  remembered?: CustomDrill,
): ScoringOptions {
  const defaults = getDefaults(drill, program);
  const values = readScoringValues(drill, defaults, remembered);
  // A drill of a program has an end.
  if (program) values.questions ||= defaults.questions;
  return keepApplying(values, drill, program);
}

function readScoringValues(drill: CustomDrill, defaults: ScoringValues, remembered?: CustomDrill): ScoringValues {
  // A new rhythm drill is made from the remembered one, so its configuration has it all.
  if (drill.app === AppId.KIV) return readDrillConfig(drill, drill.getDrillConfig());
  if (!remembered) return readPlayedScoring(drill);
  const values = { ...defaults };
  for (const key of scoringKeys) values[key] = readOrRecall(drill, remembered, key, defaults[key]);
  return values;
}

function readPlayedScoring(drill: CustomDrill): ScoringValues {
  const questions = getCustomNumberOfQuestions(drill);
  const rule = getCustomDrillScoring(drill, questions || AppConfig[drill.app].defaultNumberOfQuestions);
  return {
    questions,
    maxWrongAnswers_4stars: rule.getMaxWrongAnswers(4),
    maxWrongAnswers_3stars: rule.getMaxWrongAnswers(3),
    maxWrongAnswers_2stars: rule.getMaxWrongAnswers(2),
    pointsPerAnswer: rule.pointsPerAnswer,
    timeLimit: rule.timeLimit,
    bonusPointsPerMs: rule.bonusPoints,
    forcedTimeLimit: Number(rule.forcedTimeLimit),
  };
}

/** As long as the time for a melody is the usual one it follows the number of notes that the user chooses. */
export function followMelody<Options extends ScoringOptions & { numberOfNotes?: number | null }>(
  options: Options,
  choices: ReadonlyMap<PropertyKey, unknown>,
  drill: CustomDrill,
): Options {
  const chosen = choices.get("numberOfNotes") as number | undefined;
  if (!options.numberOfNotes || !chosen || choices.has("timeLimit")) return options;
  const isUsual = options.timeLimit === getDefaultTimeLimit(drill, options.numberOfNotes);
  return isUsual ? { ...options, timeLimit: getDefaultTimeLimit(drill, chosen) } : options;
}

/**
 * Leaves the time for a melody open where it is the usual one. It then follows the number of notes also while the program
 * has no scoring, and the editor shows no time.
 */
export function openUsualTimeLimit(drill: CustomDrill): void {
  if (drill.type !== ZAVDrillType.MelodicDictation) return;
  if (drill.getProperty("timeLimit", -1) === getDefaultTimeLimit(drill)) drill.deleteProperty("timeLimit");
}

export function getDefaultScoringOptions(drill: CustomDrill, program?: ProgramScoring): ScoringOptions {
  return keepApplying(getDefaults(drill, program), drill, program);
}

/** Writes the options into the drill. Those that do not apply stay in it as they are. */
export function applyScoringOptions(options: ScoringOptions, drill: CustomDrill, program?: ProgramScoring): void {
  const written = { ...options };
  if (program && !program.scoring) written.questions = 0;
  // Without required stars a forced time limit has no effect, and must not cost anybody their results.
  if (!program?.getRequiredStars()) written.forcedTimeLimit = null;
  for (const key of scoringKeys) {
    const value = written[key];
    if (value === null) continue;
    if (drill.app === AppId.KIV) writeIntoDrillConfig(drill, key, value);
    else drill.setProperty(key, value);
  }
}

function keepApplying(values: ScoringValues, drill: CustomDrill, program?: ProgramScoring): ScoringOptions {
  const options: ScoringOptions = { ...values };
  if (program && !program.scoring) for (const key of pointKeys) options[key] = null;
  const givesStars = program?.areStarsEnabled();
  // An imitation goes on until every answer is right.
  if (!givesStars || drill.type === KIVDrillType.RhythmImitation) for (const key of starLimitKeys) options[key] = null;
  // A tap beyond the limit is wrong, so no average of right ones is.
  if (!givesStars || isPrecisionMode(drill)) options.forcedTimeLimit = null;
  return options;
}

function getDefaults(drill: CustomDrill, program?: ProgramScoring): ScoringValues {
  const { app, type } = drill;
  if (app === AppId.KIV) return readDrillConfig(drill, DrillConfig.getDefaultConfig(type as KIVDrillType));
  const isReading = app === AppId.YOSK;
  return {
    questions: program ? getDefaultNumberOfQuestions(app, type) : 0,
    maxWrongAnswers_4stars: isReading ? 3 : 2,
    maxWrongAnswers_3stars: isReading ? 6 : 4,
    maxWrongAnswers_2stars: isReading ? 9 : 8,
    pointsPerAnswer: AppConfig[app].pointsPerAnswer,
    timeLimit: getDefaultTimeLimit(drill),
    bonusPointsPerMs: 1,
    forcedTimeLimit: 1,
  };
}

const getTimeUnitMs = (rhythmDrill: CustomDrill) => (isPrecisionMode(rhythmDrill) ? 1 : 1000);

function readDrillConfig(drill: CustomDrill, config: DrillConfig): ScoringValues {
  return {
    questions: config.numberOfQuestions,
    maxWrongAnswers_4stars: config.maxWrongAnswers_4stars,
    maxWrongAnswers_3stars: config.maxWrongAnswers_3stars,
    maxWrongAnswers_2stars: config.maxWrongAnswers_2stars,
    pointsPerAnswer: config.pointsPerAnswer,
    timeLimit: Math.trunc(config.timeLimit / getTimeUnitMs(drill)),
    bonusPointsPerMs: config.bonusPoints,
    forcedTimeLimit: Number(config.forcedTimeLimit),
  };
}

function writeIntoDrillConfig(drill: CustomDrill, key: ScoringKey, value: number): void {
  const config = drill.getDrillConfig();
  if (key === "questions") config.numberOfQuestions = value;
  else if (key === "timeLimit") config.timeLimit = value * getTimeUnitMs(drill);
  else if (key === "bonusPointsPerMs") config.bonusPoints = value;
  else if (key === "forcedTimeLimit") config.forcedTimeLimit = value > 0;
  else config[key] = value;
}
