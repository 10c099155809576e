/*
 * Posts score events through the endpoint and compares the answers and the stored rows. The
 * backend is opened once for all tests, so each test creates its own user and queries only that
 * user's rows.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { APIStatus } from "../../protocol/APIStatus";
import type { UserRecord } from "../../protocol/UserRecord";
import { openBackendForTests, type BackendForTests } from "../backendForTests";
import { MOST_EVENTS } from "../schools/scoreEvents";
import { asBase64, callForTests } from "./callForTests";

let backend: BackendForTests;

beforeAll(async () => void (backend = await openBackendForTests()));
afterAll(() => backend.close());

const event = { section: "classic_mode", customProgramUid: "", drill: "1.2.3", score: 900, stars: 4, datetime: 2e12 };
const post = (user: UserRecord, events: unknown) =>
  callForTests(backend, user, "kiv", "POST user/scoreEvents", asBase64(events));

test("a list that is sent again is stored once, without what cannot be used", async () => {
  const user = await backend.createUser();
  const faults = [{ section: "other" }, { customProgramUid: "../" }, { drill: "\0" }, { score: -1 }, { stars: 6 }];
  // Each faulty record breaks one field of a usable event, so every check is tried alone. Their
  // times run from 0 to 4, so one let through by mistake would show as a row of its own.
  const events = [...faults.map((fault, datetime) => ({ ...event, datetime, ...fault })), null, event];
  // The empty list at the end must succeed and leave the stored event in place.
  for (const list of [events, events, []]) expect(await post(user, list)).toEqual({ status: APIStatus.Success });
  expect(await post(user, event)).toEqual({ status: APIStatus.InvalidInputData });
  const stored = await backend.database.query(
    `SELECT app, section, program_uid AS "customProgramUid", drill, score, stars, datetime
     FROM score_events WHERE user_uid = $1`,
    [user.uid],
  );
  expect(stored).toEqual([{ app: "kiv", ...event }]);
});

test("beyond the limit the earliest events go", async () => {
  const user = await backend.createUser();
  await post(
    user,
    Array.from({ length: MOST_EVENTS }, (_, datetime) => ({ ...event, datetime })),
  );
  await post(user, [event]);
  const stored = await backend.database.query(
    "SELECT count(*), min(datetime), max(datetime) FROM score_events WHERE user_uid = $1",
    [user.uid],
  );
  // The times began at 0, so one event above the limit pushes out that row: the count stays and
  // the minimum becomes 1.
  expect(stored).toEqual([{ count: MOST_EVENTS, min: 1, max: event.datetime }]);
});
