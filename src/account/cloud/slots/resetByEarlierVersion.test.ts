import { expect, test } from "vitest";
import { createCloudSlotState } from "../../../core/stores/CloudSyncState";
import { createListChanges } from "../../../core/stores/ListChanges";
import { getChecksums, type SavedList } from "./DatedList";
import { mergeSavedLists } from "./mergeSavedLists";

test.each([
  { story: "an earlier version of the suite has reset the list", resetBy: "cloud" as const, left: [] },
  { story: "the server was restored from a backup without drills", resetBy: undefined, left: ["1", "2"] },
])("an empty list that was never saved: $story", ({ resetBy, left }) => {
  const rows = new Map([
    ["1", "a"],
    ["2", "b"],
  ]);
  const own: SavedList = { rows, lastSave: 40, changes: createListChanges(0) };
  const cloud: SavedList = { rows: new Map(), lastSave: 0, changes: createListChanges(0) };
  const slotState = { ...createCloudSlotState(), listInCloud: { lastSave: 40, rows: getChecksums(own) } };
  const merged = mergeSavedLists({ own, cloud, slotState, resetBy, join: ({ ours }) => ours, keepsAll: false });
  expect([...merged.rows.keys()]).toEqual(left);
  // The devices that hear of it later go by these notes.
  expect(Object.keys(merged.changes.deleted)).toEqual(left.length > 0 ? [] : ["1", "2"]);
});
