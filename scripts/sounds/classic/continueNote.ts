import { soundRate } from "../soundRate";
import { addWave, countFrames, findWave, taper, type Wave } from "../waves";

/** Long enough to tell partials apart that lie 7 Hz from each other. */
const windowFrames = 0.3 * soundRate;
const crossfadeFrames = 0.15 * soundRate;
/** So long before its end the recording is left: the crossfade, and a little to spare. */
const takeoverFrames = crossfadeFrames + 0.05 * soundRate;
/** Between the two moments that tell a partial's exact pitch. */
const driftFrames = windowFrames / 4;

const mostPartials = 80;
const highestHertz = 8000;
/** A partial is looked for so far around the place where it should be. */
const searchedHertz = 3;
const searchStepHertz = 1;
/** Weaker ones are not heard. */
const weakest = 1e-7;
/** From here on, a partial is strong enough to tell where the next one lies. */
const trusted = 3e-5;

/** No file is longer. */
const longestSeconds = 25;

/** In decibels each second. A partial for which something else is measured beats with a neighbour. */
const slowestFading = 2.6;
const quickestFading = 260;
/** For a lowest partial that cannot be measured. */
const usualFading = 13;

/**
 * Goes on with a note where its recording ends: finds the partials that it still has, how fast each of them fades, and
 * lets them fade on. The fading is measured over the last `measuredSeconds`.
 */
export function continueNote(recording: Float32Array, pitch: number, measuredSeconds = 0.8): Float32Array {
  const start = recording.length - takeoverFrames;
  const waves = findWaves(recording, pitch, measuredSeconds);
  const frames = Math.max(crossfadeFrames, ...waves.map(countFrames));
  const continued = new Float32Array(Math.min(frames, longestSeconds * soundRate));
  for (const wave of waves) addWave(continued, wave);

  const result = new Float32Array(start + continued.length);
  result.set(recording.subarray(0, start));
  result.set(continued, start);
  for (let i = 0; i < crossfadeFrames; i++) {
    // Both run in step, so their shares have to add up to one.
    const share = i / crossfadeFrames;
    result[start + i] = share * continued[i]! + (1 - share) * recording[start + i]!;
  }
  return result;
}

/** The partials that are heard at the end of a recording, as they are where it is left. */
function findWaves(recording: Float32Array, pitch: number, measuredSeconds: number): Wave[] {
  const lateAt = recording.length - windowFrames;
  const earlyAt = Math.max(windowFrames, lateAt - Math.round(measuredSeconds * soundRate));
  const [early, before, late] = [earlyAt, lateAt - driftFrames, lateAt].map((at) =>
    taper(recording.subarray(at, at + windowFrames)),
  );

  const waves: Wave[] = [];
  let stretch = 1;
  let lowestFading = usualFading;
  for (let partial = 1; partial <= mostPartials && partial * pitch * stretch <= highestHertz; partial++) {
    const nearby = findStrongest(late!, partial * pitch * stretch);
    const hertz = nearby + measureDrift(before!, late!, nearby);
    const { strength, phase } = findWave(late!, hertz);
    if (strength < weakest) continue;
    if (strength > trusted) stretch = hertz / (partial * pitch);

    const lostDecibels = 20 * Math.log10(findWave(early!, hertz).strength / strength);
    const measured = (lostDecibels * soundRate) / (lateAt - earlyAt);
    const fading =
      measured > slowestFading ? Math.min(quickestFading, measured) : Math.max(slowestFading, lowestFading);
    if (partial === 1) lowestFading = fading;

    // They are measured in the middle of the window.
    const secondsBack = (takeoverFrames - windowFrames / 2) / soundRate;
    waves.push({
      hertz,
      strength: strength * 10 ** ((fading * secondsBack) / 20),
      phase: phase - 2 * Math.PI * hertz * secondsBack,
      fading,
    });
  }
  return waves;
}

/** The frequency near the expected one at which most is heard. */
function findStrongest(tapered: Float32Array, expectedHertz: number): number {
  let best = { hertz: expectedHertz, strength: 0 };
  for (let away = -searchedHertz; away <= searchedHertz; away += searchStepHertz) {
    const hertz = expectedHertz + away;
    const { strength } = findWave(tapered, hertz);
    if (strength > best.strength) best = { hertz, strength };
  }
  return best.hertz;
}

/** By how many hertz a wave is higher than expected, which shows in how far it has turned between two moments. */
function measureDrift(before: Float32Array, after: Float32Array, hertz: number): number {
  const seconds = driftFrames / soundRate;
  const turns = (findWave(after, hertz).phase - findWave(before, hertz).phase) / (2 * Math.PI) - hertz * seconds;
  return (turns - Math.round(turns)) / seconds;
}
