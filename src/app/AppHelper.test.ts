import "fake-indexeddb/auto";
import { expect, test } from "vitest";
import { AppId } from "../core/AppId";
import { AppSection, appSections } from "../core/AppSection";
import { CloudSlotResetType } from "../core/stores/CloudSyncState";
import { KeyModifier } from "../core/KeyboardShortcut";
import { getUserContentDatabase } from "../drills/custom/UserContentDatabase";
import { AppHelper } from "./AppHelper";

const { Ctrl, Alt, Shift } = KeyModifier;

test.each([
  { key: "ArrowLeft", modifiers: [Shift, Ctrl], isMac: false, shown: "Ctrl + Shift + ←" },
  { key: "t", modifiers: [Alt], isMac: false, shown: "Alt + T" },
  { key: "t", modifiers: [Alt, Ctrl], isMac: true, shown: "⌘ + ⌥ + T" },
  { key: " ", modifiers: undefined, isMac: true, shown: "SPACE" },
])("a shortcut reads $shown", ({ key, modifiers, isMac, shown }) => {
  expect(AppHelper.getKeyboardShortcutString({ key, modifiers }, isMac)).toBe(shown);
});

test.each([
  { app: AppId.ZAV, lastDrill: 0, path: undefined },
  { app: AppId.ZAV, lastDrill: 284, path: "classic/2/8" },
  { app: AppId.ZAV, lastDrill: 6125, path: "easy/12" },
  { app: AppId.KIV, lastDrill: 11112, path: "classic/1/11" },
  { app: AppId.YOSK, lastDrill: 31004, path: "classic/3/10" },
])("after drill $lastDrill of $app its home goes on at $path", ({ app, lastDrill, path }) => {
  expect(AppHelper.getLastDrillPath(app, lastDrill, "", appSections[app])).toBe(path);
  expect(AppHelper.getLastDrillPath(app, lastDrill, "", [AppSection.ArcadeMode])).toBeUndefined();
});

test.each([
  { reset: AppHelper.resetScoresAndStars, chapters: 1, kind: CloudSlotResetType.ScoresAndStars },
  { reset: AppHelper.resetProgression, chapters: 0, kind: CloudSlotResetType.Progression },
])("$reset.name tells the other devices what was reset", ({ reset, chapters, kind }) => {
  const store = AppHelper.getAppDataStore(AppId.KIV);
  store.dispatch({
    type: "OnCloudUpdatedWith",
    change: ({ classicModeState }) => {
      classicModeState.chapters[102] = { ...classicModeState.chapters[102]!, unlocked: true };
    },
  });
  reset(AppId.KIV);
  const { cloudSyncState, classicModeState } = store.getState();
  expect(Object.keys(classicModeState.chapters)).toHaveLength(chapters);
  const { lastResetUID, lastProgressionResetUID } = cloudSyncState.slots[1]!;
  expect([cloudSyncState.slots[0]?.lastResetUID, lastResetUID]).not.toContain("");
  expect(lastProgressionResetUID === lastResetUID).toBe(kind === CloudSlotResetType.Progression);
});

test("resetting the custom drills of one app leaves those of the others", async () => {
  const { quickCustomDrillTable } = getUserContentDatabase();
  await quickCustomDrillTable.bulkPut(["zav-1", "zav-2", "kiv-1"].map((id) => ({ id, data: "" })));
  await AppHelper.resetCustomDrills(AppId.ZAV);
  expect(await quickCustomDrillTable.toCollection().primaryKeys()).toEqual(["kiv-1"]);
});
