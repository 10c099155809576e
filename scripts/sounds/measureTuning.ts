import { getPitch } from "./getPitch";
import { soundRate } from "./soundRate";

const partials = [1, 2, 3, 4, 5, 6];

/** A stroke pulls at the pitch, and of a harp it is so much louder than the note that it would decide. */
const judgedFromSeconds = 0.05;
const judgedToSeconds = 1;

/**
 * How many cents a note is sharp. A string's upper partials are sharper than its lower ones, and the players of a
 * section disagree. The ear goes by the first partials, so this is their average, each counted by its strength.
 */
export function measureTuning(sides: readonly Float32Array[], key: number): number {
  const held = sides.map((samples) => samples.subarray(judgedFromSeconds * soundRate, judgedToSeconds * soundRate));
  const frequency = getPitch(key);
  const period = Math.round(soundRate / frequency);
  const size = 8 * period; // enough to keep neighbouring partials apart
  let sum = 0;
  let strengths = 0;
  for (const partial of partials) {
    const turn = (2 * Math.PI * partial * frequency) / soundRate;
    const wave = (shape: (angle: number) => number) =>
      Float64Array.from({ length: size }, (_, i) => Math.sin((Math.PI * i) / size) ** 2 * shape(turn * i));
    const cosine = wave(Math.cos);
    const sine = wave(Math.sin);
    let along = 0;
    let across = 0;
    for (const samples of held) {
      let lastX = 0;
      let lastY = 0;
      for (let at = 0; at + size < samples.length; at += period) {
        let x = 0;
        let y = 0;
        for (let i = 0; i < size; i++) {
          x += samples[at + i]! * cosine[i]!;
          y -= samples[at + i]! * sine[i]!;
        }
        along += lastX * x + lastY * y;
        across += lastX * y - lastY * x;
        lastX = x;
        lastY = y;
      }
    }
    // In one period the partial has turned by this angle, and in tune it would have turned by `turn * period`.
    const turned = 2 * Math.PI * partial + Math.atan2(across, along);
    const strength = Math.sqrt(Math.hypot(along, across));
    sum += strength * 1200 * Math.log2(turned / (turn * period));
    strengths += strength;
  }
  return sum / strengths;
}
