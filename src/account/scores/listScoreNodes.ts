import type { LeaderboardScoreNode } from "../../../protocol/backendRecords";
import type { AppId } from "../../core/AppId";
import { LeaderboardNodeType } from "../../../protocol/LeaderboardNodeType";
import type { AppDataState } from "../../core/stores/AppDataState";
import type { ScoresToUpload } from "../../core/stores/leaderboardMarks";
import type { Progress } from "../../core/stores/modeStates";
import { listNumbers } from "../../core/utils/listNumbers";
import { ArcadeDrill } from "../../drills/ArcadeDrill";
import * as classic from "../../drills/classicNumbering";
import * as easy from "../../drills/easyNumbering";

const { ClassicMode, EasyMode, ArcadeMode } = LeaderboardNodeType;

/** Scores that were worked out by different rules stand on different leaderboards. */
export const SCORING_VERSION = 1;

/** A result and its place: a mode, and up to three numbers that lead into it. */
type PlacedScore = [reached: Pick<Progress, "score" | "lastUpdated"> | undefined, ...place: number[]];

/** Lists the marked scores for the leaderboards. Only a school hears of single classic and easy drills. */
export function listScoreNodes(
  app: AppId,
  state: AppDataState,
  marks: readonly ScoresToUpload[],
  inSchool: boolean,
): LeaderboardScoreNode[] {
  const isMarked = (type: LeaderboardNodeType) => marks.some((mark) => mark.type === type);
  const levels = marks.flatMap((mark) => (mark.type === ClassicMode ? mark.data : []));
  return [
    ...(isMarked(EasyMode) ? listEasyScores(state, inSchool) : []),
    ...(isMarked(ClassicMode) ? listClassicScores(app, state, levels, inSchool) : []),
    ...(isMarked(ArcadeMode) ? listArcadeScores(app, state) : []),
  ].flatMap(([reached, node0 = 0, node1 = 0, node2 = 0, node3 = 0]) => {
    if (!reached || reached.score <= 0) return [];
    const { score, lastUpdated: datetime } = reached;
    return { node0, node1, node2, node3, scoringVersion: SCORING_VERSION, score, datetime };
  });
}

function* listEasyScores({ easyModeState: mode }: AppDataState, withDrills: boolean): Generator<PlacedScore> {
  yield [mode, EasyMode];
  for (const chapter of listNumbers(easy.getNumberOfChapters())) {
    yield [mode.chapters[chapter], EasyMode, chapter];
    if (!withDrills) continue;
    for (const drill of listNumbers(easy.getNumberOfDrills(chapter))) {
      yield [mode.drills[easy.getNumber(chapter, drill)], EasyMode, chapter, drill];
    }
  }
}

function* listClassicScores(
  app: AppId,
  { classicModeState: mode }: AppDataState,
  levels: readonly number[],
  withDrills: boolean,
): Generator<PlacedScore> {
  yield [mode, ClassicMode];
  for (const level of levels) {
    yield [mode.levels[level], ClassicMode, level];
    for (const chapter of listNumbers(classic.getNumberOfChapters(app, level))) {
      yield [mode.chapters[classic.getChapterKey(app, level, chapter)], ClassicMode, level, chapter];
      if (!withDrills) continue;
      for (const drill of listNumbers(classic.getNumberOfDrills(app, level, chapter))) {
        yield [mode.drills[classic.getNumber(app, level, chapter, drill)], ClassicMode, level, chapter, drill];
      }
    }
  }
}

function* listArcadeScores(app: AppId, { arcadeModeState: mode }: AppDataState): Generator<PlacedScore> {
  yield [mode, ArcadeMode];
  for (const drill of listNumbers(ArcadeDrill.getNumberOfDrills(app))) yield [mode.drills[drill], ArcadeMode, drill];
}
