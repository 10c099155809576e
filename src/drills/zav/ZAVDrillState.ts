import { AppId } from "../../core/AppId";
import { createDrillStats, type DrillStats } from "../../core/stores/DrillStats";
import type { Note } from "../../music/pitch/Note";
import type { DrillItemStatistics } from "../run/DrillItemStatistics";
import type { DrillQuestion } from "../run/DrillQuestion";
import { ZAVDrillStatus } from "./ZAVDrillStatus";

/** The state that every ear-training drill keeps while it runs. Each type adds what it has asked. */
export interface ZAVDrillState {
  status: ZAVDrillStatus;
  question?: DrillQuestion;
  readonly stats: DrillStats;
  /** How each interval, chord, scale or degree was answered. */
  readonly items: Record<string, DrillItemStatistics>;
  /** What is given so far of an answer that has two parts. */
  half: object;
  /** What is written so far, where notes are the answer. */
  readonly answeredNotes: Note[];
  autoGoToNextQuestionIsPaused: boolean;
  /** In seconds, until the results appear; 0: they wait for the user. */
  finishCountdown: number;
}

export function createZAVDrillState(): ZAVDrillState {
  return {
    status: ZAVDrillStatus.NotStarted,
    stats: createDrillStats(AppId.ZAV),
    items: {},
    half: {},
    answeredNotes: [],
    autoGoToNextQuestionIsPaused: false,
    finishCountdown: 0,
  };
}
