/*
 * Turns marks into the flat list of nodes that goes to the leaderboards, and only reads the state
 * for it. A generator for each mode yields placed scores from the mode's total down to single
 * drills. `listScoreNodes` runs the generators of the marked modes, pads every place to four
 * numbers and drops what has no score. A mark for easy or arcade covers the whole mode, while a
 * classic mark names one level.
 */
import type { LeaderboardScoreNode } from "../../../protocol/backendRecords";
import type { AppId } from "../../core/AppId";
import { LeaderboardNodeType } from "../../../protocol/LeaderboardNodeType";
import type { AppDataState } from "../../core/stores/AppDataState";
import type { ScoresToUpload } from "../../core/stores/leaderboardMarks";
import { listNumbers } from "../../core/utils/listNumbers";
import { ArcadeDrill } from "../../drills/ArcadeDrill";
import * as classic from "../../drills/classicNumbering";
import * as easy from "../../drills/easyNumbering";
import * as classicProgress from "../../drills/progress/classicProgress";
import * as easyProgress from "../../drills/progress/easyProgress";
import { SCORING_VERSION } from "../../drills/scoring/scoring";

/**
 * The mode is the first number of a place, so scores of different modes cannot collide even where
 * the numbers after it are the same.
 */
const { ClassicMode, EasyMode, ArcadeMode } = LeaderboardNodeType;

/**
 * A place with fewer numbers stands for a total: [ClassicMode, 2] is the whole of level 2,
 * [ClassicMode, 2, 3] its third chapter.
 */
interface PlacedScore {
  readonly score: number;
  /** When it was reached. */
  readonly datetime: number;
  /** A mode, and up to three numbers that lead into it. */
  readonly place: readonly number[];
}

/** Lists the marked scores for the leaderboards. Only a school hears of single classic and easy drills. */
export function listScoreNodes(
  app: AppId,
  state: AppDataState,
  marks: readonly ScoresToUpload[],
  inSchool: boolean,
): LeaderboardScoreNode[] {
  const isMarked = (type: LeaderboardNodeType) => marks.some((mark) => mark.type === type);
  // A level that is marked twice would be listed twice, since nothing here removes duplicates.
  const levels = marks.flatMap((mark) => (mark.type === ClassicMode ? mark.data : []));
  // The order is easy, classic, arcade, whatever the order of the marks. Missing numbers of a
  // place become 0, so [ClassicMode, 2] ends as 1, 2, 0, 0 where ClassicMode is 1. What was never
  // played has a score of 0 and vanishes, as `flatMap` drops an empty array.
  return [
    ...(isMarked(EasyMode) ? listEasyScores(state, inSchool) : []),
    ...(isMarked(ClassicMode) ? listClassicScores(app, state, levels, inSchool) : []),
    ...(isMarked(ArcadeMode) ? listArcadeScores(app, state) : []),
  ].flatMap(({ score, datetime, place: [node0 = 0, node1 = 0, node2 = 0, node3 = 0] }) =>
    score > 0 ? { node0, node1, node2, node3, scoringVersion: SCORING_VERSION, score, datetime } : [],
  );
}

function* listEasyScores({ easyModeState: mode }: AppDataState, withDrills: boolean): Generator<PlacedScore> {
  yield {
    score: easyProgress.getGlobalScore(mode),
    datetime: easyProgress.getGlobalScoreLastUpdated(mode),
    place: [EasyMode],
  };
  for (const chapter of listNumbers(easy.getNumberOfChapters())) {
    yield {
      score: easyProgress.getChapterScore(chapter, mode),
      datetime: easyProgress.getChapterScoreLastUpdated(chapter, mode),
      place: [EasyMode, chapter],
    };
    // The chapter's total is out already, so without a school only its drills are skipped.
    if (!withDrills) continue;
    for (const drill of listNumbers(easy.getNumberOfDrills(chapter))) {
      // Progress is looked up by one number for each drill, the place by chapter and drill, hence
      // the conversion.
      const { score, lastUpdated } = easyProgress.getState(easy.getNumber(chapter, drill), mode);
      yield { score, datetime: lastUpdated, place: [EasyMode, chapter, drill] };
    }
  }
}

/**
 * The total of the mode is yielded even if `levels` names a single level, because any level that
 * changes moves it too.
 */
function* listClassicScores(
  app: AppId,
  { classicModeState: mode }: AppDataState,
  levels: readonly number[],
  withDrills: boolean,
): Generator<PlacedScore> {
  yield {
    score: classicProgress.getGlobalScore(app, mode),
    datetime: classicProgress.getGlobalScoreLastUpdated(app, mode),
    place: [ClassicMode],
  };
  for (const level of levels) {
    yield {
      score: classicProgress.getLevelScore(app, level, mode),
      datetime: classicProgress.getLevelScoreLastUpdated(app, level, mode),
      place: [ClassicMode, level],
    };
    for (const chapter of listNumbers(classic.getNumberOfChapters(app, level))) {
      yield {
        score: classicProgress.getChapterScore(app, level, chapter, mode),
        datetime: classicProgress.getChapterScoreLastUpdated(app, level, chapter, mode),
        place: [ClassicMode, level, chapter],
      };
      if (!withDrills) continue;
      for (const drill of listNumbers(classic.getNumberOfDrills(app, level, chapter))) {
        // As with the easy drills, the state is found by a single number, here one that also
        // depends on the app and the level.
        const number = classic.getNumber(app, level, chapter, drill);
        const { score, lastUpdated } = classicProgress.getState(app, number, mode);
        yield { score, datetime: lastUpdated, place: [ClassicMode, level, chapter, drill] };
      }
    }
  }
}

/**
 * Single drills are listed for everybody here, so there is no `withDrills`.
 */
function* listArcadeScores(app: AppId, { arcadeModeState: mode }: AppDataState): Generator<PlacedScore> {
  yield {
    score: ArcadeDrill.getGlobalArcadeScore(app, mode),
    datetime: ArcadeDrill.getGlobalArcadeScoreLastUpdated(app, mode),
    place: [ArcadeMode],
  };
  for (const drill of listNumbers(ArcadeDrill.getNumberOfDrills(app))) {
    yield {
      score: ArcadeDrill.getScore(app, drill, mode),
      datetime: ArcadeDrill.getScoreLastUpdated(app, drill, mode),
      place: [ArcadeMode, drill],
    };
  }
}
