import { isRecord, readInteger, readRecords, readText } from "./readProgramValues";

/**
 * What the creator has changed when, told by versions of the program. By this their devices join what each of them has
 * changed on its own.
 */
export interface ProgramChanges {
  /** The version that this belongs to. An older suite gives the program another one and leaves this as it was. */
  readonly version: number;
  /** The last version that an older suite made. It did not note all that it changed. */
  readonly untraced: number;
  /**
   * The last change of anything but a drill: of texts, looks, rules or order. Older suites know only this one number for
   * all of them, and read it under this name.
   */
  readonly frame: number;
  /** Missing in what an older suite has made. A part that is not listed has changed once, with its drill or `frame`. */
  readonly parts?: readonly ChangedPart[];
  /** The chapters and drills that were deleted (their tombstones), the last one first. */
  readonly deleted: readonly DeletedItem[];
}

interface ChangedPart {
  readonly part: string;
  /** Those that changed the part, each in the knowledge of those behind it. The last change comes first. */
  readonly versions: readonly number[];
}

export interface DeletedItem {
  readonly uid: string;
  readonly version: number;
  /** The last change of the item that whoever deleted it knew of. */
  readonly known: number;
}

/** How far back the changes of one part are known. */
export const mostVersions = 50;

/** Far more than anybody deletes in one program. Devices that forget deletions could undo each other's for ever. */
const maxDeletions = 10_000;

export function readProgramChanges(stored: unknown): ProgramChanges | undefined {
  if (!isRecord(stored)) return undefined;
  return {
    version: readInteger(stored.version),
    untraced: readInteger(stored.untraced),
    frame: readInteger(stored.frame),
    ...(Array.isArray(stored.parts) && { parts: readRecords(stored.parts, maxDeletions).map(readPart) }),
    deleted: readRecords(stored.deleted, maxDeletions).map(({ uid, version, known }) => ({
      uid: readText(uid),
      version: readInteger(version),
      known: readInteger(known, readInteger(version)),
    })),
  };
}

function readPart({ part, versions }: Readonly<Record<string, unknown>>): ChangedPart {
  const numbers = Array.isArray(versions) ? versions.slice(0, mostVersions).map((version) => readInteger(version)) : [];
  return { part: readText(part), versions: numbers.length > 0 ? numbers : [0] };
}
