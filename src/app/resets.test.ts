import "fake-indexeddb/auto";
import { expect, test } from "vitest";
import { AppId } from "../core/AppId";
import { getAppDataStore } from "../core/stores/AppDataStore";
import { CloudSlotResetType } from "../core/stores/CloudSyncState";
import { getUserContentDatabase } from "../drills/custom/UserContentDatabase";
import { resetCustomDrills, resetProgression, resetScoresAndStars } from "./resets";

test.each([
  { reset: resetScoresAndStars, chapters: 1, kind: CloudSlotResetType.ScoresAndStars },
  { reset: resetProgression, chapters: 0, kind: CloudSlotResetType.Progression },
])("$reset.name tells the other devices what was reset", ({ reset, chapters, kind }) => {
  const store = getAppDataStore(AppId.KIV);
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
  await resetCustomDrills(AppId.ZAV);
  expect(await quickCustomDrillTable.toCollection().primaryKeys()).toEqual(["kiv-1"]);
});
