import type { CustomProgram } from "../../src/drills/custom/CustomProgram";

/** A program as somebody has saved it. No two versions are the same. */
export interface Edit {
  readonly uid: string;
  readonly version: number;
  /** The version that the program had before. */
  readonly builtOn: number;
  /** The one that it was made on. */
  readonly computer: object;
  /** What was changed apart from other things. No part becomes the same twice. */
  readonly parts: readonly ChangedPart[];
  /** The uids of drills. */
  readonly added: readonly string[];
  /** The uids of chapters and drills. */
  readonly deleted: readonly string[];
}

interface ChangedPart {
  readonly part: string;
  readonly value: string;
  /** What the creator had in view. A sync may have replaced it by `before` since. */
  readonly seen?: string;
  readonly before?: string;
}

/** The parts of a program by a name for each. A change of one must not touch the others. */
export function listParts(program: CustomProgram): ReadonlyMap<string, string> {
  const read = (text: string, key: string) => new RegExp(`\\b${key}=([^|]*)`).exec(text)?.[1] ?? "";
  return new Map([
    ["name", program.name],
    ["image", program.image],
    ["required stars", String(program.requiredStars)],
    ...program.chapters.map(({ uid, name }): [string, string] => [`name of ${uid}`, name]),
    ...listDrills(program).flatMap(({ uid, customDrillString }): [string, string][] => [
      [`name of ${uid}`, read(customDrillString, "customName")],
      [`questions of ${uid}`, read(customDrillString, "questions")],
    ]),
  ]);
}

/** Compares a program before and after an edit. `seen` is what the creator had in view. */
export function describeEdit(before: CustomProgram, after: CustomProgram, seen = before): Omit<Edit, "computer"> {
  const [partsBefore, partsSeen] = [listParts(before), listParts(seen)];
  const listUids = (items: readonly { readonly uid: string }[]) => items.map(({ uid }) => uid);
  const [uidsBefore, uids] = [before, after].map((program) => listUids([...program.chapters, ...listDrills(program)]));
  return {
    uid: after.uid,
    version: after.version,
    builtOn: before.version,
    parts: [...listParts(after)]
      .filter(([part, value]) => partsBefore.has(part) && partsBefore.get(part) !== value)
      .map(([part, value]) => ({ part, value, seen: partsSeen.get(part), before: partsBefore.get(part) })),
    added: listUids(listDrills(after)).filter((uid) => !uidsBefore!.includes(uid)),
    deleted: uidsBefore!.filter((uid) => !uids!.includes(uid)),
  };
}

/** Those of a plain record, too. */
export const listDrills = ({ chapters, drills }: CustomProgram) => [
  ...drills,
  ...chapters.flatMap((chapter) => chapter.drills),
];
