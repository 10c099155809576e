import { expect, test } from "vitest";
import { createCloudSlotState, type CloudSlotState } from "../../../core/stores/CloudSyncState";
import { createListChanges, type ListChanges } from "../../../core/stores/ListChanges";
import { getChecksums, type SavedList } from "./DatedList";
import { mergeSavedLists, type TwoVersions } from "./mergeSavedLists";

interface Side {
  /** "1ab 2cd" are the drills 1 and 2, the one with the task a and the texts b. */
  readonly drills: string;
  readonly lastSave: number;
  readonly notes?: Partial<ListChanges>;
}

const createList = ({ drills, lastSave, notes }: Side): SavedList => ({
  rows: new Map(
    drills
      .split(" ")
      .filter(Boolean)
      .map(([uid, ...row]) => [uid!, row.join("")]),
  ),
  lastSave,
  // An earlier version of the suite has saved a list without notes.
  changes: notes ? { ...createListChanges(0), ...notes } : createListChanges(lastSave),
});

const join = ({ ours, theirs, isOursLater }: TwoVersions) =>
  (isOursLater("task") ? ours : theirs)[0]! + (isOursLater("texts") ? ours : theirs)[1]!;

function merge(own: Side, cloud: Side, slotState?: Partial<CloudSlotState>, resetBy?: "device"): string {
  const slot = slotState && { ...createCloudSlotState(), ...slotState };
  const sides = { own: createList(own), cloud: createList(cloud), slotState: slot, resetBy };
  const { rows } = mergeSavedLists({ ...sides, join, keepsAll: false });
  return Array.from(rows, ([uid, row]) => uid + row).join(" ");
}

const parts = (time: number, ...names: string[]) => ({ 1: Object.fromEntries(names.map((name) => [name, time])) });
const note = (time: number, ...names: string[]) => ({ parts: parts(time, ...names) });

test.each<{ story: string; own: Side; cloud: Side; merged: string }>([
  {
    story: "the later texts stay, though the other list was saved later",
    own: { drills: "1ac 2ab", lastSave: 50, notes: note(50, "texts") },
    cloud: { drills: "1ad 2ab 3ab", lastSave: 60, notes: note(40, "texts") },
    merged: "1ac 2ab 3ab",
  },
  {
    story: "the texts of one side meet the task of the other",
    own: { drills: "1ac 2ab", lastSave: 50, notes: note(50, "texts") },
    cloud: { drills: "1eb 2ab", lastSave: 60, notes: note(60, "task") },
    merged: "1ec 2ab",
  },
  {
    story: "the later order stays, though the other list was saved later",
    own: { drills: "2ab 1ab", lastSave: 50, notes: { order: 50 } },
    cloud: { drills: "1ab 2ab 3ab", lastSave: 60, notes: {} },
    merged: "2ab 1ab 3ab",
  },
  {
    story: "what was deleted here stays deleted",
    own: { drills: "2ab", lastSave: 50, notes: { deleted: { 1: {} } } },
    cloud: { drills: "1ab 2ab 3ab", lastSave: 60, notes: {} },
    merged: "2ab 3ab",
  },
  {
    story: "new points save no drill that was deleted",
    own: { drills: "2ab", lastSave: 50, notes: { deleted: { 1: { texts: 10 } } } },
    cloud: { drills: "1ab9 2ab", lastSave: 60, notes: note(10, "texts") },
    merged: "2ab",
  },
  {
    story: "a change that nobody knew who deleted the drill saves it",
    own: { drills: "1ac 2ab", lastSave: 50, notes: note(50, "texts") },
    cloud: { drills: "2ab", lastSave: 60, notes: { deleted: { 1: {} } } },
    merged: "2ab 1ac",
  },
  {
    story: "after a backup was restored and another device has saved, nothing is lost and the newer texts stay",
    own: { drills: "1ab 2ab", lastSave: 40, notes: note(30, "texts") },
    cloud: { drills: "1ax 3ab", lastSave: 60, notes: {} },
    merged: "1ab 3ab 2ab",
  },
  {
    story: "an earlier version of the suite has deleted one and changed one",
    own: { drills: "1ab 2ab", lastSave: 40, notes: {} },
    cloud: { drills: "2cd", lastSave: 60 },
    merged: "2cd",
  },
])("of the drills 1ab and 2ab, $story", ({ own, cloud, merged }) => {
  const listInCloud = { lastSave: 40, rows: getChecksums(createList({ drills: "1ab 2ab", lastSave: 40 })) };
  expect(merge(own, cloud, { dataUID: "1", listInCloud })).toBe(merged);
});

const cloud: Side = { drills: "1ab 2ab", lastSave: 60 };
test.each<{ device: string; own: Side; slotState?: Partial<CloudSlotState>; resetBy?: "device"; merged: string }>([
  { device: "one that is new", own: { drills: "3ab", lastSave: 50, notes: {} }, merged: "1ab 2ab 3ab" },
  {
    device: "one that was reset before its first sync",
    own: { drills: "3ab", lastSave: 50, notes: {} },
    slotState: {},
    resetBy: "device",
    merged: "3ab",
  },
])("the drills 1ab and 2ab of the cloud meet a device that has never noted them: $device", (row) => {
  expect(merge(row.own, cloud, row.slotState, row.resetBy)).toBe(row.merged);
});
