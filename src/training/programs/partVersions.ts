import { arrayEquals } from "../../core/utils/lists";
import type { CustomProgram } from "../../drills/custom/CustomProgram";
import type { ProgramChanges } from "../../drills/custom/ProgramChanges";
import { formParts, taskOf, textsOf } from "./programParts";

/** By part, the versions of its program that changed it, as in `ProgramChanges`. No list is empty. */
export type PartVersions = ReadonlyMap<string, readonly number[]>;

/** All but the drills', which have versions of their own. */
const listCommonParts = ({ chapters }: CustomProgram) => [...formParts, "order", ...chapters.map(textsOf)];

/** Undefined for a version of an older suite, which notes none and may have changed anything. */
const getChanges = ({ changes, version }: CustomProgram) => (changes?.version === version ? changes : undefined);

/** The last version in which something may have been changed that `changes` does not tell. */
export function getUntracedVersion(program: CustomProgram): number {
  const changes = getChanges(program);
  return changes?.parts ? changes.untraced : program.version;
}

export function getPartVersions(program: CustomProgram): PartVersions {
  const changes = getChanges(program);
  const common = changes?.frame ?? program.version;
  const noted = new Map(changes?.parts?.map(({ part, versions }) => [part, versions]));
  const parts: [part: string, usual: number][] = [
    ...listCommonParts(program).map((part): [string, number] => [part, common]),
    ...program.getAllDrills().flatMap((drill): [string, number][] => [
      [textsOf(drill), drill.version],
      [taskOf(drill), drill.scoringVersion],
    ]),
  ];
  return new Map(parts.map(([part, usual]) => [part, noted.get(part) ?? [usual]]));
}

/** The last change of a chapter or drill itself. New rules for the program, or another place in it, are none. */
export const getItemVersion = (versions: PartVersions, item: { uid: string }) =>
  Math.max(...[textsOf(item), taskOf(item)].map((part) => versions.get(part)?.[0] ?? 0));

/** Gives a program the `changes` of its version. Of `versions` it takes those of the parts that it has. */
export function noteChanges(
  program: CustomProgram,
  versions: PartVersions,
  { untraced, deleted }: Pick<ProgramChanges, "untraced" | "deleted">,
): void {
  const { version } = program;
  const common = listCommonParts(program).map((part) => versions.get(part)?.[0] ?? version);
  const note = (parts: ProgramChanges["parts"]) =>
    (program.changes = { version, untraced, frame: Math.max(...common), parts, deleted });
  note([]);
  // Most parts have changed only once, and need no mention.
  const usual = getPartVersions(program);
  note(
    Array.from(usual.keys(), (part) => ({ part, versions: versions.get(part) ?? [version] })).filter(
      (changed) => !arrayEquals(changed.versions, usual.get(changed.part)),
    ),
  );
}
