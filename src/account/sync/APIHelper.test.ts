import { beforeEach, expect, test, vi } from "vitest";
import { createAPIHelperStatus } from "../../core/stores/APIHelperStatus";
import { AppId } from "../../core/AppId";
import { DataStore } from "../../core/stores/DataStore";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { SyncType } from "../../core/SyncType";
import { TransientStore } from "../../core/stores/TransientStore";
import { User } from "../../core/stores/User";
import { APIStatus } from "../../../protocol/APIStatus";
import { APIHelper } from "./APIHelper";
import { isSyncDue } from "./isSyncDue";
import { SyncError } from "./syncAccount";

const user = { ...User.nobody, uid: 7, name: "Ada", authToken: "t0ken" };

const minutes = (count: number) => count * 60_000;
const noon = 1_700_000_000_000;

test.each([
  { story: "nothing has happened yet", success: undefined, error: undefined, due: true },
  { story: "it has just succeeded", success: -1, error: undefined, due: false },
  { story: "it has just succeeded and is asked for", success: -1, error: undefined, asked: true, due: true },
  { story: "the last success is a quarter of an hour old", success: -15, error: undefined, due: true },
  { story: "it has just failed and is asked for", success: -20, error: -4, asked: true, due: false },
  { story: "it failed after the last success", success: -7, error: -5, due: true },
  { story: "it succeeded after the last failure", success: -7, error: -10, due: false },
])("when $story, a sync is due: $due", ({ success, error, asked, due }) => {
  const type = SyncType.AccountOnly;
  const status = {
    ...createAPIHelperStatus(asked ? [type] : []),
    lastSuccessfulSync: success ? { [type]: noon + minutes(success) } : {},
    lastSyncError: error ? { [type]: noon + minutes(error) } : {},
  };
  expect(isSyncDue(status, type, noon)).toBe(due);
});

const answer = vi.fn<() => object>();

beforeEach(() => {
  vi.stubGlobal("fetch", async () => new Response(JSON.stringify(answer())));
  DataStore.dispatch({ type: "SetUser", payload: { user } });
  TransientStore.dispatch({ type: "ResetAPIHelper" });
});

const sync = () =>
  new Promise<SyncError | "success">((resolve) => {
    new APIHelper().forceSync(SyncType.AccountOnly, { onSuccess: () => resolve("success"), onError: resolve });
  });

test("what changed in the account arrives here, with the settings that follow it", async () => {
  answer.mockReturnValue({ status: 0, data: { ...user, name: "Ada L.", leaderboardsEnabledKiv: true } });
  expect(await sync()).toBe("success");
  expect(DataStore.getState().user.name).toBe("Ada L.");
  expect(DataStore.getState().lastSuccessfulAPIAccountSync).toBeGreaterThan(0);
  expect(SettingsStore.getState()[AppId.KIV].leaderboards).toBe(true);
  expect(SettingsStore.getState()[AppId.ZAV].leaderboards).toBe(false);
});

test.each([
  { problem: "the server is in trouble", data: { status: APIStatus.Error } },
  { problem: "the record has no token", data: { status: 0, data: { ...user, authToken: "" } } },
  { problem: "the record is somebody else's", data: { status: 0, data: { ...user, uid: 8 } } },
])("when $problem, the sync fails and the user stays as they are", async ({ data }) => {
  answer.mockReturnValue(data);
  expect(await sync()).toBe(SyncError.ErrorExecutingAPIRequest);
  expect(DataStore.getState().user).toBe(user);
  expect(TransientStore.getState().apiHelperStatus.isSyncingData).toBe(false);
});

test("whoever asks during a sync is answered at its end, without a second one", async () => {
  answer.mockReset().mockReturnValue({ status: 0, data: user });
  const helper = new APIHelper();
  const onSuccess = vi.fn();
  for (let asked = 0; asked < 3; asked++) helper.forceSync(SyncType.AccountOnly, { onSuccess });
  await vi.waitFor(() => expect(onSuccess).toHaveBeenCalledTimes(3));
  expect(answer).toHaveBeenCalledOnce();
});

test("nobody signed in, nothing to sync", async () => {
  DataStore.dispatch({ type: "ClearUserData" });
  expect(await sync()).toBe(SyncError.NoUser);
});
