import type { AppId } from "../../core/AppId";
import { CustomProgram } from "../../drills/custom/CustomProgram";
import { mostVersions, type DeletedItem } from "../../drills/custom/ProgramChanges";
import { getItemVersion, getPartVersions, getUntracedVersion, noteChanges, type PartVersions } from "./partVersions";
import { describeParts, listItems, taskOf, textsOf } from "./programParts";

/**
 * Runs a change of the creator. The program gets a new version, and the parts that were changed are marked with it, so
 * that `joinVersions` can tell what has been changed since any other version. `seen` is the program as the creator had it
 * in view: if a sync has replaced it since, they have not changed the other version in the knowledge of it.
 */
export function makeVersion(
  app: AppId,
  program: CustomProgram,
  change: (program: CustomProgram) => void,
  seen = program,
): void {
  const before = copyProgram(app, program);
  const itemsBefore = listItems(program);
  const [versionsBefore, versionsSeen] = [getPartVersions(before), getPartVersions(seen)];
  change(program);
  program.setVersion();

  const { version } = program;
  const [wasPart, isPart] = [describeParts(app, before, program), describeParts(app, program, before)];
  const isChanged = (part: string) => wasPart.get(part) !== isPart.get(part);
  stampDrills(program, before, isChanged);
  const versions = new Map(getPartVersions(program));
  // They rewrite all drills. Whoever has changed one of them meanwhile has changed something else.
  const hasNewRules = before.scoring !== program.scoring || before.areStarsEnabled() !== program.areStarsEnabled();
  const tasks = new Set(program.getAllDrills().map(taskOf));
  for (const [part, known] of versionsBefore) {
    const isKept = !isChanged(part) || (hasNewRules && tasks.has(part));
    versions.set(part, isKept ? known : [version, ...(versionsSeen.get(part) ?? [])].slice(0, mostVersions));
  }

  const uids = new Set(listItems(program).map(({ uid }) => uid));
  const isGone = ({ uid }: { uid: string }) => !uids.has(uid);
  const deleted = itemsBefore.filter(isGone).map((item) => {
    versionsAtDeletion.set(item, versionsBefore);
    return { uid: item.uid, version, known: getItemVersion(versionsBefore, item) };
  });
  const deletedBefore = before.changes?.deleted ?? [];
  for (const item of deletedBefore) recallVersions(program, item, versions);
  noteChanges(program, versions, {
    untraced: getUntracedVersion(before),
    deleted: [...deleted, ...deletedBefore.filter(isGone)],
  });
}

function stampDrills(program: CustomProgram, before: CustomProgram, isChanged: (part: string) => boolean): void {
  const drillsBefore = new Map(before.getAllDrills().map((drill) => [drill.uid, drill]));
  for (const drill of program.getAllDrills()) {
    const old = drillsBefore.get(drill.uid);
    // The time would not do: this device's clock may be behind that of another one.
    if (old && old.scoringVersion !== drill.scoringVersion) drill.scoringVersion = program.version;
    if (old?.version !== drill.version || isChanged(textsOf(drill))) drill.version = program.version;
  }
}

/** By the record of a chapter or drill that was deleted here, the versions of its program's parts. */
const versionsAtDeletion = new WeakMap<object, PartVersions>();

/** An undo puts the record back. It is as it was, and whoever has heard of its deletion has not lost anything by that. */
function recallVersions(program: CustomProgram, deletion: DeletedItem, versions: Map<string, readonly number[]>): void {
  const item = listItems(program).find(({ uid }) => uid === deletion.uid);
  const known = item && versionsAtDeletion.get(item);
  if (!known) return;
  for (const part of [textsOf(item), taskOf(item)]) {
    if (known.has(part)) versions.set(part, [...known.get(part)!, deletion.version]);
  }
}

export const copyProgram = (app: AppId, program: CustomProgram) => CustomProgram.fromJSON(JSON.stringify(program), app);
