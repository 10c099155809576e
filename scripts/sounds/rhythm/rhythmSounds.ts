import { InstrumentSoundBank } from "../../../src/audio/banks/InstrumentSoundBank";
import { MetronomeSoundBank } from "../../../src/audio/banks/MetronomeSoundBank";
import type { RhythmSoundBank } from "../../../src/audio/banks/RhythmSoundBank";
import { audioBase } from "../../../src/core/build";
import { finishSound } from "../finishSound";
import type { Sound } from "../Sound";
import { soundRate } from "../soundRate";
import { startAtAttack } from "../startAtAttack";
import { cutRelease } from "./damping";
import { melodies, type Melody } from "./melodies";
import { playClick } from "./metronomes";
import { strikeDrum } from "./percussion";

/** Whoever taps along goes by these sounds: all of them are heard so soon after they begin. */
const attackSeconds = 0.0005;

/** A whole note at the slowest tempo lasts as long. */
const longestSeconds = 8;
/** As much of a note as its release is cut from. */
const releasedSeconds = 2;

/** Below this part of its peak, a sound has ended. */
const silentHeight = 1 / 1000;

/** By how much the strong and the weak click are louder than an instrument. */
const clickAccentsDecibels = [3, -1];

export function listRhythmSounds(): Sound[] {
  return [
    ...MetronomeSoundBank.getSoundBankList().flatMap((bank) =>
      listTakes(bank, (click) => playClick(bank.getCodeName(), click), clickAccentsDecibels),
    ),
    ...InstrumentSoundBank.getSoundBankList().flatMap((bank) => {
      const code = bank.getCodeName();
      const melody = melodies[code];
      if (!melody) return listTakes(bank, (take) => strikeDrum(code, take));
      const notes = listTakes(bank, (take) => melody(take, longestSeconds));
      return bank.hasReleaseAudioSources() ? [...notes, ...listReleases(bank, melody)] : notes;
    }),
  ];
}

function listTakes(
  bank: RhythmSoundBank,
  play: (take: number) => Promise<Float32Array>,
  accentsDecibels: readonly number[] = [],
): Sound[] {
  const volume = bank.getVolumeModifier();
  return Array.from({ length: bank.getNumberOfAudioSources() }, (_, take) => ({
    path: bank.getFileURL(soundRate, take).replace(audioBase, ""),
    volume,
    source: findSource(bank.getCodeName(), take),
    record: async () => [finish(await play(take), volume, accentsDecibels[take])],
  }));
}

/**
 * The two pianos share their recordings, and these take longest. Most other sounds come from the soundfont, which only
 * one process should have to unpack; the few that are computed are quickly made.
 */
const findSource = (code: string, take: number) => (code.includes("piano") ? `rhythm piano ${take}` : "soundfont");

/** Each is cut from its note, and therefore as loud. */
function listReleases(bank: InstrumentSoundBank, melody: Melody): Sound[] {
  return listTakes(bank, (take) => melody(take, releasedSeconds)).map((note, take) => ({
    ...note,
    path: bank.getReleaseFileURL(soundRate, take).replace(audioBase, ""),
    record: async () => (await note.record()).map(cutRelease),
  }));
}

function finish(samples: Float32Array, volume: number, accentDecibels = 0): Float32Array {
  // A computed sound begins with its attack: without silence before it, there would be nothing to fade in.
  const padded = new Float32Array(attackSeconds * soundRate + samples.length);
  padded.set(samples, attackSeconds * soundRate);
  const [started] = startAtAttack([padded], { secondsBefore: attackSeconds });
  const peak = started!.reduce((high, sample) => Math.max(high, Math.abs(sample)), 0);
  const end = started!.findLastIndex((sample) => Math.abs(sample) > peak * silentHeight);
  const finished = started!.slice(0, end + 1);
  finishSound([finished], { volume, accentDecibels, fadeInSeconds: attackSeconds });
  return finished;
}
