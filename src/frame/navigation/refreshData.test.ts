import { expect, test, vi } from "vitest";
import { getCloudSyncManager } from "../../account/cloud/CloudSyncManager";
import { APIHelper } from "../../account/sync/APIHelper";
import { SyncError } from "../../account/sync/SyncError";
import { App } from "../../app/App";
import { AppId } from "../../core/AppId";
import { setSnackbarProvider, type Snack } from "../../core/snacks";
import { SyncType } from "../../core/SyncType";
import { sleep } from "../../core/utils/time";
import { beginUndoOffer, isUndoOffered } from "../../training/programs/undoOffers";
import { refreshData } from "./refreshData";

test("a refresh sends all programs, and speaks of a success only when they have arrived", async () => {
  const snacks: Snack[] = [];
  setSnackbarProvider({ enqueue: (snack) => snacks.push(snack), close: () => {} });
  const cloud = getCloudSyncManager(AppId.ZAV);
  const syncCloudAndTell = vi.spyOn(cloud, "onManualRefreshClick").mockReturnValue();
  const syncCloud = vi.spyOn(cloud, "cloudSync").mockReturnValue();
  let isServerThere = false;
  const apiHelper = new APIHelper();
  vi.spyOn(App, "getAPIHelper").mockReturnValue(apiHelper);
  const forceSync = vi.spyOn(apiHelper, "forceSync").mockImplementation((_, { onSuccess, onError } = {}) => {
    // What can still be undone would not be sent.
    if (isServerThere && !isUndoOffered()) onSuccess?.();
    else onError?.(SyncError.ErrorExecutingAPIRequest);
  });

  refreshData(AppId.ZAV);
  await vi.waitFor(() => expect(snacks).toMatchObject([{ text: "snack_cloudsyncerror" }]));
  expect(syncCloud).toHaveBeenCalledOnce();
  expect(syncCloudAndTell).not.toHaveBeenCalled();

  isServerThere = true;
  const endOffer = beginUndoOffer(() => endOffer());
  snacks[0]!.action!();
  await vi.waitFor(() => expect(syncCloudAndTell).toHaveBeenCalledOnce());
  expect(forceSync.mock.calls.map(([type]) => type)).toEqual([SyncType.Full, SyncType.Full]);
  expect(snacks).toHaveLength(1);
});

test("a refresh that is asked for again while it works is one refresh", async () => {
  const apiHelper = new APIHelper();
  vi.spyOn(App, "getAPIHelper").mockReturnValue(apiHelper);
  const ends: (() => void)[] = [];
  vi.spyOn(apiHelper, "forceSync").mockImplementation((_, { onSuccess } = {}) => void ends.push(onSuccess!));
  const syncCloudAndTell = vi.spyOn(getCloudSyncManager(AppId.KIV), "onManualRefreshClick").mockReturnValue();
  for (let round = 1; round <= 2; round++) {
    for (let presses = 0; presses < 5; presses++) refreshData(AppId.KIV);
    expect(ends).toHaveLength(round);
    ends.at(-1)!();
    await vi.waitFor(() => expect(syncCloudAndTell).toHaveBeenCalledTimes(round));
    await sleep(0);
  }
});
