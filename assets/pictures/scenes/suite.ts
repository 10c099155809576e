import { grandPiano } from "../kit/grandPiano";
import { FOCUS, MIDDLE, PAGE, WIDTH, solid } from "../kit/light";
import { FIVE, LINE, SPACE, curve, ease, fiveLines, staff, staffY } from "../kit/lines";
import { noteAt, sign } from "../kit/notes";
import { organPipes } from "../kit/organPipes";
import type { Ink } from "../kit/palette";
import { pencil } from "../kit/pencil";
import { fill, place, round, stroke } from "../kit/shapes";
import { AXIS, BELL, MOUTHPIECE, trumpet } from "../kit/trumpet";

/** The staff as a road: the notes come at the player faster and faster. */
export function road(ink: Ink): string {
  const far = 230;
  const size = (x: number) => (x - far) / 560;
  // The road opens downwards, so that its upper edge passes under the buttons of a header.
  const horizon = MIDDLE - 22;
  const y = (line: number, x: number) => round(horizon + (line + 1.4) * SPACE * size(x));
  const lines = FIVE.map((n) =>
    fill(`M${far} ${horizon} L${WIDTH} ${y(n, WIDTH) - 5} V${y(n, WIDTH) + 5} Z`, ink.line),
  );
  const notes = [1, -1, 0, 1, -1].map((line, n) => {
    const x = far + 285 * 1.23 ** n;
    const head = solid(ink, (ink) => sign("black", line === 0 ? ink.spark : ink.face));
    return place(x, y(line, x), head, { scale: +(1.2 * size(x)).toFixed(2) });
  });
  return lines.join("") + notes.join("");
}

/** Breath goes in and music comes out. */
export function fanfare(ink: Ink): string {
  const size = 0.82;
  const x = FOCUS - 26;
  const y = MIDDLE + 18;
  const tube = y + AXIS * size;
  const mouthpiece = x + MOUTHPIECE * size;
  const bell = x + BELL * size;
  const breath = (n: number) =>
    curve(0, mouthpiece, (at) => tube + (MIDDLE + n * SPACE - tube) * (1 - ease(at, 60, mouthpiece)));
  // Close together as long as they are lit, or the upper ones would touch the buttons of a header.
  const atBell = 16;
  const music = (n: number) =>
    curve(bell, WIDTH, (at) => tube + n * atBell + (MIDDLE - tube + n * (SPACE - atBell)) * ease(at, bell, WIDTH));
  const lines = FIVE.map((n) => stroke(breath(n) + music(n), ink.line, LINE)).join("");
  return lines + place(x, y, trumpet(ink), { scale: size });
}

export const ranks = (ink: Ink) => staff(ink) + place(FOCUS, 588, organPipes(ink, [72, 108, 144, 180, 126, 90, 54], 3));

export const writing = (ink: Ink) =>
  staff(ink) +
  noteAt(ink, 500, 2) +
  noteAt(ink, 582, 3) +
  noteAt(ink, 664, 1, ink.spark) +
  place(688, staffY(1) + 2, pencil(ink, -32));

export const strings = (ink: Ink) => staff(ink, 0, FOCUS) + place(FOCUS, MIDDLE - 2, grandPiano(ink), { scale: 0.53 });

/** Five lines that breathe, for a whole page. */
export function calm(ink: Ink): string {
  const middle = (x: number) => PAGE / 2 + 60 - 260 * Math.sin((x - 300) / 520);
  const apart = (x: number) => 34 + 26 * Math.sin((x + 200) / 400);
  return fiveLines(ink, (n) => curve(0, PAGE, (x) => middle(x) + n * apart(x), 8), 0);
}
