import type { CustomProgramScore, CustomProgramScoreMap } from "../../../protocol/backendRecords";
import { isCurrentResult } from "../../../protocol/programs";
import type { DrillStats } from "../../core/stores/DrillStats";
import { clamp } from "../../core/utils/numbers";
import type { CustomProgramDrill } from "./CustomProgramDrill";
import { isRecord, readUnknownMembers, type Members, type UnknownMembers } from "./readProgramValues";

/** The best results of one user in one training program. */
export class CustomProgramScores {
  /** By drill uid. Not a plain object, where a drill called "constructor" would always have a result. */
  readonly scores = new Map<string, CustomProgramScore>();
  /** The drills with results that were reached here and have not been on their way to the server. */
  readonly unsent = new Set<string>();
  #unknownMembers: UnknownMembers = [];

  static fromJSON(text: string): CustomProgramScores {
    return CustomProgramScores.fromJSONObject(JSON.parse(text));
  }

  /** Never fails: what is no result is left out. Results that the server sends are read as `{ scores }`. */
  static fromJSONObject(stored: unknown): CustomProgramScores {
    const record = new CustomProgramScores();
    if (!isRecord(stored)) return record;
    for (const [uid, score] of Object.entries(isRecord(stored.scores) ? stored.scores : {})) {
      if (isRecord(score)) record.setScore(uid, readScore(score));
    }
    for (const uid of Array.isArray(stored.unsent) ? stored.unsent : []) record.unsent.add(String(uid));
    record.#unknownMembers = readUnknownMembers(stored, record);
    return record;
  }

  getScore(drillUid: string): CustomProgramScore | undefined {
    return this.scores.get(drillUid);
  }

  /** Not one from before the drill's scoring was changed: that cannot be compared with new ones. */
  getCurrentScore(drill: CustomProgramDrill): CustomProgramScore | undefined {
    const score = this.scores.get(drill.uid);
    return score && isCurrentResult(score, drill) ? score : undefined;
  }

  setScore(drillUid: string, score: CustomProgramScore): void {
    this.scores.set(drillUid, score);
  }

  setScoreFromStats(drillUid: string, stats: DrillStats, scoringVersion: number, datetime: number): void {
    this.setScore(drillUid, readScore({ ...stats, scoringVersion, datetime }));
    this.unsent.add(drillUid);
  }

  /** As the server takes them. */
  toScoreMap(): CustomProgramScoreMap {
    return Object.fromEntries(this.scores);
  }

  toJSON(): object {
    const unsent = this.unsent.size > 0 ? [["unsent", [...this.unsent]]] : [];
    return Object.fromEntries([["scores", this.toScoreMap()], ...unsent, ...this.#unknownMembers]);
  }
}

/** More points, or as many in less time. */
export function isBetterScore(
  one: Pick<DrillStats, "score" | "averageResponseTime">,
  other: CustomProgramScore | undefined,
): boolean {
  if (!other) return true;
  return one.score === other.score ? one.averageResponseTime < other.averageResponseTime : one.score > other.score;
}

function readScore(stored: Members): CustomProgramScore {
  const read = (key: keyof CustomProgramScore) => (Number.isFinite(stored[key]) ? Math.round(Number(stored[key])) : 0);
  return {
    score: read("score"),
    stars: clamp(read("stars"), 0, 5),
    timeBonus: read("timeBonus"),
    numberOfQuestions: read("numberOfQuestions"),
    numberOfCorrectQuestions: read("numberOfCorrectQuestions"),
    averageResponseTime: read("averageResponseTime"),
    minimumResponseTime: read("minimumResponseTime"),
    maximumResponseTime: read("maximumResponseTime"),
    scoringVersion: read("scoringVersion"),
    datetime: read("datetime"),
  };
}
