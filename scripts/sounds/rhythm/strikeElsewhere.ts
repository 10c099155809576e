import { resample } from "../../../host/sounds/resample";
import { soundRate } from "../soundRate";

/** The regions of a drum's sound that a stroke stirs a little more or less, depending on where it lands. */
const regionsHertz = [250, 600, 1400, 3200, 7000];

/**
 * The differences between the takes: a machine would strike the same place each time. High and low stay in balance on
 * every drum, or a take would sound struck harder, and a pupil of rhythm would hear an accent.
 */
const takes = [
  { cents: 0, decibels: [0, 0, 0, 0, 0] },
  { cents: 3, decibels: [-2, 1, -2, 1, -2] },
  { cents: -3, decibels: [2, 0, 2, -1, 2] },
  { cents: 1.5, decibels: [2, 2, -2, 2, 1] },
];

/** Turns the recording of a stroke into another take of the same drum. */
export function strikeElsewhere(samples: Float32Array, take: number): Float32Array {
  const { cents, decibels } = takes[take]!;
  let struck = samples;
  for (const [region, hertz] of regionsHertz.entries()) struck = stress(struck, hertz, decibels[region]!);
  return cents === 0 ? struck : resample(struck, 0, 2 ** (cents / 1200), samples.length);
}

/** Makes the surroundings of a frequency louder or softer; more than an octave away from it nothing changes. */
function stress(samples: Float32Array, hertz: number, decibels: number): Float32Array {
  if (decibels === 0) return samples;
  const turn = (2 * Math.PI * hertz) / soundRate;
  const width = Math.sin(turn) / 1.8;
  const raised = width * 10 ** (decibels / 40);
  const lowered = width * 10 ** (-decibels / 40);
  const result = new Float32Array(samples.length);
  // The last two samples before and after the change.
  let [in1, in2, out1, out2] = [0, 0, 0, 0];
  for (let i = 0; i < samples.length; i++) {
    const sample = samples[i]!;
    const swing = 2 * Math.cos(turn) * (out1 - in1);
    const changed = ((1 + raised) * sample + swing + (1 - raised) * in2 - (1 - lowered) * out2) / (1 + lowered);
    [in1, in2, out1, out2] = [sample, in1, changed, out1];
    result[i] = changed;
  }
  return result;
}
