import { keyboard } from "../kit/keyboard";
import { FOCUS, MIDDLE, WIDTH, solid, type Drawing } from "../kit/light";
import { staff, staffY } from "../kit/lines";
import { note, noteAt, sign, type Glyph } from "../kit/notes";
import { openScore } from "../kit/openScore";
import type { Ink } from "../kit/palette";
import { place } from "../kit/shapes";

/** Every line and space of the staff leads to its key. */
export const reading = (ink: Ink) =>
  staff(ink, 0, 742) +
  place(90, MIDDLE, sign("clefG", ink.face)) +
  noteAt(ink, 500, 2) +
  noteAt(ink, 582, 5) +
  noteAt(ink, 664, 3, ink.spark) +
  keyboard(ink, 742, 3);

/** The staff with something that reaches beyond it: smaller than usual, because a header shows little more than its lines. */
const tall =
  (draw: Drawing, scale: number, rise = 0): Drawing =>
  (ink) =>
    place(FOCUS, MIDDLE - rise, place(-FOCUS, -MIDDLE, staff(ink, -WIDTH, 2 * WIDTH) + draw(ink)), { scale });

/** The notes have the names of a violin's strings, and the A is the one to tune by. */
export const score = tall(
  (ink) =>
    place(FOCUS, MIDDLE, openScore(ink)) +
    noteAt(ink, 594, 2, ink.gap) +
    noteAt(ink, 664, 6, ink.gap) +
    noteAt(ink, 776, 3, ink.spark) +
    noteAt(ink, 852, 7, ink.gap),
  0.8,
);

/** The card of a level shows a band of 200, which has to hold a whole treble clef. */
const clefScale = 0.68;

/** A clef, and the note on the line that it names: where on the staff the clef has its middle, and where the note stands. */
const naming = (clef: Glyph, middle: number, named: number, rise?: number) =>
  tall(
    (ink) => {
      const at = (x: number, position: number, draw: Drawing) => place(x, staffY(position), solid(ink, draw));
      return (
        at(FOCUS - 70, middle, (ink) => sign(clef, ink.face)) +
        at(FOCUS + 90, named, (ink) => note(ink.spark, { down: named >= 4 }))
      );
    },
    clefScale,
    rise,
  );

export const treble = naming("clefG", 4, 2);
export const alto = naming("clefC", 4, 4);
/** Raised, because half of this clef hangs below the staff. */
export const soprano = naming("clefC", 0, 0, 24);
