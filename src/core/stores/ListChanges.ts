/**
 * What the user has changed in a list of saved things, and when. The times are those of the list's `lastSave`: each is
 * later than all that its device had heard of, whatever the clocks say.
 */
export interface ListChanges {
  /** Earlier changes may be missing: earlier versions of the suite note none. */
  since: number;
  /** When things last changed places; 0: never. */
  order: number;
  /** For each thing, by its uid, the parts that were changed after it had been made. */
  parts: Record<string, PartTimes>;
  /**
   * Tombstones: what was deleted, as `parts` had it then. A change that whoever deleted it did not know is worth more.
   */
  deleted: Record<string, PartTimes>;
}

type PartTimes = Record<string, number>;

/** Which parts of which thing a change is about. */
export interface ChangedParts {
  readonly uid: string;
  readonly parts: readonly string[];
}

export function createListChanges(since: number): ListChanges {
  return { since, order: 0, parts: {}, deleted: {} };
}

/** Notes a change in the record that is being built. */
export function noteChangedParts({ parts }: ListChanges, changed: ChangedParts, time: number): void {
  for (const part of changed.parts) (parts[changed.uid] ??= {})[part] = time;
}

/** Notes how a list has become another one. */
export function noteNewList(changes: ListChanges, before: readonly string[], after: readonly string[], time: number) {
  const { parts, deleted } = changes;
  for (const uid of before.filter((uid) => !after.includes(uid))) {
    deleted[uid] = parts[uid] ?? {};
    delete parts[uid];
  }
  for (const uid of after.filter((uid) => uid in deleted)) {
    // Other devices may have followed the deletion.
    parts[uid] = { ...deleted[uid], ...parts[uid], return: time };
    delete deleted[uid];
  }
  const stayed = before.filter((uid) => after.includes(uid));
  if (stayed.join() !== after.filter((uid) => before.includes(uid)).join()) changes.order = time;
}
