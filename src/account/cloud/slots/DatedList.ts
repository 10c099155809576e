import { getCRC } from "../../../../protocol/checksum";
import type { RowChecksums } from "../../../core/stores/CloudSyncState";
import type { ListChanges } from "../../../core/stores/ListChanges";

/** A list of things that the user has saved, as one side has it. */
export interface SavedList {
  /** The stored texts by uid, in the user's order. One that is undefined is listed, but was lost. */
  readonly rows: ReadonlyMap<string, string | undefined>;
  /** In milliseconds since 1970. */
  readonly lastSave: number;
  readonly changes: ListChanges;
}

/** The list as both sides last had it. */
export interface KnownList {
  readonly rows: RowChecksums;
  readonly lastSave: number;
}

/** The times of what nobody has changed, and of all that a list says which is older than what both sides know. */
const [never, longAgo] = [-1, -2];

/** One side's list, which can tell what has been changed in it since both sides agreed, and when. */
export class DatedList {
  /** What was deleted, with the parts as they were then. Whatever else is missing was lost, or never known. */
  readonly deleted: ListChanges["deleted"];
  /** Every change is saved later than the one before. A list that has gone back comes from a server's backup. */
  readonly hasNews: boolean;
  private readonly changed: ReadonlySet<string>;
  /** An earlier version of the suite may have changed the list. It notes nothing. */
  private readonly mayLackNotes: boolean;

  constructor(
    private readonly list: SavedList,
    private readonly known: KnownList,
    wasReset = false,
  ) {
    const isNew = ([uid, row]: [string, string?]) => row !== undefined && known.rows[uid] !== getCRC(row);
    this.changed = new Set([...list.rows].filter(isNew).map(([uid]) => uid));
    this.hasNews = list.lastSave > known.lastSave;
    // Only an earlier version resets the time too. A backup without any drills has the same time, and no new reset.
    this.mayLackNotes = list.changes.since > known.lastSave || (wasReset && list.lastSave === 0);
    const missing = Object.keys(known.rows).filter((uid) => this.mayLackNotes && !list.rows.has(uid));
    this.deleted = { ...Object.fromEntries(missing.map((uid) => [uid, {}])), ...list.changes.deleted };
  }

  isChanged(uid: string): boolean {
    return this.changed.has(uid);
  }

  /**
   * Whether it was deleted here, and the other side has not changed it meanwhile. An earlier change does not count, nor do
   * new points, unless every version is to be kept.
   */
  hasDeleted(uid: string, other: DatedList, keepsAll: boolean): boolean {
    const deleted = this.deleted[uid];
    if (!deleted || this.list.rows.has(uid)) return false;
    if (!other.isChanged(uid)) return true;
    const isEarlier = (part: string) => other.getTimeOf(part, uid) <= (deleted[part] ?? never);
    return !keepsAll && !other.mayLackNotes && other.getNotedParts(uid).every(isEarlier);
  }

  getNotedParts(uid: string): string[] {
    return Object.keys(this.list.changes.parts[uid] ?? {});
  }

  getTimeOf(part: string, uid: string): number {
    return this.list.changes.parts[uid]?.[part] ?? (this.isChanged(uid) ? this.getTimeWithoutNote() : never);
  }

  getTimeOfOrder(): number {
    return this.list.changes.order || (this.isReordered() ? this.getTimeWithoutNote() : never);
  }

  private getTimeWithoutNote(): number {
    return this.hasNews ? this.list.changes.since : longAgo;
  }

  /** Uids are too long for a record to sort them by itself. */
  private isReordered(): boolean {
    const { list, known } = this;
    const before = Object.keys(known.rows).filter((uid) => list.rows.has(uid));
    return [...list.rows.keys()].filter((uid) => uid in known.rows).join() !== before.join();
  }
}

export function getChecksums({ rows }: Pick<SavedList, "rows">): RowChecksums {
  return Object.fromEntries([...rows].flatMap(([uid, row]) => (row === undefined ? [] : [[uid, getCRC(row)]])));
}
