/*
 * Checks two promises across the endpoints of both kinds of host: a token works for its own user
 * alone, and a deleted account leaves no data behind. The first test takes its requests from the
 * endpoint tables themselves, so a new endpoint is covered without a change here. The second fills
 * the database for two users, deletes one and searches the tables for both.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { APIStatus } from "../../protocol/APIStatus";
import { getCRC } from "../../protocol/checksum";
import type { UserRecord } from "../../protocol/UserRecord";
import { openBackendForTests, type BackendForTests } from "../backendForTests";
import { makePictureForTests } from "../images/makePictureForTests";
import { asBase64, callForTests } from "./callForTests";
import { appEndpoints, suiteEndpoints } from "./endpoints";

let backend: BackendForTests;

beforeAll(async () => void (backend = await openBackendForTests()));
afterAll(() => backend.close());

test("no endpoint takes one user's token for another user", async () => {
  // Takes the uid of the first user and the token of the second. Both are genuine; only the
  // combination is wrong.
  const [victim, { authToken }] = [await backend.createUser(), await backend.createUser()];
  for (const [host, endpoints] of [["suite", suiteEndpoints] as const, ["zav", appEndpoints] as const]) {
    for (const request of Object.keys(endpoints)) {
      // Any uid does for the path, since the refusal must come before the endpoint runs. It only
      // has to fit the pattern, or the answer would be InvalidEndpoint.
      const answer = await callForTests(backend, { ...victim, authToken }, host, request.replaceAll("<uid>", "1"));
      // The request stands on both sides so that a failure shows which endpoint it was.
      expect([request, answer]).toEqual([request, { status: APIStatus.InvalidUserCredentials }]);
    }
  }
});

/** All tables are searched, so that one which is added later is too. */
async function findTablesThatName({ uid }: UserRecord): Promise<string[]> {
  const { database } = backend;
  const tables = await database.query<{ name: string }>(
    "SELECT tablename AS name FROM pg_tables WHERE schemaname = current_schema() ORDER BY name",
  );
  const names = [];
  for (const { name } of tables) {
    // Turns each whole row into text and looks for the uid in it, so no column names are needed.
    // The table's name cannot be a parameter in SQL; it comes from the database's own catalogue.
    const rows = await database.query(`SELECT 1 FROM ${name} AS one WHERE strpos(one::text, $1) > 0`, [String(uid)]);
    if (rows.length > 0) names.push(name);
  }
  return names;
}

test("deleting an account leaves nothing of it but its number, and takes nothing from others", async () => {
  const [leaving, staying] = [await backend.createUser(), await backend.createUser()];
  const slots = [0, 1, 2].map((slot) => ({ slot, uid: "a", data: "do", checksum: getCRC("do") }));
  const score = { node0: 5, node1: 0, node2: 0, node3: 0, scoringVersion: 1, score: 10, datetime: 1 };
  const event = { section: "arcade_mode", customProgramUid: "", drill: "1", score: 10, stars: 0, datetime: 1 };
  const avatarData = await makePictureForTests(288, 288);
  const customImageData = await makePictureForTests(900, 600);
  for (const user of [leaving, staying]) {
    await callForTests(backend, user, "suite", "POST user/data", JSON.stringify({ avatarData }));
    await callForTests(backend, user, "yosk", "POST cloudSync/data?deviceId=A", JSON.stringify(slots));
    await callForTests(backend, user, "yosk", "POST user/leaderboardsEnabled", "1");
    await callForTests(backend, user, "yosk", "POST leaderboards", asBase64([score]));
    await callForTests(backend, user, "yosk", "POST user/scoreEvents", asBase64([event]));
    // Program uids tell the owners apart later: "gone" must vanish with its owner, "kept" must
    // stay.
    const program = JSON.stringify({ uid: user === leaving ? "gone" : "kept", version: 1 });
    await callForTests(backend, user, "yosk", "POST customPrograms/new", program);
    await callForTests(backend, user, "yosk", "POST customPrograms/sortOrder", '["0"]');
    await callForTests(backend, user, "yosk", "POST customPrograms/customImage", JSON.stringify({ customImageData }));
    // No program has this code. The attempt is there to leave a row in join_failures, which has to
    // be cleared as well.
    await callForTests(backend, user, "yosk", "POST join", "BBBBBBBB");
  }
  // Read after both users have created their programs, so that each joins the other's. This ties
  // the two accounts together, and deleting one has to undo memberships on both sides.
  const codes = await backend.database.query<{ code: string }>("SELECT share_code AS code FROM programs");
  const results = JSON.stringify({ a: { score: 1, stars: 1, scoringVersion: 1, datetime: 1 } });
  for (const user of [leaving, staying]) {
    for (const { code } of codes) await callForTests(backend, user, "yosk", "POST join", code);
    // Both store results for the program of the user who stays, so the leaving one has scores in a
    // program that outlives the account.
    await callForTests(backend, user, "yosk", "POST userScores/kept?scoresSyncId=1&scoresResetId=0", results);
  }
  expect(await callForTests(backend, leaving, "suite", "POST user/delete")).toEqual({ status: APIStatus.Success });

  // The number itself has to remain: by it, other devices of the user are told that the account
  // was deleted and not merely that it is unknown.
  expect(await findTablesThatName(leaving)).toEqual(["deleted_users"]);
  const kept = ["avatars", "cloud_contents", "cloud_states", "leaderboard_scores", "score_events", "users"];
  const ofPrograms = ["members", "orders", "pictures", "scores", "uids"].map((name) => `program_${name}`);
  // Shows that the calls above really filled these tables. Without this, the check before it would
  // also pass if nothing had been stored.
  expect(await findTablesThatName(staying)).toEqual([...kept, ...ofPrograms, "programs", "join_failures"].toSorted());
  const programs = await callForTests(backend, staying, "yosk", "GET customPrograms");
  // The user who stays had joined "gone" too, but it is no longer listed.
  expect(programs.data).toMatchObject([{ customProgramUid: "0" }, { customProgramUid: "kept" }]);
  const page = await callForTests(
    backend,
    staying,
    "yosk",
    "GET leaderboards/5/0/0/0/1?school=0&resultsPerPage=1&page=1",
  );
  // With one result per page, two scores would make two pages. A single page means that the
  // deleted user's score no longer counts.
  expect(page.data).toMatchObject({ totalPages: 1 });
});
