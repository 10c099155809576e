import { Fraction } from "../../../music/rhythm/Fraction";
import type { MusicItem } from "../../../music/rhythm/MusicItem";
import { NoteValue } from "../../../music/rhythm/NoteValue";
import { NoteValueType } from "../../../music/rhythm/NoteValueType";
import { Tie } from "../../../music/rhythm/Tie";
import { Tuplet } from "../../../music/rhythm/Tuplet";
import type { PolyrhythmGrid } from "./PolyrhythmGrid";

/** By the number of units in a beat. Powers of two need none. */
const beatTuplets: Readonly<Record<number, Tuplet>> = {
  3: Tuplet.EIGHTH_3_2,
  5: Tuplet.SIXTEENTH_5_4,
  6: Tuplet.SIXTEENTH_6_4,
  7: Tuplet.SIXTEENTH_7_4,
  9: new Tuplet(NoteValue.THIRTY_SECOND, 9, 8, true),
  10: new Tuplet(NoteValue.THIRTY_SECOND, 10, 8, true),
  11: new Tuplet(NoteValue.THIRTY_SECOND, 11, 8, true),
};

/** For each first number, the second numbers with which the decomposition is too crowded to be read. */
const tooComplexPairs: Readonly<Record<number, readonly number[]>> = {
  6: [11],
  7: [8, 9, 10, 11],
  8: [7, 9, 10, 11],
  9: [5, 7, 8, 10, 11],
  10: [7, 8, 9, 11],
  11: [5, 6, 7, 8, 9, 10],
};

export function isTooComplex(firstNumber: number, secondNumber: number): boolean {
  return tooComplexPairs[firstNumber]?.includes(secondNumber) ?? false;
}

/** The first voice, written in the quarter beats of the second. A note that crosses a beat is tied over it. */
export function decompose({ beats, unitsPerBeat, unitsPerNote }: PolyrhythmGrid): MusicItem[] {
  const tuplet = beatTuplets[unitsPerBeat];
  const unitDenominator = tuplet?.noteValue.value ?? 4 * unitsPerBeat;
  const items: MusicItem[] = [];
  for (let beat = 0; beat < beats; beat++) {
    for (let used = 0; used < unitsPerBeat;) {
      const sounded = (beat * unitsPerBeat + used) % unitsPerNote;
      const units = Math.min(unitsPerNote - sounded, unitsPerBeat - used);
      if (sounded > 0) items.push(Tie.INSTANCE);
      if (units === unitsPerBeat) {
        items.push(NoteValue.QUARTER);
      } else {
        if (tuplet && used === 0) items.push(tuplet);
        items.push(...writeUnits(units, unitDenominator, used));
      }
      used += units;
    }
  }
  return items;
}

/** As one note value, or as tied ones. `start` is the unit of its beat on which the note begins. */
function writeUnits(units: number, unitDenominator: number, start: number): MusicItem[] {
  const find = (count: number) => NoteValue.find(new Fraction(count, unitDenominator), NoteValueType.Note);
  const whole = find(units);
  if (whole) return [whole];
  // A note that begins between two pairs of units first completes its pair.
  let part = start % 2 === 1 ? 1 : units - 1;
  while (!find(part)) part--;
  return [find(part)!, Tie.INSTANCE, ...writeUnits(units - part, unitDenominator, start + part)];
}
