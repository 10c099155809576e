import { getCRC } from "../../../../protocol/checksum";
import type { CloudSlotState } from "../../../core/stores/CloudSyncState";
import type { ListChanges } from "../../../core/stores/ListChanges";
import type { ResetComparison } from "./compareResets";
import { DatedList, getChecksums, type KnownList, type SavedList } from "./DatedList";

// Programs have rules of their own, in `joinVersions.ts`: there the later of a deletion and a change counts, and the
// user hears what has given way. Here a change saves a thing from whoever deleted it without knowing of that change.

/** One thing, which the two sides have in different versions. */
export interface TwoVersions {
  readonly ours: string;
  readonly theirs: string;
  /** Whether that part of it was changed here after it had been changed there. */
  readonly isOursLater: (part: string) => boolean;
  /** Whether each side has changed it without knowing of the other's change. */
  readonly areBothNew: boolean;
}

interface Sides {
  readonly own: SavedList;
  readonly cloud: SavedList;
  /** The list's slot, unless it has never been synced. */
  readonly slotState: CloudSlotState | undefined;
  readonly resetBy: ResetComparison["resetBy"];
  /** Returns nothing for two versions that must both be kept. */
  readonly join: (versions: TwoVersions) => string | undefined;
  /** Whether there are such. */
  readonly keepsAll: boolean;
}

/**
 * A three-way merge: takes each part of each thing, and the order, as it was changed last. A thing goes only when
 * somebody has deleted it as it is now: whatever else is missing on one side was lost there, or never known.
 */
export function mergeSavedLists(sides: Sides) {
  const { own, cloud, slotState, resetBy, join, keepsAll } = sides;
  const known = recallList(sides);
  const [here, there] = [new DatedList(own, known), new DatedList(cloud, known, resetBy === "cloud")];
  const joinRows = (uid: string, ours: string, theirs: string) =>
    join({
      ours,
      theirs,
      isOursLater: (part) => here.getTimeOf(part, uid) > there.getTimeOf(part, uid),
      areBothNew:
        there.hasNews &&
        here.isChanged(uid) &&
        there.isChanged(uid) &&
        // What was sent from here is no news, whether or not anybody heard that it arrived.
        slotState?.sentRows?.[uid] !== getCRC(theirs),
    });

  const rows = new Map<string, string>();
  const displaced = new Map<string, string>();
  const parts: ListChanges["parts"] = {};
  let hasLostForGood = false;
  const lead = here.getTimeOfOrder() - there.getTimeOfOrder() || own.lastSave - cloud.lastSave;
  const inOrder = lead > 0 ? [own, cloud] : [cloud, own];
  for (const uid of new Set(inOrder.flatMap((list) => [...list.rows.keys()]))) {
    if (here.hasDeleted(uid, there, keepsAll) || there.hasDeleted(uid, here, keepsAll)) continue;
    const [ours, theirs] = [own.rows.get(uid), cloud.rows.get(uid)];
    const areTwo = ours !== undefined && theirs !== undefined && ours !== theirs;
    const row = areTwo ? joinRows(uid, ours, theirs) : (ours ?? theirs);
    if (row !== undefined) {
      rows.set(uid, row);
      noteTimes(parts, uid, [here, there]);
    } else if (areTwo) {
      displaced.set(uid, ours);
      rows.set(uid, theirs);
      noteTimes(parts, uid, [there]);
    } else if (own.rows.has(uid)) {
      hasLostForGood = true;
    }
  }

  const isAsInCloud = displaced.size === 0 && JSON.stringify([...rows]) === JSON.stringify([...cloud.rows]);
  // Later than what it replaces: earlier versions of the suite take only such a list.
  const lastSave = isAsInCloud ? cloud.lastSave : Math.max(own.lastSave, cloud.lastSave + 1);
  const deleted = Object.entries({ ...there.deleted, ...here.deleted }).filter(([uid]) => !rows.has(uid));
  const changes: ListChanges = {
    since: Math.max(own.changes.since, cloud.changes.since),
    order: Math.max(own.changes.order, cloud.changes.order),
    parts,
    deleted: Object.fromEntries(deleted),
  };
  return { rows, displaced, lastSave, changes, isAsInCloud, hasLostForGood };
}

function recallList({ cloud, slotState, resetBy }: Sides): KnownList {
  // Whoever resets the drills before the first sync means all of them.
  return slotState?.listInCloud ?? { rows: resetBy === "device" ? getChecksums(cloud) : {}, lastSave: -1 };
}

/** For a thing that has come from these lists. */
function noteTimes(parts: ListChanges["parts"], uid: string, lists: readonly DatedList[]): void {
  const noted = lists.flatMap((list) => list.getNotedParts(uid));
  if (noted.length === 0) return;
  const getLatest = (part: string) => Math.max(...lists.map((list) => list.getTimeOf(part, uid)));
  parts[uid] = Object.fromEntries(noted.map((part) => [part, getLatest(part)]));
}
