/*
 * Plays drills and queues events in the real stores, and compares the requests that a faked server
 * accepts with what should have been sent. Each accepted request becomes one line in `received`:
 * the app, then its scores. `isUp` decides for each app whether the server can be reached. Both
 * are set afresh before each test, along with the user, the app data and the settings.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { APIStatus } from "../../../protocol/APIStatus";
import { allApps, AppId } from "../../core/AppId";
import { AppSection } from "../../core/AppSection";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { DataStore } from "../../core/stores/DataStore";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { User } from "../../core/stores/User";
import { ArcadeDrill } from "../../drills/ArcadeDrill";
import { ClassicModeDrill } from "../../drills/ClassicModeDrill";
import { EasyDrill } from "../../drills/EasyDrill";
import { APIClient } from "../api/APIClient";
import { LeaderboardsManager } from "./LeaderboardsManager";
import { UserScoreEventsManager } from "./UserScoreEventsManager";

// A server on this machine would be there without a network.
vi.mock("../../core/build", async (original) => ({
  ...(await original<object>()),
  signInHost: "https://music.example.org",
}));

const { ZAV, KIV } = AppId;
const uploadScores = LeaderboardsManager.uploadLeaderboardScoresIfNeededAndPossible;
const uploadEvents = UserScoreEventsManager.uploadEventsIfNeededAndPossible;

/** The requests that the server has accepted, one line for each. */
let received: string[];
let isUp: (app: AppId) => boolean;

/**
 * A refused request throws before it is noted, so it leaves no line in `received`.
 */
async function receive(app: AppId, items: readonly (string | number)[]) {
  if (!isUp(app)) throw new Error("Failed to fetch");
  received.push([app, ...items].join(" "));
  return { status: APIStatus.Success, data: undefined };
}

/**
 * The uid has to be above 0, or the uploader would take the user for nobody and send nothing.
 */
const signIn = (schoolUid: string) =>
  DataStore.dispatch({ type: "SetUser", payload: { user: { ...User.nobody, uid: 7, schoolUid } } });

const takePart = (app: AppId, value: boolean) =>
  SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "leaderboards", value } });

/**
 * Goes through the same storing as a finished drill, so the marks for the upload are set by the
 * program and not by the test.
 */
function play(drill: ArcadeDrill | ClassicModeDrill | EasyDrill, score: number, nowMs = 1000): void {
  drill.storeStatsOnlyIfBetter(drill.getState(), { ...drill.getState(), score, stars: 3 }, nowMs);
}

beforeEach(() => {
  received = [];
  isUp = () => true;
  // For the pictures of the achievements that playing earns.
  vi.stubGlobal("fetch", async () => new Response(""));
  signIn("");
  // ZAV alone takes part at first. What KIV sends in a test is therefore due to something else,
  // such as a school.
  for (const app of allApps) {
    getAppDataStore(app).dispatch({ type: "ClearAllData" });
    takePart(app, app === ZAV);
  }
  // The four node numbers are written together: "1230=20" is mode 1, level 2, chapter 3 as a
  // whole, and "1231=20" the first drill in it.
  vi.spyOn(APIClient, "postLeaderboardScores").mockImplementation((nodes, { app }) =>
    receive(
      app,
      nodes.map(({ node0, node1, node2, node3, score }) => `${node0}${node1}${node2}${node3}=${score}`),
    ),
  );
  vi.spyOn(APIClient, "postUserScoreEvents").mockImplementation((events, { app }) =>
    receive(
      app,
      events.map(({ score }) => score),
    ),
  );
});

// A school adds the single drills 2210 and 1231, and the arcade scores of KIV, though KIV takes no
// part in the leaderboards. The classic score of 50 in KIV appears in neither row.
test.each([
  { school: "", sent: ["zav 2000=10 2200=10 1000=20 1200=20 1230=20 5000=30 5400=30"] },
  {
    school: "s1",
    sent: ["zav 2000=10 2200=10 2210=10 1000=20 1200=20 1230=20 1231=20 5000=30 5400=30", "kiv 5000=40 5100=40"],
  },
])("with the school '$school', new scores go to $sent, once", async ({ school, sent }) => {
  signIn(school);
  play(new EasyDrill(2, 1), 10);
  play(new ClassicModeDrill(ZAV, 2, 3, 1), 20);
  play(new ArcadeDrill(ZAV, 4), 30);
  play(new ArcadeDrill(KIV, 1), 40);
  play(new ClassicModeDrill(KIV, 1, 1, 1), 50);
  // Two calls at once must share one upload, and the third below must find nothing left. Otherwise
  // `received` would have more lines than expected.
  expect(await Promise.all([uploadScores(), uploadScores()])).toEqual([true, true]);
  await uploadScores();
  expect(received).toEqual(sent);
});

test("each score is sent with the time at which it was reached", async () => {
  play(new EasyDrill(2, 1), 10, 1000);
  play(new EasyDrill(1, 1), 10, 2000);
  play(new ClassicModeDrill(ZAV, 1, 1, 1), 10, 3000);
  play(new ClassicModeDrill(ZAV, 1, 2, 1), 10, 4000);
  play(new ArcadeDrill(ZAV, 2), 10, 5000);
  play(new ArcadeDrill(ZAV, 1), 10, 6000);
  await uploadScores();
  // `received` holds no times, so they are read from the arguments of the last call.
  const [nodes] = vi.mocked(APIClient.postLeaderboardScores).mock.lastCall!;
  // A total bears the latest time of its parts: chapter 2 of the easy mode was reached at 1000 and
  // chapter 1 at 2000, so "200" has 2000. The order follows the numbering, not the time of
  // playing.
  expect(nodes.map(({ node0, node1, node2, datetime }) => `${node0}${node1}${node2} at ${datetime}`)).toEqual([
    ...["200 at 2000", "210 at 2000", "220 at 1000"],
    ...["100 at 4000", "110 at 4000", "111 at 3000", "112 at 4000"],
    ...["500 at 6000", "510 at 6000", "520 at 5000"],
  ]);
});

test("a level that has not changed is not sent again", async () => {
  play(new ClassicModeDrill(ZAV, 1, 1, 1), 10);
  await uploadScores();
  play(new ClassicModeDrill(ZAV, 2, 1, 1), 20);
  await uploadScores();
  // The total is 10 + 20 = 30 and covers both levels, but level 1 itself is missing from the
  // second request.
  expect(received[1]).toBe("zav 1000=30 1200=20 1210=20");
});

test.each([
  { obstacle: "the server is down", raise: () => (isUp = () => false) },
  { obstacle: "the machine is offline", raise: () => vi.stubGlobal("navigator", { onLine: false }) },
  { obstacle: "the user takes no part", raise: () => takePart(ZAV, false) },
])("scores wait while $obstacle", async ({ raise }) => {
  raise();
  play(new ArcadeDrill(ZAV, 1), 30);
  await uploadScores();
  expect(received).toEqual([]);
  // Lifts all three obstacles, whichever the row has raised. The score must still be marked from
  // before, as nothing is played again.
  isUp = () => true;
  vi.stubGlobal("navigator", { onLine: true });
  takePart(ZAV, true);
  await uploadScores();
  expect(received).toEqual(["zav 5000=30 5100=30"]);
});

test("a score made during an upload is marked at once, in case the program is closed, and follows it", async () => {
  play(new ArcadeDrill(ZAV, 1), 30);
  const upload = uploadScores();
  // The first request is on its way with 30, so 31 needs a request of its own.
  play(new ArcadeDrill(ZAV, 1), 31);
  play(new EasyDrill(1, 1), 10);
  expect(getAppDataStore(ZAV).getState().easyModeState.scoresShouldBeUploaded).toBe(true);
  await upload;
  // The single call from above sends both requests: the second takes up the better arcade score
  // together with the easy one.
  expect(received).toEqual(["zav 5000=30 5100=30", "zav 2000=10 2100=10 5000=31 5100=31"]);
});

test("a school that is joined during an upload still gets the single drills", async () => {
  play(new EasyDrill(1, 1), 10);
  const upload = uploadScores();
  signIn("s1");
  await upload;
  // The drill 2110 was played before the school was joined, and the upload began without it. The
  // last request has to follow the user's new state.
  expect(received.at(-1)).toBe("zav 2000=10 2100=10 2110=10");
});

/**
 * The spread puts the same event objects into the new array. That matters, as the manager tells by
 * identity which events it has sent.
 */
function addEvent(app: AppId, score: number): void {
  const event = { section: AppSection.ArcadeMode, customProgramUid: "", drill: "1", score, stars: 0, datetime: score };
  const data = [...(getAppDataStore(app).getState().userScoreEventsToUpload ?? []), event];
  getAppDataStore(app).dispatch({ type: "SetUserScoreEventsToUpload", payload: { data } });
}

test("every event arrives once, though one comes up during the upload and another app's is refused at first", async () => {
  // KIV is reachable and ZAV is not, so one app's failure must neither stop nor lose the events of
  // the other.
  isUp = (app) => app === KIV;
  addEvent(KIV, 1);
  addEvent(KIV, 2);
  const upload = uploadEvents();
  addEvent(KIV, 3);
  addEvent(ZAV, 4);
  // False because of event 4 alone. Event 3 came up during the upload and was sent in the same
  // run.
  expect(await upload).toBe(false);
  isUp = () => true;
  expect(await uploadEvents()).toBe(true);
  // "kiv 1 2" does not come again with event 3, and event 4 arrives by the second call.
  expect(received).toEqual(["kiv 1 2", "kiv 3", "zav 4"]);
});
