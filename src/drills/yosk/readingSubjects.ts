import { AppId } from "../../core/AppId";
import { getString } from "../../core/texts/getString";
import { capitalize } from "../../core/utils/texts";

/** What a reading drill is about: one clef, by its sign and line, the keys that it is read in, or several clefs. */
export enum ReadingSubject {
  Treble = "g2",
  Bass = "f4",
  Alto = "c3",
  Tenor = "c4",
  Soprano = "c1",
  MezzoSoprano = "c2",
  Baritone = "f3",
  Keys = "key_signatures",
  MixedClefs = "mixed_clefs",
}

const { Treble, Bass, Alto, Tenor, Soprano, MezzoSoprano, Baritone, Keys, MixedClefs } = ReadingSubject;

/** By level and chapter. */
const classicSubjects: readonly (readonly ReadingSubject[])[] = [
  [Treble, Treble, Keys, Treble, Bass, Bass, Keys, MixedClefs],
  [Alto, Alto, Keys, MixedClefs, Tenor, Tenor, Keys, MixedClefs],
  [Soprano, Soprano, Keys, MezzoSoprano, MezzoSoprano, Keys, Baritone, Baritone, Keys, MixedClefs],
];

const arcadeSubjects: readonly ReadingSubject[] = [
  ...[Treble, Keys, Bass, Keys, MixedClefs],
  ...[Alto, Keys, MixedClefs, Tenor, Keys, MixedClefs, MixedClefs],
  ...[Soprano, Keys, MezzoSoprano, Keys, Baritone, Keys, MixedClefs],
];

export function getClassicSubject(level: number, chapter: number): ReadingSubject {
  return classicSubjects[level - 1]![chapter - 1]!;
}

export function getArcadeSubject(drill: number): ReadingSubject {
  return arcadeSubjects[drill - 1]!;
}

/** "Treble clef", "Mixed clefs". */
export function getSubjectTitle(subject: ReadingSubject): string {
  if (subject === Keys) return getString("drill_type_key_signatures", "drill_types", AppId.YOSK);
  if (subject === MixedClefs) return getString("drill_type_mix", "drill_types", AppId.YOSK);
  return capitalize(getString(`clef_${subject}`, "clefs", AppId.YOSK));
}
