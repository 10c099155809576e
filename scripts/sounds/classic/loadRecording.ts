import type { ClassicSoundBank } from "../../../src/core/ClassicSoundBank";
import { measureLoudness } from "../measureLoudness";
import { measureTuning } from "../measureTuning";
import { voice } from "./brightness";
import { fillDips } from "./fillDips";
import type { RecordedInstrument } from "./Instrument";
import { removeHiss } from "./removeHiss";
import { slowDecay } from "./slowDecay";
import { spread } from "./stereo";

interface Recording {
  sides: readonly Float32Array[];
  loudness: number;
  /** How sharp it is. */
  cents: number;
}

interface Choice {
  bank: ClassicSoundBank;
  recordedKey: number;
  /** Leaves it as it was recorded: dying away as fast as it does, and with one side where there was one microphone. */
  isNatural: boolean;
}

/** Neighbouring notes are made one after the other, and of the same recordings. Each takes some 10 MB. */
const mostLoaded = 4;
const loaded = new Map<string, Promise<Recording>>();

/** A recorded note, worked up into the sound of its instrument. */
export function loadRecording(instrument: RecordedInstrument, choice: Choice): Promise<Recording> {
  const name = JSON.stringify(choice);
  const known = loaded.get(name);
  if (known) return known;
  const recording = workUp(instrument, choice);
  loaded.set(name, recording);
  if (loaded.size > mostLoaded) loaded.delete(loaded.keys().next().value!);
  return recording;
}

async function workUp(instrument: RecordedInstrument, { recordedKey, isNatural }: Choice): Promise<Recording> {
  const { voicing, slowing, hissFromHertz, spread: width } = instrument;
  let sides = await instrument.load(recordedKey);
  if (voicing) sides = voice(sides, recordedKey, voicing);
  if (!isNatural) {
    if (slowing) sides = fillDips(slowDecay(sides, slowing));
    if (hissFromHertz) sides = removeHiss(sides, hissFromHertz);
    if (width) sides = spread(sides[0]!, width);
  }
  return { sides, loudness: measureLoudness(sides), cents: measureTuning(sides, recordedKey) };
}
