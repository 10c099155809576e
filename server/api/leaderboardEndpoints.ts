/*
 * Takes in scores and serves the pages and ranks of the leaderboards of one app. Uploaded records
 * and the numbers in a path go through the same check before they name a board. Both reading
 * requests then pass through one gate, which settles whether the user may see the world's board or
 * their school's, and hands the resulting view to the query.
 */
import { APIStatus } from "../../protocol/APIStatus";
import type { LeaderboardEntry, LeaderboardPage } from "../../protocol/backendRecords";
import { getAvatarUrl } from "../accounts/avatars";
import { findBoard, type Board } from "../leaderboards/boards";
import { findPage, findRank, type BoardView, type Ranking } from "../leaderboards/ranks";
import { setTakingPart, storeScores, type Score } from "../leaderboards/scores";
import { findSchoolWithBoards } from "../schools/schools";
import type { App, Settings } from "../settings";
import { changed, found, invalidInput } from "./answers";
import type { Answer, Call, Endpoint, Endpoints } from "./Endpoint";
import { isWholeNumber, readBase64Records, readWholeNumber, type Members } from "./input";

const LARGEST_PAGE = 100;
const HIGHEST_PAGE = 1_000_000;
/**
 * Holds for the scoring version as well as for the four nodes.
 */
const HIGHEST_NODE = 999;

const setLeaderboardsEnabled: Endpoint<App> = async ({ app, database, user, body }) => {
  if (body !== "1" && body !== "0") return invalidInput;
  return changed(await setTakingPart(database, user, app, body === "1"));
};

/** Scores that cannot be used are dropped without a word: the client would send a refused list again for ever. */
const postScores: Endpoint<App> = async ({ app, database, user, body }) => {
  // Only a body that is no list at all is refused. A list whose records all drop out goes on as an
  // empty one and succeeds.
  const scores = readBase64Records(body)?.flatMap((record) => readScore(app, record) ?? []);
  if (!scores) return invalidInput;
  return changed(await storeScores(database, user, app, scores));
};

const getPage: Endpoint<App> = (call) =>
  withView(call, call.uids, async (view) => {
    const pageSize = readWholeNumber(call.query.get("resultsPerPage"), 1, LARGEST_PAGE);
    const pageNumber = readWholeNumber(call.query.get("page"), 1, HIGHEST_PAGE);
    // Both numbers start at 1, so a falsy value can only mean unreadable input.
    if (!pageSize || !pageNumber) return invalidInput;
    const page = await findPage(call.database, view, pageSize, pageNumber);
    if (!page) return { status: APIStatus.DataNotFound };
    const entries = page.rankings.map((ranking) => makeEntry(call.settings, ranking));
    return found({ entries, pageNumber, totalPages: page.totalPages } satisfies LeaderboardPage);
  });

/** Finds the rank of any user: it tells nothing that the pages of the same board do not. */
const getRank: Endpoint<App> = (call) =>
  withView(call, call.uids.slice(1), async (view) => {
    // The first number in the path is the user and the other five are the board. It is read inside
    // the view, so an outsider to a school is told Restricted whatever user they name.
    const user = readWholeNumber(call.uids[0]);
    if (user === undefined) return invalidInput;
    const ranking = await findRank(call.database, view, user);
    return found(ranking && makeEntry(call.settings, ranking));
  });

/** A school's board is for its own members, and only in the modes for which the school has chosen to have one. */
async function withView(
  { app, database, user, query }: Call<App>,
  path: readonly string[],
  answer: (view: BoardView) => Promise<Answer>,
): Promise<Answer> {
  // Text that is no number becomes undefined here, and fails in `readBoard`.
  const numbers = path.map((text) => readWholeNumber(text));
  const board = readBoard(app, numbers);
  const wantsSchool = readWholeNumber(query.get("school"), 0, 1);
  if (!board || wantsSchool === undefined) return invalidInput;
  // 0 asks for the world's board, a view without a school.
  if (!wantsSchool) return answer({ board });
  const school = await findSchoolWithBoards(database, user, board.mode);
  return school === undefined ? { status: APIStatus.Restricted } : answer({ board, school });
}

/**
 * Takes unknown values because a client's record may hold anything. A missing member arrives as
 * undefined and fails the check, so the defaults of 0 below never stand in for it: both callers
 * pass five values.
 */
function readBoard(app: App, numbers: readonly unknown[]): Board | undefined {
  if (!numbers.every((number) => isWholeNumber(number, 0, HIGHEST_NODE))) return undefined;
  const [node0 = 0, node1 = 0, node2 = 0, node3 = 0, scoringVersion = 0] = numbers;
  return findBoard(app, { node0, node1, node2, node3, scoringVersion });
}

function readScore(app: App, record: Members): Score | undefined {
  const { node0, node1, node2, node3, scoringVersion, score, datetime } = record;
  const board = readBoard(app, [node0, node1, node2, node3, scoringVersion]);
  // A score starts at 1, while a time may be 0.
  return board && isWholeNumber(score, 1) && isWholeNumber(datetime) ? { board, score, datetime } : undefined;
}

function makeEntry(settings: Settings, { rank, userName, avatar, score }: Ranking): LeaderboardEntry {
  return { rank, userName, userAvatar: getAvatarUrl(settings, avatar), score };
}

export const leaderboardEndpoints: Endpoints<App> = {
  "POST user/leaderboardsEnabled": setLeaderboardsEnabled,
  "POST leaderboards": postScores,
  "GET leaderboards/<uid>/<uid>/<uid>/<uid>/<uid>": getPage,
  "GET leaderboards/rank/<uid>/<uid>/<uid>/<uid>/<uid>/<uid>": getRank,
};
