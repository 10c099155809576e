import { expect, test } from "vitest";
import { AppId } from "../AppId";
import { CloudSyncStatus } from "../CloudSyncStatus";
import { initialTransientState, transientStoreReducer, type TransientAction } from "./transientStoreReducer";

const after = (...actions: TransientAction[]) => actions.reduce(transientStoreReducer, initialTransientState);

test("a sync stays the user's own until somebody says otherwise", () => {
  const app = AppId.KIV;
  const status = CloudSyncStatus.SyncInProgress;
  const asked: TransientAction = { type: "SetCloudSyncManualStatus", payload: { app, isManualSync: true } };
  const next = after(asked, { type: "SetCloudSyncStatus", payload: { app, status } });
  expect(next.kiv).toMatchObject({ cloudSyncStatus: status, currentCloudSyncIsManual: true });
  expect(next.zav).toBe(initialTransientState.zav);

  const ended = after(asked, { type: "SetCloudSyncStatus", payload: { app, status, isManualSync: false } });
  expect(ended.kiv.currentCloudSyncIsManual).toBe(false);
});

test("an unsaved drill goes once it is saved", () => {
  const set = (uid: string, value?: string): TransientAction => ({
    type: "SetUnsavedQuickCustomDrill",
    payload: { app: AppId.ZAV, uid, value },
  });
  const next = after(set("1", "first"), set("2", "second"), set("1", ""), set("3"));
  expect(next.zav.unsavedQuickCustomDrills).toEqual({ 2: "second" });
});

test("a menu stays where it was opened, whatever becomes of the record that opened it", () => {
  const contextMenu = { mouseX: 10, mouseY: 20 };
  const opened = after({ type: "SetContextMenu", payload: { key: "window", contextMenu } });
  contextMenu.mouseX = 99;
  expect(opened.contextMenus).toEqual({ window: { mouseX: 10, mouseY: 20 } });
  expect(transientStoreReducer(opened, { type: "SetContextMenu", payload: { key: "window" } }).contextMenus).toEqual(
    {},
  );
});

test("the start asks for a sync of the account, a sign-out for none", () => {
  expect(initialTransientState.apiHelperStatus.shouldSync).toHaveLength(1);
  expect(after({ type: "ResetAPIHelper" }).apiHelperStatus.shouldSync).toEqual([]);
});
