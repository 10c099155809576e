import { AppId } from "../../core/AppId";
import type { KIVDrillType } from "../../core/KIVDrillType";
import { clamp } from "../../core/utils/numbers";
import type { CustomDrill } from "../../drills/custom/CustomDrill";
import { getDefaultNumberOfQuestions } from "../../drills/custom/customDrillDefaults";
import type { CustomProgramDrill } from "../../drills/custom/CustomProgramDrill";
import { DrillConfig } from "../../drills/rhythm/DrillConfig";
import { getScoringRanges } from "../editor/scoringConstraints";
import type { ProgramScoring } from "../editor/scoringOptions";

/** The wrong answers that each number of stars usually allows, and how far it has to stay below all questions. */
const starLimits = [
  { key: "maxWrongAnswers_4stars", usual: 2, margin: 1 },
  { key: "maxWrongAnswers_3stars", usual: 4, margin: 2 },
  { key: "maxWrongAnswers_2stars", usual: 8, margin: 3 },
] as const;

const getDefaultConfig = (drill: CustomDrill) => DrillConfig.getDefaultConfig(drill.type as KIVDrillType);

/** Rewrites a drill for the scoring and the stars of a program. One that cannot be read stays as it is. */
export function checkDrillForConsistency(app: AppId, program: ProgramScoring, programDrill: CustomProgramDrill): void {
  if (!programDrill.isReadable(app)) return;
  const drill = programDrill.copyCustomDrill(app);
  // Only a quick drill carries its best score with it.
  drill.deleteProperty("score");
  fitNumberOfQuestions(drill, program.scoring);
  if (program.areStarsEnabled()) fitStarSettings(drill, program.getRequiredStars());
  else removeStarSettings(drill);
  programDrill.setCustomDrillString(drill.getString());
}

/** For a drill whose own program has just had its scoring or its stars switched: the limits for stars begin anew. */
export function rewriteForNewRules(app: AppId, program: ProgramScoring, programDrill: CustomProgramDrill): void {
  if (!programDrill.isReadable(app)) return;
  const drill = programDrill.copyCustomDrill(app);
  if (app === AppId.KIV) drill.getDrillConfig().forcedTimeLimit = program.getRequiredStars() > 0;
  else removeStarSettings(drill);
  programDrill.setCustomDrillString(drill.getString());
  checkDrillForConsistency(app, program, programDrill);
}

/** A drill that is scored has an end, and no other has. */
function fitNumberOfQuestions(drill: CustomDrill, isScored: boolean): void {
  const config = drill.app === AppId.KIV ? drill.getDrillConfig() : undefined;
  const hasEnd = drill.getProperty("questions", 0) > 0;
  if (hasEnd === isScored) return;
  if (config) config.numberOfQuestions = isScored ? getDefaultConfig(drill).numberOfQuestions : 0;
  else drill.setProperty("questions", isScored ? getDefaultNumberOfQuestions(drill.app, drill.type) : 0);
}

/**
 * The margins alone would let fewer stars allow fewer wrong answers in a short drill. A run would then be broken off for
 * lack of two stars although it had earned four.
 */
function fitStarSettings(drill: CustomDrill, requiredStars: number): void {
  let previous = 0;
  if (drill.app === AppId.KIV) {
    const config = drill.getDrillConfig();
    for (const limit of starLimits) {
      const { key } = limit;
      config[key] = Math.max(previous, Math.min(config[key], getHighestLimit(drill, config.numberOfQuestions, limit)));
      previous = config[key];
    }
    return;
  }
  const fillIn = (key: string, value: number) => {
    if (drill.getProperty(key, -1) < 0) drill.setProperty(key, value);
  };
  const questions = drill.getProperty("questions", -1);
  for (const limit of starLimits) {
    const { key, usual } = limit;
    fillIn(key, Math.max(previous, Math.min(usual, getHighestLimit(drill, questions, limit))));
    previous = drill.getProperty(key, 0);
  }
  if (requiredStars > 0) fillIn("forcedTimeLimit", 1);
}

/** In the shortest drills the margins lead to limits that the editor's sliders cannot show. */
function getHighestLimit(drill: CustomDrill, questions: number, { key, margin }: (typeof starLimits)[number]): number {
  const { min, max } = getScoringRanges(drill, questions)[key];
  return min <= max ? clamp(questions - margin, min, max) : questions - margin;
}

/** For a drill that goes where no stars are given. */
export function removeStarSettings(drill: CustomDrill): void {
  const keys = [...starLimits.map(({ key }) => key), "forcedTimeLimit"] as const;
  if (drill.app === AppId.KIV) {
    const defaults = getDefaultConfig(drill);
    for (const key of keys) Object.assign(drill.getDrillConfig(), { [key]: defaults[key] });
  } else {
    for (const key of keys) drill.deleteProperty(key);
  }
}
