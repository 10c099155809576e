import "fake-indexeddb/auto";
import { once } from "node:events";
import { afterAll, beforeAll, beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { APIStatus } from "../../protocol/APIStatus";
import type { CloudSlotData } from "../../protocol/backendRecords";
import { getCRC } from "../../protocol/checksum";
import { openBackendForTests, type BackendForTests } from "../../server/backendForTests";
import { APIClient } from "../../src/account/api/APIClient";
import { getCloudDataDatabase } from "../../src/account/cloud/CloudDataDatabase";
import { getCloudSyncManager } from "../../src/account/cloud/CloudSyncManager";
import { quickDrillsSlot } from "../../src/account/cloud/slots/quickDrillsSlot";
import { logout, whenNothingSyncs } from "../../src/account/logout";
import { signOut } from "../../src/account/signOut";
import { APIHelper } from "../../src/account/sync/APIHelper";
import { AppId } from "../../src/core/AppId";
import { CloudSyncStatus } from "../../src/core/CloudSyncStatus";
import { ErrorHandler } from "../../src/core/errors/ErrorHandler";
import { ErrorType } from "../../src/core/errors/ErrorType";
import { setSnackbarProvider, type Snack } from "../../src/core/snacks";
import { getAppDataStore } from "../../src/core/stores/AppDataStore";
import { DataStore } from "../../src/core/stores/DataStore";
import { createDrillStats } from "../../src/core/stores/DrillStats";
import type { User } from "../../src/core/stores/User";
import { SyncType } from "../../src/core/SyncType";
import { ClassicModeDrill } from "../../src/drills/ClassicModeDrill";
import { CustomDrill } from "../../src/drills/custom/CustomDrill";
import { QuickCustomDrillsHelper } from "../../src/drills/custom/QuickCustomDrillsHelper";
import { getUserContentDatabase } from "../../src/drills/custom/UserContentDatabase";

/** One device against the real server: what goes over the network, what the user hears, and what a failure leaves. */

vi.mock("../../src/core/build", async (original) => ({
  ...(await original<object>()),
  cloudSyncRetryDelayMs: 0,
  // A server on this machine would be there without a network.
  signInHost: "https://music.example.org",
}));

const app = AppId.ZAV;
const manager = getCloudSyncManager(app);
const drill = new ClassicModeDrill(app, 111);
const getOutcome = () => getAppDataStore(app).getState().cloudSyncState.lastSyncStatus;

let backend: BackendForTests;
let user: User;
let snacks: Snack[];
let requests: string[];

/** An upload is told by the slots whose content it carries, a download by those that it asks for. */
function describeRequest({ pathname, searchParams }: URL, body: unknown): string {
  if (!pathname.endsWith("/data")) return pathname.endsWith("/cloudSync") ? "status" : pathname.split("/").at(-1)!;
  if (typeof body !== "string") return `download ${searchParams.get("slots")}`;
  const records = JSON.parse(body) as CloudSlotData[];
  return `upload ${records.flatMap(({ slot, data }) => (data ? [slot] : [])).join()}`;
}

function signIn(): void {
  DataStore.dispatch({ type: "SetUser", payload: { user } });
}

function play(score: number): void {
  drill.storeStatsOnlyIfBetter(drill.getState(), { ...createDrillStats(app), score }, Date.now());
}

/** Answers the requests that it has made. */
async function sync(force = false): Promise<string[]> {
  requests = [];
  manager.cloudSync(force, false);
  return whenNothingSyncs(() => requests);
}

function letPass(ms: number): void {
  vi.setSystemTime(Date.now() + ms);
  onTestFinished(() => void vi.useRealTimers());
}

/** From now on every request is taken and none is answered. Of the time limits, only those that `runOut` do. */
function fallSilent(runOut: (limitMs: number) => boolean): void {
  const timeout = AbortSignal.timeout.bind(AbortSignal);
  vi.spyOn(AbortSignal, "timeout").mockImplementation((ms) => (runOut(ms) ? timeout(1) : new AbortController().signal));
  vi.stubGlobal("fetch", async (_: string, { signal }: RequestInit) => {
    if (!signal!.aborted) await once(signal!, "abort");
    signal!.throwIfAborted();
  });
}

beforeAll(async () => void (backend = await openBackendForTests()));
afterAll(() => backend.close());
beforeEach(async () => {
  await logout();
  user = await backend.createUser();
  signIn();
  [snacks, requests] = [[], []];
  setSnackbarProvider({ enqueue: (snack) => (snack.variant === "default" ? snacks.push(snack) : 0), close() {} });
  vi.spyOn(console, "warn").mockImplementation(() => {});
  vi.stubGlobal("fetch", async (address: string, options?: RequestInit) => {
    if (!address.includes("/v3/")) return new Response("a picture");
    if (address.includes("/cloudSync")) requests.push(describeRequest(new URL(address), options?.body));
    return backend.fetch(address, options);
  });
});

test("only what has changed travels, once, and a sync is due after a change or a quarter of an hour", async () => {
  expect(await sync()).toEqual(["status", "upload 0,1,2", "status"]);
  letPass(600_000);
  expect(await sync()).toEqual([]);
  letPass(301_000);
  expect(await sync()).toEqual(["status"]);
  play(100);
  expect(await sync()).toEqual(["status", "upload 1", "status"]);
  expect(snacks).toEqual([]);
});

test("what changes while an upload is being built is sent after it", async () => {
  for (const uid of ["1", "2"]) await QuickCustomDrillsHelper.save(app, new CustomDrill(app), uid);
  const build = quickDrillsSlot.build.bind(quickDrillsSlot);
  vi.spyOn(quickDrillsSlot, "build").mockImplementationOnce(async (...sources) => {
    const content = await build(...sources);
    QuickCustomDrillsHelper.moveAfter(app, ["1"]);
    return content;
  });
  expect(await sync()).toEqual(["status", "upload 0,1,2", "status", "upload 2", "status"]);
});

test("after a day on which the clock was ahead, syncs go on", async () => {
  const now = Date.now();
  letPass(86_400_000);
  await sync();
  vi.setSystemTime(now);
  expect([await sync(), await sync()]).toEqual([["status"], []]);
});

test("a sync gives up on a server that accepts every upload and keeps none", async () => {
  const { getCloudSyncStatus } = APIClient;
  vi.spyOn(APIClient, "getCloudSyncStatus").mockImplementation(async (...request) => {
    const { status, data } = await getCloudSyncStatus(...request);
    return { status, data: { ...data, uids: [] } };
  });
  expect((await sync()).length).toBeLessThan(30);
  expect(getOutcome()).toBe(CloudSyncStatus.Error);
});

test("a content that is damaged in the cache, or has been there for thirty days, is fetched again", async () => {
  await sync();
  const { cloudDataTable } = getCloudDataDatabase();
  await cloudDataTable.where("id").startsWith(`${user.uid}-zav-1-`).modify({ data: '{"data":"x","checksum":1}' });
  expect(await sync(true)).toEqual(["status", "download 1"]);
  expect(await sync(true)).toEqual(["status"]);
  letPass(721 * 3_600_000);
  expect(await sync()).toEqual(["status", "download 0,1,2"]);
});

test("a server that has lost the cloud gets every content again", async () => {
  await sync();
  for (const table of ["cloud_states", "cloud_contents"]) await backend.database.query(`DELETE FROM ${table}`);
  expect(await sync(true)).toEqual(["status", "upload 0,1,2", "status"]);
});

test.each([
  { flaw: "a wrong checksum", spoil: { checksum: 1 }, report: ErrorType.CloudSyncCRCError },
  {
    flaw: "no slot in it",
    spoil: { data: "e30=", checksum: getCRC("e30=") },
    report: ErrorType.CloudSyncDecryptionError,
  },
  { flaw: "a slot left out", spoil: undefined, report: undefined },
])("after a download with $flaw a new device leaves the cloud alone", async ({ spoil, report }) => {
  play(100);
  await signOut(new APIHelper(), async () => false);
  signIn();
  vi.spyOn(console, "error").mockImplementation(() => {});
  const onError = vi.spyOn(ErrorHandler, "onError");
  const { getCloudSyncData } = APIClient;
  vi.spyOn(APIClient, "getCloudSyncData").mockImplementationOnce(async (...request) => {
    const { status, data } = await getCloudSyncData(...request);
    return { status, data: spoil ? data.with(1, { ...data[1]!, ...spoil }) : data.toSpliced(1, 1) };
  });
  expect(await sync()).toEqual(["status", "download 0,1,2"]);
  expect(onError.mock.calls.map(([{ type }]) => type)).toEqual(report ? [report] : []);
  await sync();
  expect(drill.getState().score).toBe(100);
});

test("a merge that fails ends the sync without an upload", async () => {
  await QuickCustomDrillsHelper.save(app, new CustomDrill(app), "1");
  await signOut(new APIHelper(), async () => false);
  signIn();
  const onError = vi.spyOn(ErrorHandler, "onError").mockImplementation(() => {});
  vi.spyOn(getUserContentDatabase().quickCustomDrillTable, "put").mockRejectedValue(new Error("The disk is full"));
  expect(await sync()).toEqual(["status", "download 0,1,2"]);
  expect(getOutcome()).toBe(CloudSyncStatus.Error);
  expect(onError.mock.calls).toMatchObject([[{ type: ErrorType.CloudSyncDataReadError }]]);
});

test("an upload that is refused is tried ten times, and again by the next sync", async () => {
  const post = vi.spyOn(APIClient, "postCloudSyncData").mockResolvedValue({ status: APIStatus.Error, data: undefined });
  await sync();
  expect(post).toHaveBeenCalledTimes(10);
  expect([getOutcome(), snacks]).toEqual([CloudSyncStatus.Error, []]);
  post.mockRestore();
  await sync();
  expect(getOutcome()).toBe(CloudSyncStatus.Success);
});

test("offline only a refresh complains; its retry joins the sync that runs by then", async () => {
  vi.stubGlobal("navigator", { onLine: false });
  expect([await sync(), snacks]).toEqual([[], []]);
  manager.onManualRefreshClick();
  expect(snacks).toMatchObject([{ text: "snack_cloudsyncerror", actionLabel: "dialog_retry" }]);

  vi.stubGlobal("navigator", { onLine: true });
  const running = sync();
  snacks.pop()!.action!();
  expect(await running).toEqual(["status", "upload 0,1,2", "status"]);
  expect(snacks).toMatchObject([{ text: "snack_cloudsyncsuccess" }]);
});

test("a user whose result cannot be sent may stay, and one who leaves all the same leaves nothing behind", async () => {
  await QuickCustomDrillsHelper.save(app, new CustomDrill(app), "1");
  await sync();
  play(100);
  vi.stubGlobal("fetch", () => Promise.reject(new TypeError("Failed to fetch")));
  expect(await signOut(new APIHelper(), async () => false)).toBe(false);
  expect([DataStore.getState().user, drill.getState().score]).toEqual([user, 100]);

  expect(await signOut(new APIHelper(), async () => true)).toBe(true);
  expect([DataStore.getState().user.uid, drill.getState().score]).toEqual([0, 0]);
  const tables = [...getUserContentDatabase().tables, ...getCloudDataDatabase().tables];
  expect(await Promise.all(tables.map((table) => table.count()))).toEqual([0, 0, 0, 0]);
});

test("a sign-out from a server that was restored from a backup sends everything again, or asks", async () => {
  play(100);
  await sync();
  for (const table of ["cloud_states", "cloud_contents"]) await backend.database.query(`DELETE FROM ${table}`);
  expect(await signOut(new APIHelper(), async () => false)).toBe(true);
  signIn();
  await sync();
  expect(drill.getState().score).toBe(100);

  // The account is newer than the backup.
  await backend.database.query("DELETE FROM users WHERE uid = $1", [user.uid]);
  const confirmLoss = vi.fn(async () => false);
  expect(await signOut(new APIHelper(), confirmLoss)).toBe(false);
  expect(confirmLoss).toHaveBeenCalledWith("unknown account");
  expect(drill.getState().score).toBe(100);
});

test("a sync gives up on a server that never answers", async () => {
  fallSilent((limitMs) => limitMs <= 60_000);
  await sync();
  expect([getOutcome(), snacks]).toEqual([CloudSyncStatus.Error, []]);
});

test("a sign-out does not sit out the time limits of its requests, and whoever stays can sync again", async () => {
  const network = fetch;
  play(100);
  fallSilent((limitMs) => limitMs <= 20_000);
  manager.cloudSync(false, false);
  expect(await signOut(new APIHelper(), async () => false)).toBe(false);

  vi.stubGlobal("fetch", (address: string, options: RequestInit) => {
    options.signal!.throwIfAborted();
    return network(address, options);
  });
  expect(await sync()).toEqual(["status", "upload 0,1,2", "status"]);
});

test("a user who leaves all the same does not wait for a sync that began during the question", async () => {
  play(100);
  fallSilent((limitMs) => limitMs <= 20_000);
  const isSignedOut = await signOut(new APIHelper(), async () => {
    manager.cloudSync(true, false);
    return true;
  });
  expect([isSignedOut, DataStore.getState().user.uid]).toEqual([true, 0]);
});

test("syncs that begin while a sign-out waits for another do not write into what it has cleared", async () => {
  const apiHelper = new APIHelper();
  apiHelper.forceSync(SyncType.AccountOnly, { onSuccess: () => manager.cloudSync(true, false) });
  await logout();
  await whenNothingSyncs(() => {});
  expect(requests).toEqual(["status", "upload 0,1,2", "status"]);
  expect([DataStore.getState().user.uid, getAppDataStore(app).getState().cloudSyncState.slots]).toEqual([0, {}]);
});
