import type { CustomProgramScore, CustomProgramScoreMap } from "../../protocol/backendRecords";
import { MOST_CHAPTERS, MOST_DRILLS, QUICK_CUSTOM_DRILLS_UID } from "../../protocol/programs";
import { listDrills, type Outline, type OutlineChapter, type OutlineDrill } from "../programs/Outline";
import type { Upload } from "../programs/programs";
import { isObject, isUid, isWholeNumber, MOST_STARS, readJSONObject, type Members } from "./input";

/** A drill in a chapter lies five deep. Thousands deep, a program could be read but not written again. */
const DEEPEST_NESTING = 16;
/** Texts that no program may have as its uid: in a list, a request or a route they mean something else. */
const reservedUids = [QUICK_CUSTOM_DRILLS_UID, "new", "join"];
/** Far above any real one, and low enough for the sum over a program to be exact. */
const HIGHEST_SCORE = 1e12;

/** Checks what the server relies on. Texts, drills and keys that it does not know are kept as they are. */
export function readProgram(body: string): Upload | undefined {
  const program = readJSONObject(body);
  if (!program || isDeeperThan(program, DEEPEST_NESTING)) return undefined;
  const { uid, version, image } = program;
  const outline = readOutline(program);
  if (!isUid(uid) || reservedUids.includes(uid) || !isWholeNumber(version, 1) || !outline) return undefined;
  // Written anew, a zero character or half of a surrogate pair becomes an escape, which the database can hold.
  return { uid, version, outline, content: JSON.stringify(program), picture: isUid(image) ? image : null };
}

/** Results that cannot be used are dropped without a word: the client would send a refused map again for ever. */
export function readScores(body: string): CustomProgramScoreMap | undefined {
  const records = readJSONObject(body);
  if (!records) return undefined;
  const scores = Object.entries(records).flatMap(([drill, record]) => {
    const score = isUid(drill) && isObject(record) && readScore(record);
    return score ? [[drill, score] as const] : [];
  });
  return Object.fromEntries(scores.toSorted(([, a], [, b]) => b.datetime - a.datetime).slice(0, MOST_DRILLS));
}

function readOutline(program: Members): Outline | undefined {
  const { withChapters, scoring = true, leaderboards = true } = program;
  const chapters = readList(program["chapters"], readChapter);
  const drills = readList(program["drills"], readDrill);
  if (!chapters || !drills) return undefined;
  const both = { hasLeaderboards: scoring === true && leaderboards === true, chapters, drills };
  if (chapters.length > MOST_CHAPTERS || listDrills(both).length > MOST_DRILLS) return undefined;
  return withChapters === true ? { ...both, drills: [] } : { ...both, chapters: [] };
}

function readChapter(chapter: Members): OutlineChapter | undefined {
  const { uid } = chapter;
  const drills = readList(chapter["drills"], readDrill);
  return isUid(uid) && drills ? { uid, drills } : undefined;
}

function readDrill({ uid, scoringVersion = 0, lateVersion }: Members): OutlineDrill | undefined {
  if (!isUid(uid) || !isWholeNumber(scoringVersion)) return undefined;
  return { uid, scoringVersion, ...(isWholeNumber(lateVersion) && { lateVersion }) };
}

/** A list that is missing is an empty one. */
function readList<Item>(list: unknown, readItem: (record: Members) => Item | undefined): Item[] | undefined {
  if (list === undefined || list === null) return [];
  if (!Array.isArray(list)) return undefined;
  const items = list.map((record) => (isObject(record) ? readItem(record) : undefined));
  return items.every((item) => item !== undefined) ? items : undefined;
}

function isDeeperThan(value: unknown, depth: number): boolean {
  if (typeof value !== "object" || value === null) return false;
  return depth === 0 || Object.values(value).some((inner) => isDeeperThan(inner, depth - 1));
}

function readScore(record: Members): CustomProgramScore | undefined {
  const { score, stars, scoringVersion, datetime } = record;
  if (!isWholeNumber(score, 0, HIGHEST_SCORE) || !isWholeNumber(stars, 0, MOST_STARS)) return undefined;
  if (!isWholeNumber(scoringVersion) || !isWholeNumber(datetime)) return undefined;
  // These are only shown, so an odd one does not cost the result.
  const detail = (name: keyof CustomProgramScore) => (Number.isFinite(record[name]) ? Number(record[name]) : 0);
  return {
    score,
    stars,
    timeBonus: detail("timeBonus"),
    numberOfQuestions: detail("numberOfQuestions"),
    numberOfCorrectQuestions: detail("numberOfCorrectQuestions"),
    averageResponseTime: detail("averageResponseTime"),
    minimumResponseTime: detail("minimumResponseTime"),
    maximumResponseTime: detail("maximumResponseTime"),
    scoringVersion,
    datetime,
  };
}
