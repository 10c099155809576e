import { MOST_DRILLS } from "../../../protocol/programs";
import { convertEscapedUnicode } from "../../core/utils/texts";

// A program is somebody else's input. Whatever stands in its JSON, what is read from it has the type that it should have.

export type Members = Readonly<Record<string, unknown>>;

/** Members that a later version of the suite may have stored. They are kept for it. */
export type UnknownMembers = readonly (readonly [key: string, value: unknown])[];

// Far beyond what the editors allow, and still quick to show.
const maxTextLength = 2048;

// JSON can be read to a greater depth than it can be written, and how deep that is differs from browser to browser.
const maxDepth = 100;

export function isRecord(value: unknown): value is Members {
  return typeof value === "object" && value !== null && !Array.isArray(value);
}

export function readText(stored: unknown): string {
  return typeof stored === "string" ? convertEscapedUnicode(stored).slice(0, maxTextLength) : "";
}

export function readInteger(stored: unknown, otherwise = 0): number {
  return Number.isSafeInteger(stored) ? (stored as number) : otherwise;
}

/** The entries of a list that are objects. */
export function readRecords(stored: unknown, maxLength = MOST_DRILLS): Members[] {
  return Array.isArray(stored) ? stored.filter(isRecord).slice(0, maxLength) : [];
}

/** The members that `record` has no field for. They are kept aside: laid over it, they could replace its methods. */
export function readUnknownMembers(stored: Members, record: object): UnknownMembers {
  return Object.entries(stored).filter(([key, value]) => !Object.hasOwn(record, key) && !isDeeperThan(maxDepth, value));
}

function isDeeperThan(depth: number, value: unknown): boolean {
  if (typeof value !== "object" || value === null) return false;
  return depth === 0 || Object.values(value).some((member) => isDeeperThan(depth - 1, member));
}

/** The fields of a record in the order of their declaration, then what it did not know. */
export function writeMembers(record: object, unknownMembers: UnknownMembers): object {
  return Object.fromEntries([...Object.entries(record), ...unknownMembers]);
}

/**
 * Uids stand in routes and requests and tell cards apart. An item whose uid cannot do that gets another: the same at
 * every reading, so that its result is found again.
 */
export function mendUids(items: readonly { uid: string }[]): void {
  const taken = new Set(items.map(({ uid }) => uid));
  const seen = new Set<string>();
  let spare = 0;
  for (const item of items) {
    // "new" is the route of the editor.
    if (!/^[0-9a-z]{1,16}$/.test(item.uid) || item.uid === "new" || seen.has(item.uid)) {
      do item.uid = `x${++spare}`;
      while (taken.has(item.uid));
    }
    seen.add(item.uid);
  }
}
