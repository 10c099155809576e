import type { AppId } from "../../core/AppId";
import { laterThan } from "../../core/utils/laterThan";
import { CustomProgram } from "../../drills/custom/CustomProgram";
import { CustomProgramChapter } from "../../drills/custom/CustomProgramChapter";
import type { CustomProgramDrill } from "../../drills/custom/CustomProgramDrill";
import { checkDrillForConsistency } from "./drillConsistency";
import { copyProgram, getFrameVersion, getUntracedVersion, listItems } from "./makeVersion";
import { gatherIntoChapter } from "./saveProgramForm";

// The creator may change a program on two devices before they hear of each other. What was added on either stays, and
// what was deleted does not come back. Where both have changed the same drill, the later change counts, and so it does
// for the frame: the texts, the rules, the names of chapters and the order.

interface JoinedVersions {
  /** Has a version of its own when the server has yet to hear of something in it. */
  readonly program: CustomProgram;
  /** Whether a change that was made here, and never sent, has given way to a later one. */
  readonly hasLoss: boolean;
}

type Drills = ReadonlyMap<string, CustomProgramDrill>;
/** The versions in which chapters and drills were deleted, by their uid. */
type Deletions = ReadonlyMap<string, number>;

/** Joins this device's version of a program with that of the server. Both stay as they are. */
export function joinVersions(app: AppId, own: CustomProgram, server: CustomProgram): JoinedVersions {
  const isOwnFrame = getFrameVersion(own) > getFrameVersion(server);
  const [frame, other] = isOwnFrame ? [own, server] : [server, own];
  const deletions = findDeletions(own, server);
  const drills = findDrills(
    [frame, other].map((version) => copyProgram(app, version)),
    deletions,
  );

  const program = copyProgram(app, frame);
  for (const list of [program, ...program.chapters]) {
    list.drills = list.drills.flatMap(({ uid }) => drills.get(uid) ?? []);
  }
  program.chapters = program.chapters.filter((chapter) => chapter.drills.length > 0 || !deletions.has(chapter.uid));
  addMissing(program, other, drills, deletions);
  if (program.withChapters && program.drills.length > 0) gatherIntoChapter(app, program);
  if (frame.scoring !== other.scoring || frame.areStarsEnabled() !== other.areStarsEnabled()) {
    const others = program.getAllDrills().filter((drill) => !hasVersion(frame, drill));
    for (const drill of others) checkDrillForConsistency(app, program, drill);
  }

  const { version, syncedVersion, shareUID, scoresSyncId, scoresResetId } = server;
  const uids = listItems(program).map(({ uid }) => uid);
  const changes = {
    version,
    untraced: Math.max(...[own, server].map(getUntracedVersion)),
    frame: getFrameVersion(frame),
    deleted: Array.from(deletions, ([uid, deletedIn]) => ({ uid, version: deletedIn })).filter(
      ({ uid }) => !uids.includes(uid),
    ),
  };
  Object.assign(program, { version, syncedVersion, shareUID, scoresSyncId, scoresResetId, changes });
  // Whatever differs is news to the server.
  if (JSON.stringify(program) !== JSON.stringify(server)) {
    program.version = laterThan(Math.max(own.version, version));
    program.changes = { ...changes, version: program.version };
  }
  return { program, hasLoss: hasLoss(own, program) };
}

/** The last one first. */
function findDeletions(own: CustomProgram, server: CustomProgram): Deletions {
  const deleted = [server, own].flatMap(({ changes }) => changes?.deleted ?? []);
  const untraced = getUntracedVersion(server);
  if (untraced > own.syncedVersion) {
    // An older suite does not note what it deletes: everything that the server had before and lacks now.
    const left = listItems(server).map(({ uid }) => uid);
    const wasThere = (item: { version?: number }) => (item.version ?? 0) <= own.syncedVersion;
    const gone = listItems(own).filter((item) => wasThere(item) && !left.includes(item.uid));
    deleted.push(...gone.map(({ uid }) => ({ uid, version: untraced })));
  }
  const deletions = new Map<string, number>();
  for (const { uid, version } of deleted.toSorted((a, b) => b.version - a.version)) {
    if (!deletions.has(uid)) deletions.set(uid, version);
  }
  return deletions;
}

/**
 * The latest state of every drill that has not been deleted since. Of equal versions the first counts: the other may have
 * been rewritten for rules that have given way.
 */
function findDrills(versions: readonly CustomProgram[], deletions: Deletions): Drills {
  const drills = new Map<string, CustomProgramDrill>();
  for (const drill of versions.flatMap((version) => version.getAllDrills())) {
    const latest = Math.max(deletions.get(drill.uid) ?? -1, drills.get(drill.uid)?.version ?? -1);
    if (drill.version > latest) drills.set(drill.uid, drill);
  }
  return drills;
}

/** Gives the program the chapters and drills that only `other` lists, each behind the one that it follows there. */
function addMissing(program: CustomProgram, other: CustomProgram, drills: Drills, deletions: Deletions): void {
  const placed = new Set(program.getAllDrills().map(({ uid }) => uid));
  const isMissing = ({ uid }: CustomProgramDrill) => drills.has(uid) && !placed.has(uid);

  for (const [number, list] of (other.withChapters ? other.chapters : [other]).entries()) {
    let home = program.getDrillList(program.withChapters ? list.uid : undefined);
    const isWanted = list.drills.some(isMissing) || !deletions.has(list.uid);
    if (!home && other.withChapters && isWanted && program.chapters.length < CustomProgram.MAX_NUMBER_OF_CHAPTERS) {
      const chapter = new CustomProgramChapter(list.uid, list.name);
      insertBehind(program.chapters, chapter, other.chapters[number - 1]);
      home = chapter;
    }
    home ??= program.chapters.at(-1) ?? program;
    for (const [index, drill] of list.drills.entries()) {
      if (isMissing(drill)) insertBehind(home.drills, drills.get(drill.uid)!, list.drills[index - 1]);
    }
  }
}

/** At the start when `previous` is undefined, and at the end when the list does not have it. */
function insertBehind<Item extends { uid: string }>(list: Item[], item: Item, previous: Item | undefined): void {
  const index = list.findIndex(({ uid }) => uid === previous?.uid);
  list.splice(previous && index < 0 ? list.length : index + 1, 0, item);
}

const hasVersion = (program: CustomProgram, { uid, version }: CustomProgramDrill) =>
  program.getAllDrills().some((drill) => drill.uid === uid && drill.version === version);

function hasLoss(own: CustomProgram, joined: CustomProgram): boolean {
  const isUnsent = ({ version }: { version: number }) => version > own.syncedVersion;
  const frame = getFrameVersion(own);
  if (isUnsent({ version: frame }) && getFrameVersion(joined) > frame) return true;
  if (own.getAllDrills().some((drill) => isUnsent(drill) && !hasVersion(joined, drill))) return true;
  const uids = listItems(joined).map(({ uid }) => uid);
  return own.changes?.deleted.some((item) => isUnsent(item) && uids.includes(item.uid)) ?? false;
}
