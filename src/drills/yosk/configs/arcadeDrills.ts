import { Clef } from "../../../music/pitch/Clef";
import type { KeySignature } from "../../../music/pitch/KeySignature";
import { buildContent, cMajorAlone, twelveKeySignatures } from "./builtInContent";
import { keyboardFromCToC } from "./classicKeyboards";
import type { Difficulty, ReadingContent } from "./NoteReadingDrillConfig";

const { TrebleClef, BassClef, AltoClef, TenorClef, SopranoClef, MezzoSopranoClef, BaritoneClef } = Clef;

interface ArcadeSubject {
  readonly clefs: readonly Clef[];
  readonly keySignatures: readonly KeySignature[];
}

const inCMajor = (...clefs: readonly Clef[]): ArcadeSubject => ({ clefs, keySignatures: cMajorAlone });
const course = (clef: Clef) => [inCMajor(clef), { clefs: [clef], keySignatures: twelveKeySignatures }];

const drills: readonly ArcadeSubject[] = [
  ...course(TrebleClef),
  ...course(BassClef),
  inCMajor(TrebleClef, BassClef),
  ...course(AltoClef),
  inCMajor(TrebleClef, AltoClef),
  ...course(TenorClef),
  inCMajor(BassClef, TenorClef),
  inCMajor(TrebleClef, BassClef, AltoClef, TenorClef),
  ...course(SopranoClef),
  ...course(MezzoSopranoClef),
  ...course(BaritoneClef),
  inCMajor(TrebleClef, BassClef, AltoClef, TenorClef, SopranoClef, MezzoSopranoClef, BaritoneClef),
];

/** From the middle line outwards, in the order in which they come into play. */
const positions = [4, 3, 5, 2, 6, 1, 7, 0, 8, -1, 9, -2, 10, -3, 11];

export function getArcadeContent(drill: number): ReadingContent {
  const { clefs, keySignatures } = drills[drill - 1]!;
  return buildContent({
    availableClefs: clefs,
    positions,
    availableKeySignatures: keySignatures,
    smartKeyboardConfiguration: keyboardFromCToC,
    getDifficulty,
  });
}

function getDifficulty(noteNumber: number): Difficulty {
  const stage = Math.floor(noteNumber / 20);
  const fewestInAClef = Math.max(1, 6 - stage);
  return {
    notesBeforeClefChange: [fewestInAClef, fewestInAClef + 2],
    notesBeforeKeySignatureChange: [4, 6],
    percentageOfForcedSeconds: [20, 15, 10][stage] ?? 0,
    numberOfNotes: 5 + 2 * Math.floor(noteNumber / 10),
    numberOfKeySignatures: 4 + 2 * stage,
  };
}

/** The slowest that the staff moves, in notes per second: 1.33 at the first note, 3.6 at the 200th, and on like that. */
export function getMinimumSpeed(noteNumber: number): number {
  return 1.33 + ((noteNumber - 1) * (3.6 - 1.33)) / 199;
}

/** How long the staff waits at a note, in ms: 4000 at the first, 600 at the 200th, and from the 236th on not at all. */
export function getTimeoutValue(noteNumber: number): number {
  return Math.max(0, 4000 + Math.trunc(((noteNumber - 1) * (600 - 4000)) / 199));
}
