import { AppId } from "../../core/AppId";
import { getString } from "../../core/getString";
import { capitalize } from "../../core/texts";

/** What a reading drill is about: one clef, by its sign and line, the keys that it is read in, or several clefs. */
export type ReadingSubject = "g2" | "f4" | "c1" | "c2" | "c3" | "c4" | "f3" | "key_signatures" | "mixed_clefs";

/** By level and chapter. */
const classicSubjects: readonly (readonly ReadingSubject[])[] = [
  ["g2", "g2", "key_signatures", "g2", "f4", "f4", "key_signatures", "mixed_clefs"],
  ["c3", "c3", "key_signatures", "mixed_clefs", "c4", "c4", "key_signatures", "mixed_clefs"],
  ["c1", "c1", "key_signatures", "c2", "c2", "key_signatures", "f3", "f3", "key_signatures", "mixed_clefs"],
];

const arcadeSubjects: readonly ReadingSubject[] = [
  ...(["g2", "key_signatures", "f4", "key_signatures", "mixed_clefs"] as const),
  ...(["c3", "key_signatures", "mixed_clefs", "c4", "key_signatures", "mixed_clefs", "mixed_clefs"] as const),
  ...(["c1", "key_signatures", "c2", "key_signatures", "f3", "key_signatures", "mixed_clefs"] as const),
];

export function getClassicSubject(level: number, chapter: number): ReadingSubject {
  return classicSubjects[level - 1]![chapter - 1]!;
}

export function getArcadeSubject(drill: number): ReadingSubject {
  return arcadeSubjects[drill - 1]!;
}

/** "Treble clef", "Mixed clefs". */
export function getSubjectTitle(subject: ReadingSubject): string {
  if (subject === "key_signatures") return getString("drill_type_key_signatures", "drill_types", AppId.YOSK);
  if (subject === "mixed_clefs") return getString("drill_type_mix", "drill_types", AppId.YOSK);
  return capitalize(getString(`clef_${subject}`, "clefs", AppId.YOSK));
}
