import { beat } from "../kit/beat";
import { drum, drumStick } from "../kit/drum";
import { SKIN, handDrum } from "../kit/handDrum";
import { FOCUS, MIDDLE, WIDTH, type Drawing } from "../kit/light";
import { LINE, curve } from "../kit/lines";
import { metronome } from "../kit/metronome";
import { note } from "../kit/notes";
import type { Ink } from "../kit/palette";
import { place, stroke } from "../kit/shapes";

/** Rhythm is written on one line; its notes arrive with the beat. */
const beats = (ink: Ink, y: number, places: number[]) =>
  stroke(`M0 ${y}H${WIDTH}`, ink.line, LINE) + places.map((x) => place(x, y, note(ink.face))).join("");

/** The last beats before the light. Those before them would lie behind the words of a header. */
const arriving = [290, 410];

export const pulse = (ink: Ink) =>
  beats(ink, MIDDLE + 88, [36, 154, 272, 390, 508]) + place(FOCUS + 6, MIDDLE + 86, metronome(ink), { scale: 0.84 });

export const drumming = (ink: Ink) =>
  beats(ink, MIDDLE + 36, arriving) +
  place(FOCUS - 20, MIDDLE - 26, drumStick(ink, 204)) +
  place(FOCUS + 26, MIDDLE - 26, drumStick(ink, -24)) +
  place(FOCUS, MIDDLE - 14, drum(ink), { scale: 0.89 });

/** Level 3 divides the beat in three. */
export const divided =
  (...starts: number[]): Drawing =>
  (ink) =>
    beats(ink, MIDDLE + 40, arriving) + place(FOCUS, MIDDLE + 40, beat(ink, starts));

/** One drum, and the line to play on: the stroke runs out along it. */
export function free(ink: Ink): string {
  const y = MIDDLE - 108;
  const strike = (x: number) => {
    const way = Math.abs(x - FOCUS) - SKIN;
    return y - 16 * Math.exp(-way / 70) * Math.sin(way / 13);
  };
  return (
    stroke(curve(0, FOCUS - SKIN, strike), ink.line, LINE) +
    stroke(curve(FOCUS + SKIN, WIDTH, strike), ink.line, LINE) +
    place(FOCUS, y, handDrum(ink))
  );
}

/** Three beats against two: the light shows one round, from one meeting to the next. */
export function polyrhythm(ink: Ink): string {
  const round = 400;
  const start = FOCUS + 5 - round / 2;
  const voice = (beats: number, down: boolean) => {
    const y = MIDDLE + (down ? 36 : -36);
    const notes = Array.from({ length: 4 * beats }, (_, n) =>
      place(start + (n / beats - 2) * round, y, note(n % beats ? ink.face : ink.spark, { down, stem: 2.6 })),
    );
    return stroke(`M0 ${y}H${WIDTH}`, ink.line, LINE) + notes.join("");
  };
  return voice(3, false) + voice(2, true);
}
