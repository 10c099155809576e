import type { AppId } from "../../core/AppId";
import type { CustomProgram } from "../../drills/custom/CustomProgram";
import type { CustomProgramDrill } from "../../drills/custom/CustomProgramDrill";
import { readTexts } from "../../drills/custom/drillTexts";
import type { ProgramForm } from "./programForm";

// The parts of a program. Where two computers have each changed another part, both changes stay: whoever drags a drill
// brings back no old name.

/** The parts that the program's form shows. The others are the order, and two of each drill and one of each chapter. */
export const formParts = ["texts", "looks", "rules"] as const;

const fieldParts: Readonly<Record<Exclude<keyof ProgramForm, "withChapters">, (typeof formParts)[number]>> = {
  name: "texts",
  altName: "texts",
  description: "texts",
  altDescription: "texts",
  color: "looks",
  image: "looks",
  customImage: "looks",
  scoring: "rules",
  leaderboards: "rules",
  stars: "rules",
  requiredStars: "rules",
  progressiveUnlocking: "rules",
  displayProgression: "rules",
};

export const getFields = (program: CustomProgram, part: (typeof formParts)[number]) =>
  Object.fromEntries(Object.entries(program).filter(([key]) => fieldParts[key as keyof typeof fieldParts] === part));

/** The part that the name of a chapter is, or the name and description of a drill. */
export const textsOf = ({ uid }: { uid: string }) => `texts ${uid}`;
/** The part that the rest of a drill is: all that results depend on. */
export const taskOf = ({ uid }: { uid: string }) => `task ${uid}`;

/** The chapters and drills. */
export const listItems = (program: CustomProgram): { uid: string }[] => [
  ...program.chapters,
  ...program.getAllDrills(),
];

/** What each part is, in a form that can be compared with the same part of `other`. */
export function describeParts(app: AppId, program: CustomProgram, other: CustomProgram): ReadonlyMap<string, string> {
  return new Map([
    ...formParts.map((part) => [part, JSON.stringify(getFields(program, part))] as const),
    ["order", describeOrder(program, other)],
    ...program.chapters.map((chapter) => [textsOf(chapter), chapter.name] as const),
    ...program
      .getAllDrills()
      .flatMap((drill) => [
        [textsOf(drill), describeTexts(app, drill)] as const,
        [taskOf(drill), String(drill.scoringVersion)] as const,
      ]),
  ]);
}

/** A chapter or drill that only one of two programs has changes the order of neither. */
function describeOrder(program: CustomProgram, other: CustomProgram): string {
  const uids = new Set(listItems(other).map(({ uid }) => uid));
  const isShared = ({ uid }: { uid: string }) => uids.has(uid);
  const lists = [program, ...program.chapters.filter(isShared)];
  const places = lists.map(({ uid, drills }) => [uid, drills.filter(isShared).map((drill) => drill.uid)]);
  return JSON.stringify([program.withChapters, places]);
}

/** One that describes no drill has no texts apart from the rest. */
function describeTexts(app: AppId, drill: CustomProgramDrill): string {
  try {
    return JSON.stringify(readTexts(drill.getCustomDrill(app)));
  } catch {
    return "";
  }
}
