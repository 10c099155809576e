import type { AppId } from "../../core/AppId";
import { laterThan } from "../../core/utils/laterThan";
import { CustomProgram } from "../../drills/custom/CustomProgram";
import { CustomProgramChapter } from "../../drills/custom/CustomProgramChapter";
import type { CustomProgramDrill } from "../../drills/custom/CustomProgramDrill";
import { copyTexts } from "../../drills/custom/drillTexts";
import type { DeletedItem } from "../../drills/custom/ProgramChanges";
import { checkDrillForConsistency } from "./drillConsistency";
import { hasLoss } from "./hasLoss";
import { copyProgram } from "./makeVersion";
import { getItemVersion, getPartVersions, getUntracedVersion, noteChanges, type PartVersions } from "./partVersions";
import { formParts, getFields, listItems, taskOf, textsOf } from "./programParts";
import { gatherIntoChapter } from "./saveProgramForm";

// The creator may change a program on two devices before they hear of each other. What was added on either stays, and
// what was deleted does not come back. Where both have changed the same part, the last write wins.

interface JoinedVersions {
  /** Has a version of its own when the server has yet to hear of something in it. */
  readonly program: CustomProgram;
  /** Whether a change that this device had has given way to one that was made without knowing of it. */
  readonly hasLoss: boolean;
}

/** One of the two versions. */
interface Side {
  readonly program: CustomProgram;
  readonly versions: PartVersions;
}

type Drills = ReadonlyMap<string, CustomProgramDrill>;
/** By the uid of the chapter or drill. */
type Deletions = ReadonlyMap<string, DeletedItem>;

/** Joins this device's version of a program with that of the server. Both stay as they are. */
export function joinVersions(app: AppId, own: CustomProgram, server: CustomProgram): JoinedVersions {
  const [here, there] = [own, server].map((version) => ({
    program: copyProgram(app, version),
    versions: getPartVersions(version),
  })) as [Side, Side];
  // Of one and the same change the server's copy counts: there is nothing to send then.
  const findLatest = (part: string) => (isLater(here, there, part) ? here : there);
  const getOther = (side: Side) => (side === here ? there : here);

  const deletions = findDeletions(here, there);
  const rules = findLatest("rules");
  const drills = joinDrills(app, rules, getOther(rules), deletions);
  const order = findLatest("order");
  const program = copyProgram(app, order.program);
  for (const list of [program, ...program.chapters]) {
    list.drills = list.drills.flatMap(({ uid }) => drills.get(uid) ?? []);
  }
  program.chapters = program.chapters.filter((chapter) => chapter.drills.length > 0 || !deletions.has(chapter.uid));
  addMissing(program, getOther(order).program, drills, deletions);
  if (program.withChapters && program.drills.length > 0) gatherIntoChapter(app, program);

  for (const part of formParts) Object.assign(program, getFields(findLatest(part).program, part));
  for (const chapter of program.chapters) {
    const latest = findLatest(textsOf(chapter)).program.getChapter(chapter.uid);
    if (latest) chapter.name = latest.name;
  }
  fitToRules(app, program, rules, getOther(rules));

  const { version, syncedVersion, shareUID, scoresSyncId, scoresResetId } = server;
  Object.assign(program, { version, syncedVersion, shareUID, scoresSyncId, scoresResetId });
  const parts = new Set([...here.versions.keys(), ...there.versions.keys()]);
  const uids = new Set(listItems(program).map(({ uid }) => uid));
  noteChanges(program, new Map(Array.from(parts, (part) => [part, findLatest(part).versions.get(part)!])), {
    untraced: Math.max(...[own, server].map(getUntracedVersion)),
    deleted: [...deletions.values()].filter(({ uid }) => !uids.has(uid)),
  });
  // Whatever differs is news to the server, but not what an older suite has left out there.
  const sent = copyProgram(app, server);
  const deleted = server.changes?.deleted ?? [];
  noteChanges(sent, there.versions, { untraced: getUntracedVersion(server), deleted });
  if (JSON.stringify(program) !== JSON.stringify(sent)) {
    program.version = laterThan(Math.max(own.version, version));
    program.changes = { ...program.changes!, version: program.version };
  }
  return { program, hasLoss: hasLoss(app, own, program) };
}

const getLatest = ({ versions }: Side, part: string) => versions.get(part)?.[0] ?? -1;
const isLater = (one: Side, other: Side, part: string) => getLatest(one, part) > getLatest(other, part);

/** The last one first. */
function findDeletions(here: Side, there: Side): Deletions {
  const [own, server] = [here.program, there.program];
  const deleted = [server, own].flatMap(({ changes }) => changes?.deleted ?? []);
  const untraced = getUntracedVersion(server);
  if (untraced > own.syncedVersion) {
    // An older suite does not note what it deletes: everything that the server had before and lacks now.
    const left = listItems(server).map(({ uid }) => uid);
    const wasThere = (item: { uid: string }) => getItemVersion(here.versions, item) <= own.syncedVersion;
    const gone = listItems(own).filter((item) => wasThere(item) && !left.includes(item.uid));
    deleted.push(...gone.map(({ uid }) => ({ uid, version: untraced, known: untraced })));
  }
  const deletions = new Map<string, DeletedItem>();
  for (const item of deleted.toSorted((a, b) => b.version - a.version)) {
    if (!deletions.has(item.uid)) deletions.set(item.uid, item);
  }
  const isUndone = (item: DeletedItem) =>
    [here, there].some(({ versions }) => versions.get(textsOf(item))?.includes(item.version));
  return new Map([...deletions].filter(([, item]) => !isUndone(item)));
}

/** Every drill that has not been deleted since its last change. */
function joinDrills(app: AppId, rules: Side, other: Side, deletions: Deletions): Drills {
  const drills = new Map<string, CustomProgramDrill>();
  for (const drill of [rules, other].flatMap(({ program }) => program.getAllDrills())) {
    const version = Math.max(...[rules, other].map(({ versions }) => getItemVersion(versions, drill)));
    const isLeft = version > (deletions.get(drill.uid)?.version ?? -1);
    if (isLeft && !drills.has(drill.uid)) drills.set(drill.uid, joinDrill(app, rules, other, drill.uid));
  }
  return drills;
}

/** Takes the texts and the task each from whoever has changed them last. */
function joinDrill(app: AppId, rules: Side, other: Side, uid: string): CustomProgramDrill {
  const find = ({ program }: Side) => program.getAllDrills().find((drill) => drill.uid === uid);
  const [one, two] = [find(rules), find(other)];
  if (!one || !two) return (one ?? two)!;
  // Of one and the same task that copy counts which was made for the rules that count.
  const [side, otherSide] = isLater(other, rules, taskOf(one)) ? [other, rules] : [rules, other];
  const drill = find(side)!;
  if (isLater(otherSide, side, textsOf(one))) {
    // What comes from a later suite can only be taken whole.
    if (!one.isReadable(app) || !two.isReadable(app)) return two.version > one.version ? two : one;
    const joined = drill.copyCustomDrill(app);
    copyTexts(find(otherSide)!.getCustomDrill(app), joined);
    drill.setCustomDrillString(joined.getString());
  }
  drill.version = Math.max(one.version, two.version);
  // Results that either change has made outdated do not come back.
  drill.scoringVersion = Math.max(one.scoringVersion, two.scoringVersion);
  drill.lateVersion = Math.max(one.lateVersion ?? 0, two.lateVersion ?? 0) || undefined;
  return drill;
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

/** Rewrites the drills whose tasks were made for the rules that have given way. */
function fitToRules(app: AppId, program: CustomProgram, rules: Side, other: Side): void {
  const [now, before] = [rules.program, other.program];
  if (now.scoring === before.scoring && now.areStarsEnabled() === before.areStarsEnabled()) return;
  for (const drill of program.getAllDrills()) {
    if (isLater(other, rules, taskOf(drill))) checkDrillForConsistency(app, program, drill);
  }
}
