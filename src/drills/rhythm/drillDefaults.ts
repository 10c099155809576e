import { KIVDrillType } from "../../core/KIVDrillType";
import { isADictationDrill } from "./rhythmDrillTypes";

const reading = {
  minNumberOfBarsPerQuestion: 1,
  maxNumberOfBarsPerQuestion: 2,
  minNumberOfBarsPerTimeSignature: 2,
  maxNumberOfBarsPerTimeSignature: 3,
  minNumberOfNotes: 3,
  maxNumberOfNotes: 8,
  numberOfQuestions: 12,
  maxWrongAnswers_4stars: 2,
  maxWrongAnswers_3stars: 3,
  maxWrongAnswers_2stars: 6,
  pointsPerAnswer: 400,
  timeLimit: 150,
  forcedTimeLimit: true,
  bonusPoints: 20,
};

const imitation = {
  minNumberOfBarsPerQuestion: 1,
  maxNumberOfBarsPerQuestion: 2,
  aimedNumberOfBarsPerQuestion: 1,
  minNumberOfNotes: 3,
  maxNumberOfNotes: 6,
  numberOfQuestions: 8,
  pointsPerAnswer: 600,
  timeLimit: 150,
  forcedTimeLimit: true,
  bonusPoints: 20,
};

const dictations = {
  ...imitation,
  maxWrongAnswers_4stars: 2,
  maxWrongAnswers_3stars: 3,
  maxWrongAnswers_2stars: 6,
  timeLimit: 24_000,
  bonusPoints: 100,
};

const defaults = {
  [KIVDrillType.RhythmImitation]: imitation,
  [KIVDrillType.RhythmReading]: reading,
  [KIVDrillType.TwoVoiceRhythmReading]: reading,
  [KIVDrillType.RhythmDictations]: dictations,
  [KIVDrillType.TwoVoiceRhythmDictations]: { ...dictations, timeLimit: 48_000, bonusPoints: 50 },
};

/** The values with which a drill of a type begins, where they differ from those of an empty configuration. */
export function getDrillDefaults(type: KIVDrillType) {
  return { tempo: 66, maxTempo: 132, falloutNote: isADictationDrill(type), ...defaults[type] };
}
