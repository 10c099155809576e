import { solid } from "./light";
import { SPACE } from "./lines";
import { sign } from "./notes";
import type { Ink } from "./palette";
import { bar, place } from "./shapes";

const HEAD = 1.45;
const SIXTEENTH = 84;
const STEM = { x: 0.6 * SPACE * HEAD - 6, width: 7, height: 118 };
const BEAM = 19;

/**
 * One beat under its beams, each note as far from the next as it sounds longer; the first note sounds.
 * The starts are counted in sixteenths, and the origin is the middle of the heads.
 */
export function beat(ink: Ink, starts: readonly number[]): string {
  const middle = Math.max(...starts) / 2;
  const notes = starts.map((start, n) => ({
    x: (start - middle) * SIXTEENTH,
    isSixteenth: (starts[n + 1] ?? 4) - start === 1,
    sounds: n === 0,
  }));
  return solid(ink, (ink) => {
    const heads = notes.map(({ x, sounds }) => {
      const colour = sounds ? ink.spark : ink.face;
      return (
        place(x, 0, sign("black", colour), { scale: HEAD }) +
        bar(x + STEM.x, -STEM.height, STEM.width, STEM.height - 8, colour)
      );
    });
    const beams = notes.slice(1).map((note, n) => {
      const before = notes[n]!;
      const beam = (y: number) =>
        bar(before.x + STEM.x, y - STEM.height, note.x - before.x + STEM.width, BEAM, ink.face);
      return beam(0) + (before.isSixteenth && note.isSixteenth ? beam(28) : "");
    });
    return heads.join("") + beams.join("");
  });
}
