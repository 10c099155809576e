import { createListChanges, type ListChanges } from "../../../core/stores/ListChanges";

/** From a slot. One that an earlier version of the suite has written has none: it may have changed anything. */
export function readListChanges(text: string, lastSave: number): ListChanges {
  try {
    const { since, order, deleted, parts } = Object(JSON.parse(text)) as Record<keyof ListChanges, unknown>;
    if (typeof since !== "number") return createListChanges(lastSave);
    const read = (things: unknown) =>
      Object.fromEntries(Object.entries(Object(things) as object).map(([uid, times]) => [uid, readTimes(times)]));
    return {
      since,
      order: typeof order === "number" ? order : 0,
      parts: read(parts),
      deleted: read(deleted),
    };
  } catch {
    return createListChanges(lastSave);
  }
}

function readTimes(record: unknown): Record<string, number> {
  const times = Object.entries(Object(record) as Record<string, unknown>);
  return Object.fromEntries(times.filter((entry): entry is [string, number] => typeof entry[1] === "number"));
}
