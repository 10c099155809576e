import { AppId } from "../../core/AppId";
import { getString } from "../../core/texts/getString";
import { capitalize } from "../../core/utils/texts";
import { Clef } from "../../music/pitch/Clef";
import { KeySignature } from "../../music/pitch/KeySignature";
import type { CustomDrill } from "../custom/CustomDrill";
import { getAvailableClefs, getAvailableKeySignatures } from "../custom/customReadingDrill";
import { getArcadeContent } from "./configs/arcadeDrills";
import { getClassicClefsAndKeys } from "./configs/classicDrills";

/** The subject of a reading drill: one clef, by its sign and line, the keys that it is read in, or several clefs. */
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

type ClefSubject = Exclude<ReadingSubject, ReadingSubject.Keys | ReadingSubject.MixedClefs>;

const { Keys, MixedClefs } = ReadingSubject;

/** The clefs that Yoskel asks for. */
const subjectsOfClefs: Readonly<Partial<Record<Clef, ClefSubject>>> = {
  [Clef.TrebleClef]: ReadingSubject.Treble,
  [Clef.BassClef]: ReadingSubject.Bass,
  [Clef.AltoClef]: ReadingSubject.Alto,
  [Clef.TenorClef]: ReadingSubject.Tenor,
  [Clef.SopranoClef]: ReadingSubject.Soprano,
  [Clef.MezzoSopranoClef]: ReadingSubject.MezzoSoprano,
  [Clef.BaritoneClef]: ReadingSubject.Baritone,
};

/** All drills of a chapter have the same one. */
export function getClassicSubject(level: number, chapter: number): ReadingSubject {
  return getSubject(getClassicClefsAndKeys({ level, chapter, drill: 1 }));
}

export function getArcadeSubject(drill: number): ReadingSubject {
  return getSubject(getArcadeContent(drill));
}

/** The subject of a custom drill, which names its icon. */
export function getDrillDrawableId(drill: CustomDrill): ReadingSubject {
  return getSubject({
    availableClefs: getAvailableClefs(drill),
    availableKeySignatures: getAvailableKeySignatures(drill),
  });
}

function getSubject({
  availableClefs,
  availableKeySignatures,
}: ReturnType<typeof getClassicClefsAndKeys>): ReadingSubject {
  const [clef, ...otherClefs] = availableClefs;
  if (otherClefs.length > 0) return MixedClefs;
  if (clef && availableKeySignatures.some((key) => key !== KeySignature.CMajor)) return Keys;
  // Custom drills also come from other users, and may have no clef or one that the app lacks.
  return (clef && subjectsOfClefs[clef]) ?? ReadingSubject.Treble;
}

/** "Treble clef", "Mixed clefs". */
export function getSubjectTitle(subject: ReadingSubject): string {
  if (subject === Keys) return getString("drill_type_key_signatures", "drill_types", AppId.YOSK);
  if (subject === MixedClefs) return getString("drill_type_mix", "drill_types", AppId.YOSK);
  return capitalize(getString(`clef_${subject}`, "clefs", AppId.YOSK));
}

/** "treble clef". Empty for a clef that the app does not know. */
export function getClefName(clef: Clef): string {
  const subject = subjectsOfClefs[clef];
  return subject ? getString(`clef_${subject}`, "clefs", AppId.YOSK) : "";
}
