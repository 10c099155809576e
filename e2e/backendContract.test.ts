import { afterAll, beforeAll, beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { APIStatus } from "../protocol/APIStatus";
import { numberOfCloudSlots } from "../protocol/backendRecords";
import { getCRC } from "../protocol/checksum";
import { openBackendForTests, type BackendForTests } from "../server/backendForTests";
import { makePictureForTests } from "../server/images/makePictureForTests";
import { runSchoolCommand } from "../server/schools/schoolCommands";
import { APIClient } from "../src/account/api/APIClient";
import { AppConfig } from "../src/core/AppConfig";
import { allApps, AppId } from "../src/core/AppId";
import { AppSection, appSections } from "../src/core/AppSection";
import { LeaderboardNodeType } from "../protocol/LeaderboardNodeType";
import { apiScheme, appDomains } from "../src/core/build";
import { User } from "../src/core/stores/User";
import { encodeBase64 } from "../src/core/utils/base64";
import { getUID } from "../src/core/utils/uids";

/** The page's client against the real server. Neither may import the other, so here they have to agree. */

const success = { status: APIStatus.Success };
const notFound = { status: APIStatus.DataNotFound };
const avatarData = await makePictureForTests(288, 288);

let backend: BackendForTests;
let user: User;

beforeAll(async () => void (backend = await openBackendForTests()));
beforeEach(async () => {
  vi.stubGlobal("fetch", backend.fetch);
  user = await backend.createUser();
});
afterAll(() => backend.close());

const readAccount = async () => (await APIClient.getUserData(user)).data;

async function joinSchool(...command: string[]): Promise<void> {
  const run = (...words: string[]) => runSchoolCommand(backend.database, words);
  const school = (await run("create", "Conservatoire")).split(" ").at(-1)!;
  await run("add", school, user.email);
  await run(...command.toSpliced(1, 0, school));
  user = await readAccount();
}

test("the account is read, changed and deleted", async () => {
  expect(await readAccount()).toEqual({ ...User.nobody, ...user });
  expect(await APIClient.setUserName("Zoë + نور", user)).toEqual(success);
  expect(await APIClient.setUserData({ avatarData }, user)).toEqual(success);
  const { name, avatarUrl } = await readAccount();
  expect(name).toBe("Zoë + نور");
  expect(await (await fetch(avatarUrl)).text()).toContain("PNG");
  expect(await APIClient.setUserData({}, user)).toEqual(success);
  expect(await readAccount()).toMatchObject({ avatarUrl: "" });
  expect(await APIClient.deleteUser(user)).toEqual(success);
  expect(await APIClient.getUserData(user)).toEqual({ status: APIStatus.InvalidUser });
});

test.each(allApps)("a school arranges every section of %s, until its member leaves", async (app) => {
  const sections = appSections[app].toReversed();
  await joinSchool("home", app, ...sections);
  expect(User.getHomeCustomizationArray(user, app)).toEqual(sections);
  expect(await APIClient.leaveSchool(user)).toEqual(success);
  const left = await readAccount();
  expect(left).toMatchObject({ schoolUid: "", schoolName: "" });
  expect(User.getHomeCustomizationArray(left, app)).toEqual(appSections[app]);
});

test("the score events of every section are stored", async () => {
  const run = { customProgramUid: "", score: 1200, stars: 5, datetime: Date.now() };
  const events = [
    { ...run, section: AppSection.ClassicMode, drill: "4.10.12" },
    { ...run, section: AppSection.EasyMode, drill: "12.3" },
    { ...run, section: AppSection.ArcadeMode, drill: "7", stars: 0 },
    { ...run, section: AppSection.CustomTraining, drill: "1.2", customProgramUid: "k3x9" },
  ];
  expect(await APIClient.postUserScoreEvents(events, { user, app: AppId.ZAV })).toEqual(success);
  expect(await backend.database.query("SELECT drill FROM score_events")).toHaveLength(events.length);
});

test.each([
  { app: AppId.ZAV, mode: "easy", node0: LeaderboardNodeType.EasyMode },
  { app: AppId.ZAV, mode: "classic", node0: LeaderboardNodeType.ClassicMode },
  { app: AppId.ZAV, mode: "arcade", node0: LeaderboardNodeType.ArcadeMode },
  { app: AppId.KIV, mode: "arcade", node0: LeaderboardNodeType.ArcadeMode },
  { app: AppId.YOSK, mode: "arcade", node0: LeaderboardNodeType.ArcadeMode },
])("a score in the $mode mode of $app reaches the school, and the world when asked", async ({ app, mode, node0 }) => {
  const place = { type: node0, first: 2, second: 3 };
  const getPage = (school: boolean, page = 1) =>
    APIClient.getLeaderboardDataPage({ ...place, school }, { page, resultsPerPage: 50 }, { user, app });
  const getRank = (school: boolean) => APIClient.getLeaderboardUserRank({ ...place, school }, { user, app });
  await APIClient.setUserData({ avatarData }, user);
  await joinSchool("leaderboards", `${app}-${mode}`);
  const node = { node0, node1: 2, node2: 3, node3: 0, scoringVersion: 1, score: 4200, datetime: Date.now() };
  expect(await APIClient.postLeaderboardScores([node], { user, app })).toEqual(success);
  expect([await getPage(false), await getRank(false)]).toEqual([notFound, notFound]);

  expect(await APIClient.setUserLeaderboardsEnabled(true, { user, app })).toEqual(success);
  expect(User.hasLeaderboardsEnabled(await readAccount(), app)).toBe(true);
  const entry = { rank: 1, userName: user.name, userAvatar: user.avatarUrl, score: 4200 };
  for (const school of [true, false]) {
    expect((await getPage(school)).data).toEqual({ entries: [entry], pageNumber: 1, totalPages: 1 });
    expect((await getRank(school)).data).toEqual(entry);
    expect(await getPage(school, 2)).toEqual(notFound);
  }
});

test.each(allApps)("the slots of %s travel from one device to another, also while timers stand still", async (app) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  // In Base64 they differ only in a "+" and a "/".
  const [first, second] = ["ab>", "ab?"];
  const other = await backend.signIn(user.uid);
  const slots = Array.from({ length: numberOfCloudSlots[app] }, (_, slot) => {
    const data = encodeBase64(`slot ${slot} ♭`);
    return { slot, uid: getUID(), data, checksum: getCRC(data) };
  });
  const unchanged = slots.map((slot) => ({ ...slot, data: "", checksum: 0 }));

  expect(await APIClient.getCloudSyncStatus(encodeBase64(first), { user, app })).toEqual(notFound);
  expect(await APIClient.postCloudSyncData(slots, { datetime: Date.now(), deviceId: first }, { user, app })).toEqual(
    success,
  );
  expect((await APIClient.getCloudSyncStatus(encodeBase64(first), { user, app })).data.needsToBeAcknowledged).toBe(
    false,
  );

  const { syncId, ...status } = (await APIClient.getCloudSyncStatus(encodeBase64(second), { user: other, app })).data;
  expect(status).toEqual({ uids: slots.map(({ slot, uid }) => ({ slot, uid })), needsToBeAcknowledged: true });
  expect((await APIClient.getCloudSyncData(syncId, [0, 2], { user: other, app })).data).toEqual([slots[0], slots[2]]);
  const uploadUnchanged = () =>
    APIClient.postCloudSyncData(unchanged, { datetime: Date.now(), deviceId: second }, { user: other, app });
  expect(await uploadUnchanged()).toEqual({ status: APIStatus.Conflict });
  expect(await APIClient.acknowledgeCloudSyncId(syncId, second, { user: other, app })).toEqual(success);
  expect(await uploadUnchanged()).toEqual(success);
});

const drill = { uid: "d1", customDrillString: "1", version: 5, scoringVersion: 5 };

/** The user's new program, which another user has joined. */
async function shareProgram(app: AppId, content: object) {
  const program = { uid: `p${user.uid.toString(36)}`, name: "Zoë's ♭ & ♯", version: Date.now(), ...content };
  const { data: code } = await APIClient.createCustomProgram(program, { user, app });
  const pupil = await backend.createUser("نور Pupil");
  expect(await APIClient.joinCustomProgram(code, { user: pupil, app })).toEqual(success);
  return { program, uid: program.uid, code, pupil };
}

test.each(allApps)("a program of %s is shared, changed, put in order, taken away and deleted", async (app) => {
  expect(await APIClient.getCustomPrograms({ user, app })).toEqual({ ...success, data: [] });
  const { program, uid, code, pupil } = await shareProgram(app, { drills: [drill] });
  const invitation = await (await fetch(`${apiScheme}://${appDomains[app]}/join/${code}`)).text();
  expect(invitation).toContain(code);
  expect(invitation.toLowerCase()).toContain(AppConfig[app].urlId);
  expect(await APIClient.joinCustomProgram(code, { user: pupil, app })).toEqual({ status: APIStatus.Duplicate });
  expect(await APIClient.joinCustomProgram("unknown", { user: pupil, app })).toEqual(notFound);

  const changed = { ...program, name: "Scales", version: program.version + 1 };
  const unplayed = { scoresSyncId: 0, scoresResetId: 0 };
  const memberSince = expect.any(Number) as number;
  expect(await APIClient.updateCustomProgram(changed, uid, { user, app })).toEqual(success);
  const fetched = await APIClient.getCustomProgram(uid, { user: pupil, app });
  expect(fetched.data).toMatchObject({ ...changed, ...unplayed, creator: user.uid, shareUID: code });
  expect(await APIClient.updateCustomProgramsSortOrder([uid, "0"], { user: pupil, app })).toEqual(success);
  expect((await APIClient.getCustomPrograms({ user: pupil, app })).data).toEqual([
    { customProgramUid: uid, version: changed.version, memberSince, ...unplayed },
    { customProgramUid: "0", version: 0, memberSince, ...unplayed },
  ]);

  const members = await APIClient.getCustomProgramUsers(uid, { user, app });
  expect(members.data).toEqual([{ userUID: pupil.uid, userName: pupil.name }]);
  expect(await APIClient.removeCustomProgramUsers([pupil.uid], uid, { user, app })).toEqual(success);
  expect(await APIClient.deleteCustomProgram(uid, { user: pupil, app })).toEqual(notFound);
  expect(await APIClient.deleteCustomProgram(uid, { user, app })).toEqual(success);
  expect(await APIClient.getCustomProgram(uid, { user, app })).toEqual(notFound);
});

test("a pupil's result reaches the teacher, on every leaderboard of the program", async () => {
  const app = AppId.KIV;
  const { program, uid, pupil } = await shareProgram(app, { drills: [drill] });
  const now = Date.now();
  const counts = { score: 4200, stars: 4, timeBonus: 200, numberOfQuestions: 16, numberOfCorrectQuestions: 15 };
  const times = { averageResponseTime: 812.5, minimumResponseTime: 400, maximumResponseTime: 2000 };
  const scores = { d1: { ...counts, ...times, scoringVersion: 5, datetime: now } };
  expect(await APIClient.getUserScores(uid, { user: pupil, app })).toEqual({ ...success, data: {} });
  expect(
    await APIClient.setUserScores(uid, { scores, scoresSyncId: now, scoresResetId: now - 1 }, { user: pupil, app }),
  ).toEqual(success);
  const list = await APIClient.getCustomPrograms({ user: pupil, app });
  expect(list.data).toMatchObject([{ scoresSyncId: now, scoresResetId: now - 1 }]);
  expect((await APIClient.getUserScores(uid, { user: pupil, app })).data).toEqual(scores);
  expect((await APIClient.getUserScoresForUser(uid, pupil.uid, { user, app })).data).toEqual(scores);

  const rows = [{ userUID: pupil.uid, userName: pupil.name, stars: 4, score: 4200 }];
  expect((await APIClient.getCustomProgramScores([uid], { user, app })).data).toEqual(rows);
  expect((await APIClient.getCustomProgramScores([uid, "d1"], { user, app })).data).toEqual(rows);
  const chapters = { withChapters: true, chapters: [{ uid: "c1", name: "One", drills: [drill] }], drills: [] };
  await APIClient.updateCustomProgram({ ...program, ...chapters, version: program.version + 1 }, uid, { user, app });
  expect((await APIClient.getCustomProgramScores([uid, "c1"], { user, app })).data).toEqual(rows);
  expect((await APIClient.getCustomProgramScores([uid, "c1", "d1"], { user, app })).data).toEqual(rows);
});

test("the picture of a program is served by the host of its app", async () => {
  const picture = await makePictureForTests(900, 600, (picture) => picture.jpeg());
  const { data: id } = await APIClient.uploadCustomProgramCustomImage(picture, { user, app: AppId.YOSK });
  const reply = await fetch(`${apiScheme}://api.${appDomains[AppId.YOSK]}/custom/${id}`);
  expect(reply.headers.get("Content-Type")).toBe("image/jpeg");
  expect(Buffer.from(await reply.arrayBuffer()).toString("base64")).toBe(picture.split(",")[1]);
});
