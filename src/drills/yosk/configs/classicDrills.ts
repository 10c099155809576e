import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { Clef } from "../../../music/pitch/Clef";
import type { KeySignature } from "../../../music/pitch/KeySignature";
import type { ClassicPlace } from "../../classicNumbering";
import { buildContent, cMajorAlone, twelveKeySignatures } from "./builtInContent";
import { getClassicKeyboard } from "./classicKeyboards";
import {
  getFarPositions,
  getIntroductionPositions,
  getLedgerLinePositions,
  getStandardPositions,
} from "./classicNotes";
import type { Difficulty, NotesBeforeAChange, ReadingContent } from "./NoteReadingDrillConfig";

const { TrebleClef, BassClef, AltoClef, TenorClef, SopranoClef, MezzoSopranoClef, BaritoneClef } = Clef;

/** Numbers of questions. */
const [short, usual, long] = [32, AppConfig[AppId.YOSK].defaultNumberOfQuestions, 64];

/** The settings in which one classic drill differs from the others. */
interface Lesson {
  readonly clefs: readonly Clef[];
  readonly positions: readonly number[];
  readonly numberOfQuestions: number;
  readonly keySignatures?: readonly KeySignature[];
  readonly notesBeforeClefChange?: NotesBeforeAChange;
}

type Chapter = (drill: number) => Lesson;

const longerIf = (isLonger: boolean) => (isLonger ? long : usual);

function introduction(clef: Clef): Chapter {
  return (drill) => ({
    clefs: [clef],
    positions: getIntroductionPositions(clef, drill),
    numberOfQuestions: drill === 1 ? short : longerIf(drill === 9),
  });
}

function ledgerLines(clef: Clef): Chapter {
  return (drill) => ({
    clefs: [clef],
    positions: getLedgerLinePositions(drill),
    numberOfQuestions: longerIf(drill === 9),
  });
}

/** Twelve drills with one key each, then four with six, eight, ten and all of them. */
function keySignatures(clef: Clef): Chapter {
  return (drill) => ({
    clefs: [clef],
    positions: getStandardPositions(true),
    numberOfQuestions: longerIf(drill > 12),
    keySignatures: drill > 12 ? twelveKeySignatures.slice(0, 2 * (drill - 10)) : [twelveKeySignatures[drill - 1]!],
  });
}

const farNotes: Chapter = (drill) => ({
  clefs: [TrebleClef],
  positions: getFarPositions(drill),
  numberOfQuestions: longerIf(drill === 5 || drill === 12),
});

/** Four drills for each group of clefs: without and with ledger lines, and the same with quicker changes. */
function mixedClefs(...groups: readonly (readonly Clef[])[]): Chapter {
  return (drill) => {
    const clefs = groups[Math.floor((drill - 1) / 4)]!;
    return {
      clefs,
      positions: getStandardPositions(drill % 2 === 0),
      numberOfQuestions: longerIf(clefs.length > 2),
      notesBeforeClefChange: (drill - 1) % 4 < 2 ? [4, 6] : [1, 3],
    };
  };
}

const course = (clef: Clef) => [introduction(clef), ledgerLines(clef), keySignatures(clef)];

const levels: readonly (readonly Chapter[])[] = [
  [...course(TrebleClef), farNotes, ...course(BassClef), mixedClefs([TrebleClef, BassClef])],
  [
    ...course(AltoClef),
    mixedClefs([AltoClef, TrebleClef]),
    ...course(TenorClef),
    mixedClefs([TenorClef, BassClef], [AltoClef, TenorClef, TrebleClef, BassClef]),
  ],
  [
    ...course(SopranoClef),
    ...course(MezzoSopranoClef),
    ...course(BaritoneClef),
    mixedClefs([SopranoClef, MezzoSopranoClef, BaritoneClef, TrebleClef, BassClef, AltoClef, TenorClef]),
  ],
];

const getLesson = ({ level, chapter, drill }: ClassicPlace) => levels[level - 1]![chapter - 1]!(drill);

export function getClassicNumberOfQuestions(place: ClassicPlace): number {
  return getLesson(place).numberOfQuestions;
}

/** The clefs and key signatures in which a drill is read. */
export function getClassicClefsAndKeys(
  place: ClassicPlace,
): Pick<ReadingContent, "availableClefs" | "availableKeySignatures"> {
  const { clefs, keySignatures = cMajorAlone } = getLesson(place);
  return { availableClefs: clefs, availableKeySignatures: keySignatures };
}

/** The first drill of a clef has only its two notes. Each later one asks most often for the note that it adds. */
export function findNewNotes(place: ClassicPlace): { clef: Clef; positions: number[] } {
  const { clefs, positions: pool } = getLesson(place);
  const weigh = (position: number) => pool.filter((other) => other === position).length;
  const heaviest = pool.reduce((found, position) => (weigh(position) > weigh(found) ? position : found));
  return { clef: clefs[0]!, positions: pool.length === 2 ? [...pool] : [heaviest] };
}

export function getClassicContent(place: ClassicPlace): ReadingContent {
  const { clefs, positions, keySignatures = cMajorAlone, notesBeforeClefChange = [0, 0] } = getLesson(place);
  const difficulty: Difficulty = {
    notesBeforeClefChange,
    notesBeforeKeySignatureChange: keySignatures.length > 1 ? [4, 6] : [0, 0],
    // Among many notes chance brings too few steps, of which real music is mostly made.
    percentageOfForcedSeconds: positions.length >= 9 ? 20 : 0,
  };
  return buildContent({
    availableClefs: clefs,
    positions,
    availableKeySignatures: keySignatures,
    smartKeyboardConfiguration: getClassicKeyboard(place),
    getDifficulty: () => difficulty,
  });
}
