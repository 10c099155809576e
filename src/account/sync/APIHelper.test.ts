/*
 * Drives `APIHelper` and `isSyncDue` through the real stores, with a faked `fetch` as the server.
 * Each request takes its body from `answer`, so the calls of that mock count the requests. The
 * tests go from the question when a sync is due, through a single account sync and the queue of
 * waiting types, to the sending of edited programs and the lock. User and sync status are set anew
 * before each test, since the stores are shared by all of them.
 */
import "fake-indexeddb/auto";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createAPIHelperStatus } from "../../core/stores/APIHelperStatus";
import { allApps, AppId } from "../../core/AppId";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { DataStore } from "../../core/stores/DataStore";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { getSyncStatus, setProgramSender, setShouldSyncData } from "../../core/stores/syncMarks";
import { SyncType } from "../../core/SyncType";
import { TransientStore } from "../../core/stores/TransientStore";
import { User } from "../../core/stores/User";
import { APIStatus } from "../../../protocol/APIStatus";
import { programForTests } from "../../drills/custom/programForTests";
import { setEditMode } from "../../training/programs/editMode";
import { programStoreForTests } from "../../training/programs/programStoreForTests";
import { beginUndoOffer } from "../../training/programs/undoOffers";
import { LeaderboardsManager } from "../scores/LeaderboardsManager";
import { APIHelper } from "./APIHelper";
import { isSyncDue } from "./isSyncDue";
import { syncAfterChange } from "./syncAfterChange";
import { SyncError } from "./SyncError";

const { AccountOnly, Full_ZAV, Full_YOSK, Full_KIV, Full } = SyncType;

// Programs are left out, so that a full sync succeeds or fails by its account request alone.
vi.mock("./programs/syncPrograms", () => ({ syncPrograms: async () => undefined }));

const user = { ...User.nobody, uid: 7, name: "Ada", authToken: "t0ken" };

const minutes = (count: number) => count * 60_000;
const noon = 1_700_000_000_000;

// `success` and `error` are minutes from `noon`, negative for the past. The rows fix the limits: a
// success of 7 minutes ago still suffices and one of 15 does not, while a failure holds back for
// less than 5 minutes, even if the sync is asked for. A time in the future comes from a clock that
// was wrong and must not block anything.
test.each([
  { story: "nothing has happened yet", success: undefined, error: undefined, due: true },
  { story: "it has just succeeded", success: -1, error: undefined, due: false },
  { story: "it has just succeeded and is asked for", success: -1, error: undefined, asked: true, due: true },
  { story: "the last success is a quarter of an hour old", success: -15, error: undefined, due: true },
  { story: "it has just failed and is asked for", success: -20, error: -4, asked: true, due: false },
  { story: "it failed after the last success", success: -7, error: -5, due: true },
  { story: "it succeeded after the last failure", success: -7, error: -10, due: false },
  { story: "the clock was ahead at the last success", success: 60, error: undefined, due: true },
  { story: "the clock was ahead at the last failure", success: -20, error: 60, due: true },
  { story: "it is asked for and a failure has just been made good", success: -1, error: -2, asked: true, due: true },
])("when $story, a sync is due: $due", ({ success, error, asked, due }) => {
  const type = SyncType.AccountOnly;
  const status = {
    ...createAPIHelperStatus(asked ? [type] : []),
    lastSuccessfulSync: success ? { [type]: noon + minutes(success) } : {},
    lastSyncError: error ? { [type]: noon + minutes(error) } : {},
  };
  expect(isSyncDue(status, type, noon)).toBe(due);
});

test("a sync of everything stands for every other, and a failure holds back only its own type", () => {
  const status = { ...createAPIHelperStatus([]), lastSuccessfulSync: { [Full]: noon - minutes(1) } };
  // The success is noted for `Full` alone and still counts for KIV.
  expect(isSyncDue(status, Full_KIV, noon)).toBe(false);
  const failed = { ...status, shouldSync: [Full_ZAV, Full_KIV], lastSyncError: { [Full_ZAV]: noon } };
  // Both types wait, but the fresh failure is that of ZAV, so KIV may go ahead.
  expect([Full_ZAV, Full_KIV].map((type) => isSyncDue(failed, type, noon))).toEqual([false, true]);
});

/**
 * Returns the body of the next answer. Tests change it to play a server in trouble or a record
 * that has changed.
 */
const answer = vi.fn<() => object>();

beforeEach(() => {
  vi.stubGlobal("fetch", async () => new Response(JSON.stringify(answer())));
  DataStore.dispatch({ type: "SetUser", payload: { user } });
  TransientStore.dispatch({ type: "ResetAPIHelper" });
  // The reset also clears the calls counted so far, on which `toHaveBeenCalledOnce` and its like
  // rely.
  answer.mockReset().mockReturnValue({ status: 0, data: user });
});

// A test that fails halfway would otherwise leave its simulated clock to the next one.
afterEach(() => void vi.useRealTimers());

/**
 * Resolves in both cases, with the error as a plain value, so that a test can compare the outcome
 * without catching.
 */
const sync = () =>
  new Promise<SyncError | "success">((resolve) => {
    new APIHelper().forceSync(SyncType.AccountOnly, { onSuccess: () => resolve("success"), onError: resolve });
  });

test("what changed in the account arrives here, with the settings that follow it", async () => {
  // The record carries the leaderboards as a field for each app, and the sync has to bring them
  // into the settings.
  answer.mockReturnValue({ status: 0, data: { ...user, name: "Ada L.", leaderboardsEnabledKiv: true } });
  expect(await sync()).toBe("success");
  expect(DataStore.getState().user.name).toBe("Ada L.");
  expect(DataStore.getState().lastSuccessfulAPIAccountSync).toBeGreaterThan(0);
  expect(SettingsStore.getState()[AppId.KIV].leaderboards).toBe(true);
  expect(SettingsStore.getState()[AppId.ZAV].leaderboards).toBe(false);
});

// The last two rows come with status 0: success in the answer is not enough if the record cannot
// belong to the user who asked.
test.each([
  { problem: "the server is in trouble", data: { status: APIStatus.Error } },
  { problem: "the record has no token", data: { status: 0, data: { ...user, authToken: "" } } },
  { problem: "the record is somebody else's", data: { status: 0, data: { ...user, uid: 8 } } },
])("when $problem, the sync fails and the user stays as they are", async ({ data }) => {
  answer.mockReturnValue(data);
  expect(await sync()).toBe(SyncError.ErrorExecutingAPIRequest);
  // `toBe` compares identity, so even an equal copy written to the store would be noticed.
  expect(DataStore.getState().user).toBe(user);
  expect(TransientStore.getState().apiHelperStatus.isSyncingData).toBe(false);
});

test("whoever asks during a sync is answered at its end, without a second one", async () => {
  const helper = new APIHelper();
  const onSuccess = vi.fn();
  // None of the three calls is awaited, so the second and third meet a sync that is under way.
  for (let asked = 0; asked < 3; asked++) helper.forceSync(SyncType.AccountOnly, { onSuccess });
  await vi.waitFor(() => expect(onSuccess).toHaveBeenCalledTimes(3));
  expect(answer).toHaveBeenCalledOnce();
});

test("nobody signed in, nothing to sync", async () => {
  DataStore.dispatch({ type: "ClearUserData" });
  expect(await sync()).toBe(SyncError.NoUser);
});

test("an answer that comes after a sign-out signs nobody in", async () => {
  const outcome = sync();
  // Runs while the request is on its way. The answer holds a complete user with a token, which
  // must not be stored once nobody is signed in.
  DataStore.dispatch({ type: "ClearUserData" });
  expect(await outcome).toBe(SyncError.NoUser);
  expect(DataStore.getState().user.uid).toBe(0);
});

test("an answer does not undo leaving the leaderboards while it was on its way", async () => {
  const takePart = (value: boolean) =>
    SettingsStore.dispatch({ type: "SetValue", payload: { app: AppId.ZAV, key: "leaderboards", value } });
  takePart(true);
  answer.mockReturnValue({ status: 0, data: { ...user, leaderboardsEnabledZav: true } });
  const outcome = sync();
  // The server's record was requested before this and still says true. The newer choice on this
  // machine wins, and the sync counts as a success all the same.
  takePart(false);
  expect(await outcome).toBe("success");
  expect(SettingsStore.getState()[AppId.ZAV].leaderboards).toBe(false);
});

// A school concerns the scores of all apps, leaderboards joined elsewhere those of one app, and a
// new name none.
test.each([
  { news: "a school", changed: { schoolUid: "s1" }, marked: allApps },
  { news: "leaderboards joined elsewhere", changed: { leaderboardsEnabledYosk: true }, marked: [AppId.YOSK] },
  { news: "a name", changed: { name: "Ada L." }, marked: [] },
])("after $news the scores of $marked are sent anew", async ({ changed, marked }) => {
  for (const app of allApps) getAppDataStore(app).dispatch({ type: "ClearAllData" });
  // The faked upload sends nothing and so leaves the marks in place, where they can be read
  // afterwards.
  const upload = vi.spyOn(LeaderboardsManager, "uploadLeaderboardScoresIfNeededAndPossible").mockResolvedValue(true);
  answer.mockReturnValue({ status: 0, data: { ...user, ...changed } });
  await sync();
  // Arcade is enough as a sign, because every app has a mark for it.
  const isMarked = (app: AppId) => getAppDataStore(app).getState().arcadeModeState.scoresShouldBeUploaded;
  expect(allApps.filter(isMarked)).toEqual(marked);
  expect(upload).toHaveBeenCalledTimes(marked.length > 0 ? 1 : 0);
});

// A wider sync takes the place of narrower ones that still wait: in the first row `Full_ZAV`
// covers the account, in the third `Full` covers ZAV and YOSK, though `Full_KIV` had begun before.
// In the fourth row `Full_ZAV` is asked for while `Full` runs. It causes no further run, but stays
// in the queue for a later sync.
test.each([
  { marked: [], forced: [Full_ZAV, AccountOnly], run: [Full_ZAV], left: [] },
  { marked: [], forced: [AccountOnly, Full_KIV, Full_ZAV, Full_KIV], run: [AccountOnly, Full_KIV, Full_ZAV], left: [] },
  { marked: [], forced: [Full_KIV, Full_ZAV, Full, Full_YOSK], run: [Full_KIV, Full], left: [] },
  { marked: [], forced: [Full, Full, Full_ZAV], run: [Full], left: [Full_ZAV] },
  { marked: [AccountOnly, Full_YOSK], forced: [AccountOnly], run: [Full_YOSK], left: [] },
  { marked: [Full_KIV, Full], forced: [Full_ZAV], run: [Full], left: [] },
])("with $marked waiting, asking for $forced runs $run, and all hear of it at the end", async (row) => {
  const run: SyncType[] = [];
  answer.mockImplementation(() => {
    // Notes the type at the moment of the request, which gives the order in which the syncs really
    // ran.
    run.push(getSyncStatus().currentSyncType);
    return { status: 0, data: user };
  });
  for (const type of row.marked) setShouldSyncData(type);
  const helper = new APIHelper();
  // Each caller gets a copy of `run` as it is when they are told. If someone were told right after
  // their own sync, their list would be shorter than the whole.
  const force = (type: SyncType) =>
    new Promise((heard) => helper.forceSync(type, { onSuccess: () => heard([...run]) }));
  expect(await Promise.all(row.forced.map(force))).toEqual(row.forced.map(() => row.run));
  expect(getSyncStatus()).toMatchObject({ isSyncingData: false, shouldSync: row.left });
});

test("a failure is told to all who wait, and what they asked for stays in the queue", async () => {
  answer.mockReturnValue({ status: APIStatus.Error });
  const helper = new APIHelper();
  helper.forceSync(Full_ZAV);
  // The failure belongs to the sync for ZAV that was already running, yet this caller hears of it
  // too.
  await new Promise((onError) => helper.forceSync(Full, { onError }, AppId.KIV));
  // `Full` was asked for with an app, and what remains of it in the queue is `Full_KIV`.
  expect(getSyncStatus()).toMatchObject({ isSyncingData: false, shouldSync: [Full_KIV, Full_ZAV] });
});

test("wherever the user goes, a dead server is asked only once in five minutes for each type of sync", async () => {
  vi.useFakeTimers();
  answer.mockReturnValue({ status: APIStatus.Error });
  const helper = new APIHelper();
  // Sixty visits of 10 seconds make 10 minutes, and each type has its turn every 30 seconds. It is
  // tried at its first visit and again 5 minutes later, so three types give 6 requests.
  for (let visits = 0; visits < 60; visits++) {
    helper.launchBackgroundSyncIfNeeded([AccountOnly, Full_ZAV, Full_KIV][visits % 3]!);
    await vi.advanceTimersByTimeAsync(10_000);
  }
  expect(answer).toHaveBeenCalledTimes(6);
});

test("after a failed sync of everything only changes are sent, until it is its turn again", async () => {
  vi.useFakeTimers();
  const helper = new APIHelper();
  const run: SyncType[] = [];
  const answerWith = (status: APIStatus) =>
    answer.mockImplementation(() => {
      run.push(getSyncStatus().currentSyncType);
      return { status, data: user };
    });
  // Each visit asks for all three types, as moving through the program would, and then lets 10
  // seconds pass.
  const walk = async (visits: number) => {
    for (let visit = 0; visit < visits; visit++) {
      for (const type of [AccountOnly, Full_ZAV, Full_KIV]) helper.launchBackgroundSyncIfNeeded(type);
      await vi.advanceTimersByTimeAsync(10_000);
    }
  };
  answerWith(APIStatus.Success);
  helper.forceSync(Full);
  await vi.advanceTimersByTimeAsync(1000);
  answerWith(APIStatus.Error);
  helper.forceSync(Full);
  // A minute without any request: the failure holds back `Full`, and the success before it still
  // covers the narrower types.
  await walk(6);
  setShouldSyncData(Full_ZAV);
  await walk(6);
  answerWith(APIStatus.Success);
  setShouldSyncData(Full_KIV);
  await walk(30);
  // The second `Full` fails after about 1 second. `Full_ZAV` runs once when it is marked and
  // fails, `Full_KIV` runs after its mark, and the last `Full` comes when 5 minutes have passed
  // since its failure.
  expect(run).toEqual([Full, Full, Full_ZAV, Full_KIV, Full]);
});

test("what has failed spoils no other sync that somebody waits for", async () => {
  const helper = new APIHelper();
  answer.mockReturnValue({ status: APIStatus.Error });
  await new Promise((onError) => helper.forceSync(Full_KIV, { onError }));
  // One good answer, then failures again. Were the waiting `Full_KIV` tried along with ZAV, it
  // would get a bad one.
  answer.mockReset().mockReturnValueOnce({ status: 0, data: user }).mockReturnValue({ status: APIStatus.Error });
  await new Promise<void>((onSuccess) => helper.forceSync(Full_ZAV, { onSuccess }));
  // `Full_KIV` is still waiting, so its failure was neither forgotten nor repeated at the cost of
  // ZAV.
  expect(getSyncStatus()).toMatchObject({ isSyncingData: false, shouldSync: [Full_KIV] });
});

test("a background sync counts as running while it waits for its time", async () => {
  vi.useFakeTimers();
  const helper = new APIHelper();
  helper.launchBackgroundSyncIfNeeded(Full_ZAV, 1000);
  // Without a delay this one could start at once. It must not, because the delayed sync already
  // counts as running.
  helper.launchBackgroundSyncIfNeeded(AccountOnly);
  await vi.advanceTimersByTimeAsync(999);
  expect(answer).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  // Waiting on the simulated clock would move it on, and a sync that came late would pass.
  vi.useRealTimers();
  await vi.waitFor(() => expect(getSyncStatus().lastSuccessfulSync[Full_ZAV]).toBeDefined());
  // One request in all: the account was not asked for separately.
  expect(answer).toHaveBeenCalledOnce();
});

test("a change is fetched even though a sync that asked before it is still running", async () => {
  const helper = new APIHelper();
  helper.forceSync(AccountOnly);
  // The sync above may already be carrying the old name, so waiting for its end would not do.
  answer.mockReturnValue({ status: 0, data: { ...user, name: "Ada L." } });
  expect(await syncAfterChange(helper, AccountOnly)).toBe(true);
  expect(DataStore.getState().user.name).toBe("Ada L.");
});

/** A program whose changes are sent by themselves. */
async function beginToEdit() {
  const helper = await programStoreForTests([programForTests(["a"])]);
  // Replaces just the two timer functions, after the store has been filled. The simulated database
  // needs its other means of scheduling to go on by themselves.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  const apiHelper = new APIHelper();
  // Connects the program store with this helper. Without a sender, a change would have nobody to
  // send it.
  setProgramSender(() => apiHelper.sendSoon());
  setEditMode(AppId.ZAV, true);
  const change = () => void helper.changeProgram("p", (program) => (program.name += "!"));
  // Waits for the end of the sync as well as for the request, so that the next change does not
  // meet one that is running. With simulated timers, `vi.waitFor` moves the clock on a little at
  // each check.
  const whenSent = (times: number) =>
    vi.waitFor(() => {
      expect(answer).toHaveBeenCalledTimes(times);
      expect(getSyncStatus().isSyncingData).toBe(false);
    });
  return { apiHelper, change, whenSent };
}

test("what is changed in programs goes out at once, a row of changes together, and a deletion once it is final", async () => {
  const { change, whenSent } = await beginToEdit();
  change();
  // The first change after a pause does not wait for others.
  await whenSent(1);
  for (let moves = 0; moves < 5; moves++) {
    change();
    await vi.advanceTimersByTimeAsync(500);
  }
  // The five changes took 2.5 seconds, and the last is half a second old. Nothing has gone out
  // yet, and after another half second all five go in one request.
  expect(answer).toHaveBeenCalledOnce();
  await vi.advanceTimersByTimeAsync(500);
  await whenSent(2);

  // While the offer is open the change can still be taken back, so not even a minute is enough to
  // send it. Once the offer ends, it follows shortly.
  const endOffer = beginUndoOffer();
  change();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(answer).toHaveBeenCalledTimes(2);
  endOffer();
  await vi.advanceTimersByTimeAsync(100);
  await whenSent(3);
});

// In the last row the server answers with an error. The window may close even then, after a single
// attempt.
test.each([
  { waits: "for the end of a row", isOffered: false, status: APIStatus.Success },
  { waits: "for the end of an offer to undo it", isOffered: true, status: APIStatus.Success },
  { waits: "while the server is in trouble", isOffered: false, status: APIStatus.Error },
])("a window that closes sends once what still waits $waits", async ({ isOffered, status }) => {
  const { apiHelper, change, whenSent } = await beginToEdit();
  change();
  await whenSent(1);
  // The callback lets others end the offer. It may name `endOffer` before that has its value, as
  // it is read only when the callback runs.
  const endOffer = isOffered ? beginUndoOffer(() => endOffer()) : () => {};
  change();
  if (isOffered) {
    // It passes over what can still be undone.
    apiHelper.forceSync(Full_ZAV);
    await whenSent(2);
  }
  // Starts the count at zero, so that the last line counts just the requests made on closing.
  answer.mockReset().mockReturnValue({ status, data: user });
  // False means that something is still to be sent. The call itself sets the sending going, and
  // asking again until it answers true must not send a second time.
  expect(apiHelper.finishSending()).toBe(false);
  await vi.waitFor(() => expect(apiHelper.finishSending()).toBe(true));
  expect(answer).toHaveBeenCalledOnce();
});

test("the lock holds until the last edit has ended, whether or not the edits succeed", async () => {
  vi.useFakeTimers();
  const helper = new APIHelper();
  // The two edits overlap: this one takes 500 ms, the next fails at once. The lock has to count
  // them, or the early end of the second would open it for both.
  void helper.whileLocked(() => new Promise((end) => setTimeout(end, 500)));
  // The error goes on to whoever made the edit and is not swallowed by the lock.
  await expect(helper.whileLocked(() => Promise.reject(new Error("Disk full")))).rejects.toThrow("Disk full");
  const goOn = vi.fn();
  void helper.waitUntilUnlocked().then(goOn);
  await vi.advanceTimersByTimeAsync(499);
  expect(goOn).not.toHaveBeenCalled();
  // Passes the 500 ms and leaves 100 ms more, so the lock may open a little after the end of the
  // edit.
  await vi.advanceTimersByTimeAsync(101);
  expect(goOn).toHaveBeenCalled();
});
