import { isRecord, readInteger, readRecords, readText } from "./readProgramValues";

/**
 * What the creator has changed when, told by versions of the program. By this their devices join what each of them has
 * changed on its own.
 */
export interface ProgramChanges {
  /** The version that this belongs to. An older suite gives the program another one and leaves this as it was. */
  readonly version: number;
  /** The last version that an older suite made. What was deleted until then is not among `deleted`. */
  readonly untraced: number;
  /** The last change of the frame: of texts, rules, names of chapters, or the order of chapters and drills. */
  readonly frame: number;
  /** The chapters and drills that were deleted, the last one first. */
  readonly deleted: readonly DeletedItem[];
}

interface DeletedItem {
  readonly uid: string;
  readonly version: number;
}

/** Far more than anybody deletes in one program. Devices that forget deletions could undo each other's for ever. */
const maxDeletions = 10_000;

export function readProgramChanges(stored: unknown): ProgramChanges | undefined {
  if (!isRecord(stored)) return undefined;
  const deleted = readRecords(stored.deleted, maxDeletions).map(({ uid, version }) => ({
    uid: readText(uid),
    version: readInteger(version),
  }));
  return {
    version: readInteger(stored.version),
    untraced: readInteger(stored.untraced),
    frame: readInteger(stored.frame),
    deleted,
  };
}
