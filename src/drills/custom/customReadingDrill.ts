import { addWithWeight } from "../../core/utils/chance";
import { clamp } from "../../core/utils/numbers";
import { Clef } from "../../music/pitch/Clef";
import { ClefPositions } from "../../music/pitch/ClefPositions";
import { IntervalNumber } from "../../music/pitch/IntervalNumber";
import { KeySignature } from "../../music/pitch/KeySignature";
import type { Note } from "../../music/pitch/Note";
import { NoteName } from "../../music/pitch/NoteName";
import { randomFirstClef, randomFirstKeySignature } from "./randomFirst";
import type { SmartKeyboardConfiguration } from "./SmartKeyboardConfiguration";
import type { CustomDrill } from "./CustomDrill";

// What the properties of a custom drill of Yoskel say.

/** In a drill of several clefs or keys: how many notes at least, and at most, are asked before the next change. */
export const notesBeforeChanges = {
  minimumNumberOfNotesBeforeAClefChange: { min: 1, max: 32, usual: 4 },
  maximumNumberOfNotesBeforeAClefChange: { min: 1, max: 32, usual: 6 },
  minimumNumberOfNotesBeforeAKeySignatureChange: { min: 2, max: 32, usual: 4 },
  maximumNumberOfNotesBeforeAKeySignatureChange: { min: 2, max: 32, usual: 6 },
};

export function getAvailableClefs(drill: CustomDrill): readonly Clef[] {
  return drill.getPropertyArray("clefs") ?? [];
}

export function getFirstClef(drill: CustomDrill): Clef | typeof randomFirstClef {
  return drill.getProperty("firstClef", randomFirstClef);
}

/** Otherwise the clef comes in with the notes. */
export function startsWithAFixedClef(drill: CustomDrill): boolean {
  return drill.getProperty("startsWithAFixedClef", 0) > 0;
}

export function getAvailableKeySignatures(drill: CustomDrill): readonly KeySignature[] {
  return drill.getPropertyArray("keySignatures") ?? [KeySignature.CMajor];
}

export function getFirstKeySignature(drill: CustomDrill): KeySignature | typeof randomFirstKeySignature {
  return drill.getProperty("firstKeySignature", randomFirstKeySignature);
}

/** Otherwise the key signature comes in with the notes. */
export function startsWithAFixedKeySignature(drill: CustomDrill): boolean {
  return drill.getProperty("startsWithAFixedKeySignature", 0) > 0;
}

export function getNotesBeforeAChange(drill: CustomDrill, property: keyof typeof notesBeforeChanges): number {
  const { min, max, usual } = notesBeforeChanges[property];
  return clamp(drill.getProperty(property, usual), min, max);
}

/** How often, in percent, a note lies next to the one before. */
export function getPercentageOfForcedSeconds(drill: CustomDrill): number {
  return drill.getProperty("percentageOfForcedSeconds", 0);
}

/** The widest step from one note to the next; a unison sets no limit. */
export function getMaxIntervalNumber(drill: CustomDrill): IntervalNumber {
  const { Unison, Third, Octave } = IntervalNumber;
  const widest = drill.getProperty("maxIntervalNumber", Unison);
  return widest > Unison ? clamp(widest, Third, Octave) : Unison;
}

/** The lines and spaces that are asked for in a clef. 0 is the bottom line. */
export function getPositions(drill: CustomDrill, clef: Clef): readonly number[] {
  return drill.getPropertyArray(`notePositions_${clef}`) ?? [];
}

/** A drill of one clef with so many notes can be made to ask one of them more often. */
export const canHaveFocus = (numberOfNotes: number): boolean => numberOfNotes >= 3 && numberOfNotes <= 10;

/** The position that the user wants to train most; undefined when all come equally often. */
export function getFocus(drill: CustomDrill): number | undefined {
  const clefs = getAvailableClefs(drill);
  const positions = clefs.length === 1 ? getPositions(drill, clefs[0]!) : [];
  const focus = drill.getPropertyArray("focusOn")?.[0];
  return canHaveFocus(positions.length) ? positions.find((position) => position === focus) : undefined;
}

/** The notes of each clef, to be drawn by chance. The one in focus is there several times. */
export function getAvailableNotes(drill: CustomDrill): Map<Clef, Note[]> {
  const focus = getFocus(drill);
  const pools = new Map<Clef, Note[]>();
  for (const clef of getAvailableClefs(drill)) {
    const positions = getPositions(drill, clef);
    const pool: Note[] = [];
    for (const position of positions) {
      const weight = position === focus ? getFocusWeight(positions.length) : 1;
      addWithWeight(undefined, pool, ClefPositions.getNoteAt(clef, position), weight);
    }
    pools.set(clef, pool);
  }
  return pools;
}

/** Among more notes the one in focus has to come more often to be noticed. */
function getFocusWeight(numberOfNotes: number): number {
  if (numberOfNotes <= 4) return 2;
  return numberOfNotes <= 6 ? 3 : numberOfNotes - 2;
}

/** The lowest and the highest note in any clef; undefined when the drill has no notes. */
export function getMinimumAndMaximumNotes(drill: CustomDrill): readonly [lowest: Note, highest: Note] | undefined {
  const notes = [...getAvailableNotes(drill).values()].flat().sort((one, other) => getStep(one) - getStep(other));
  return notes.length > 0 ? [notes[0]!, notes.at(-1)!] : undefined;
}

/** Counts white keys. */
const getStep = (note: Note) => note.getOctave() * 7 + note.getNote();

/** Keys that show all notes of a drill without a jump of the octave, by their range and from a lowest note on. */
const keyboards = [
  { range: IntervalNumber.Octave, from: NoteName.C, lettersBelow: 0, keys: 8 },
  { range: IntervalNumber.Seventh, from: NoteName.C, lettersBelow: 0, keys: 7 },
  { range: IntervalNumber.Sixth, from: NoteName.E, lettersBelow: 1, keys: 6 },
  { range: IntervalNumber.Fifth, from: NoteName.F, lettersBelow: 1, keys: 7 },
  { range: IntervalNumber.Fourth, from: NoteName.G, lettersBelow: 2, keys: 8 },
  { range: IntervalNumber.Third, from: NoteName.A, lettersBelow: 2, keys: 7 },
  { range: IntervalNumber.Second, from: NoteName.B, lettersBelow: 3, keys: 8 },
];

/** From C to C where no other keys suit the drill better. */
export function getDrillSmartKeyboardConfiguration(drill: CustomDrill): SmartKeyboardConfiguration {
  let [start, keys] = [NoteName.C, 8];
  const notes = getMinimumAndMaximumNotes(drill);
  if (notes) {
    const [lowest, highest] = notes;
    const range = getStep(highest) - getStep(lowest);
    const keyboard = keyboards.find((candidate) => candidate.range === range && lowest.getNote() >= candidate.from);
    if (keyboard) [start, keys] = [lowest.getNote() - keyboard.lettersBelow, keyboard.keys];
  }
  return { sevenKeyStartingNote: start, idealNumberOfKeys: keys, idealStartingNote: start };
}
