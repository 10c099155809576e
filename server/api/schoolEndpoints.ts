/*
 * Takes a list of score events from a client, drops the records that fail a check and stores the
 * rest for the calling user and app.
 */
import { storeScoreEvents, type ScoreEvent } from "../schools/scoreEvents";
import type { App } from "../settings";
import { changed, invalidInput } from "./answers";
import type { Endpoint, Endpoints } from "./Endpoint";
import { isUid, isWholeNumber, MOST_STARS, readBase64Records, type Members } from "./input";

const scoredSections = ["classic_mode", "easy_mode", "arcade_mode", "custom_training"];

/** Events that cannot be used are dropped without a word: the client would send a refused list again for ever. */
const postScoreEvents: Endpoint<App> = async ({ app, database, user, body }) => {
  // An empty array makes `flatMap` leave the record out. A body that cannot be read stays
  // undefined, which keeps it apart from a list without usable events.
  const events = readBase64Records(body)?.flatMap((record) => readScoreEvent(record) ?? []);
  if (!events) return invalidInput;
  return changed(await storeScoreEvents(database, user, app, events));
};

function readScoreEvent({ section, customProgramUid, drill, score, stars, datetime }: Members): ScoreEvent | undefined {
  if (typeof section !== "string" || !scoredSections.includes(section)) return undefined;
  if (customProgramUid !== "" && !isUid(customProgramUid)) return undefined;
  // One to sixteen digits and dots: "1.2.3" passes, a zero character does not.
  if (typeof drill !== "string" || !/^[\d.]{1,16}$/.test(drill)) return undefined;
  if (!isWholeNumber(score) || !isWholeNumber(stars, 0, MOST_STARS) || !isWholeNumber(datetime)) return undefined;
  // Only the six checked fields are copied, so extra ones never reach the database.
  return { section, customProgramUid, drill, score, stars, datetime };
}

export const schoolEndpoints: Endpoints<App> = {
  "POST user/scoreEvents": postScoreEvents,
};
