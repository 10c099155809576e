import { getCRC } from "../../../../protocol/checksum";
import type { CloudSlotState, RowChecksums } from "../../../core/stores/CloudSyncState";
import type { ResetComparison } from "./compareResets";

/** A list of things that the user has saved, as one side has it. */
export interface SavedList {
  /** The stored texts by uid, in the user's order. One that is undefined is listed, but was lost. */
  readonly rows: ReadonlyMap<string, string | undefined>;
  /** In milliseconds since 1970. */
  readonly lastSave: number;
}

interface Sides {
  readonly own: SavedList;
  readonly cloud: SavedList;
  /** The list's slot, unless it has never been synced. */
  readonly slotState: CloudSlotState | undefined;
  readonly resetBy: ResetComparison["resetBy"];
}

/**
 * Takes each row from the side that has added, changed or deleted it since both last agreed, and the order from the side
 * that has changed that. Where both have, the list that was saved later decides. What was lost has not been deleted: the
 * other side's counts.
 */
export function mergeSavedLists(sides: Sides) {
  const { own, cloud, slotState, resetBy } = sides;
  // At equal times one side has to give way, or each would keep its own for ever.
  const isCloudLater = resetBy ? resetBy === "cloud" : cloud.lastSave >= own.lastSave;
  const getAgreed = recallAgreement(sides, isCloudLater);
  const rows = new Map<string, string>();
  let hasLostForGood = false;
  const lists = isCloudLater ? [cloud, own] : [own, cloud];
  const inOrder = lists.find((list) => isReordered(list, slotState?.listInCloud?.rows)) ?? lists[0]!;
  for (const uid of new Set([inOrder, ...lists].flatMap((list) => [...list.rows.keys()]))) {
    const [ours, theirs, agreed] = [own.rows.get(uid), cloud.rows.get(uid), getAgreed(uid)];
    const isLostHere = own.rows.has(uid) && ours === undefined;
    const isLostThere = cloud.rows.has(uid) && theirs === undefined;
    const isChangedHere = !isLostHere && getChecksum(ours) !== agreed;
    const isChangedThere = !isLostThere && getChecksum(theirs) !== agreed;
    const takesTheirs = isLostHere || (isChangedThere && (isCloudLater || !isChangedHere));
    const row = takesTheirs ? theirs : ours;
    if (row !== undefined) rows.set(uid, row);
    else if (isLostHere && (isLostThere || agreed === undefined)) hasLostForGood = true;
  }
  const isAsInCloud = isSame([...rows], [...cloud.rows]);
  // Later than what it replaces: earlier versions of the suite take only such a list.
  const lastSave = isAsInCloud ? cloud.lastSave : Math.max(own.lastSave, cloud.lastSave + 1);
  return { rows, lastSave, isAsInCloud, hasLostForGood };
}

/** Gives the checksum of a row as both sides last had it, and nothing when they had none. */
function recallAgreement({ own, cloud, slotState, resetBy }: Sides, isCloudLater: boolean) {
  const { listInCloud, sentRows, dataUID } = slotState ?? {};
  if (!listInCloud) {
    // Whoever resets the drills before the first sync means all of them. An earlier version of the suite has taken in
    // lists without noting them: one that has not changed since is as the cloud had it.
    const agreed = resetBy === "device" ? cloud : dataUID && isCloudLater ? own : undefined;
    return (uid: string) => getChecksum(agreed?.rows.get(uid));
  }
  // Every change is saved later than the one before. So what is missing there was not deleted: the server was restored
  // from a backup, or another device had lost it.
  const isSetBack = !resetBy && cloud.lastSave <= listInCloud.lastSave;
  return (uid: string) => {
    const [theirs, known] = [getChecksum(cloud.rows.get(uid)), listInCloud.rows[uid]];
    if (isSetBack) return known === undefined ? undefined : theirs;
    // It was sent from here, whether or not anybody heard that it arrived.
    if (sentRows && sentRows[uid] === theirs) return theirs;
    return known ?? (theirs === undefined ? undefined : sentRows?.[uid]);
  };
}

/** Whether what was in the cloud has another order in this list. Uids are too long for a record to sort them by itself. */
function isReordered({ rows }: SavedList, inCloud: RowChecksums = {}): boolean {
  const before = Object.keys(inCloud).filter((uid) => rows.has(uid));
  return [...rows.keys()].filter((uid) => uid in inCloud).join() !== before.join();
}

const getChecksum = (row: string | undefined) => (row === undefined ? undefined : getCRC(row));

type Entry = readonly [uid: string, row: string | undefined];

const isSame = (entries: readonly Entry[], others: readonly Entry[]) =>
  entries.length === others.length &&
  entries.every(([uid, row], place) => uid === others[place]![0] && row === others[place]![1]);

export function getChecksums({ rows }: Pick<SavedList, "rows">): RowChecksums {
  return Object.fromEntries([...rows].flatMap(([uid, row]) => (row === undefined ? [] : [[uid, getCRC(row)]])));
}
