import { expect, test } from "vitest";
import { getPitch } from "../getPitch";
import { soundRate } from "../soundRate";
import { removeRumble } from "./removeRumble";

const a3 = 57;

const makeTone = (hertz: number) =>
  Float32Array.from({ length: 2 * soundRate }, (_, i) => Math.sin((2 * Math.PI * hertz * i) / soundRate));

/** The largest difference between two sounds, from one second to another. */
function compare(one: Float32Array, other: Float32Array, from: number, to: number): number {
  let largest = 0;
  for (let i = from * soundRate; i < to * soundRate; i++) largest = Math.max(largest, Math.abs(one[i]! - other[i]!));
  return largest;
}

test("the hum of a room is taken out, and the note stays as it is", () => {
  const note = makeTone(getPitch(a3));
  const hum = makeTone(50);
  expect(compare(removeRumble(note, a3), note, 0, 1.9)).toBeLessThan(0.15);
  const recording = note.map((sample, i) => sample + hum[i]!);
  // The stroke keeps what lies below the pitch.
  expect(compare(removeRumble(recording, a3), note, 0.4, 1.9)).toBeLessThan(0.15);
});
