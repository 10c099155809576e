import type { ClassicSoundBank } from "../../../src/core/ClassicSoundBank";
import { resample } from "../../../host/sounds/resample";
import { soundRate } from "../soundRate";
import { bowEvenly } from "./bowEvenly";
import { chooseRecordings } from "./chooseRecordings";
import { instruments } from "./instruments";
import { loadRecording } from "./loadRecording";

interface ClassicNote {
  bank: ClassicSoundBank;
  /** Numbered as in MIDI. */
  key: number;
  seconds: number;
  /** Leaves it as it was recorded: dying away as fast as it does, and with one side where there was one microphone. */
  isNatural?: boolean;
}

/** The sides of a note: in tune and from its first audible moment on, but as loud as it happens to be. */
export async function playClassicNote({ bank, key, seconds, isNatural = false }: ClassicNote): Promise<Float32Array[]> {
  const instrument = instruments[bank]!;
  if ("pluck" in instrument) return instrument.pluck(key, seconds);
  const frames = Math.round(seconds * soundRate);
  let note: Float32Array[] | undefined;
  for (const { recordedKey, share } of chooseRecordings(instrument, key)) {
    const { sides, cents, loudness } = await loadRecording(instrument, { bank, recordedKey, isNatural });
    // A recording that is sharp is read more slowly.
    const step = 2 ** ((key - recordedKey) / 12 - cents / 1200);
    const part = sides.map((samples) => resample(samples, 0, step, frames));
    for (const samples of part) for (let i = 0; i < frames; i++) samples[i]! *= share / loudness;
    note = note ? addUp(note, part) : part;
  }
  return instrument.isBowed ? bowEvenly(note!) : note!;
}

const addUp = (one: readonly Float32Array[], other: readonly Float32Array[]) =>
  one.map((samples, side) => samples.map((sample, i) => sample + other[side]![i]!));
