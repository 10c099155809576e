/*
 * Times how fast the `AudioEngine` and an `OfflineAudioContext` mix 16 stereo voices, and throws
 * if the results differ. `timeMixers` makes the samples once; `prepareEngine` stores them as files
 * that the engine loads, and `makeBuffer` turns the same samples into buffers for the browser.
 * Each round then runs both mixers one after the other over the full length and compares their
 * left channels, so the gains on both sides must stay equal.
 */
import { SoundBankStorage } from "../../src/audio/banks/SoundBankStorage";
import { AudioEngine } from "../../src/audio/mixer/AudioEngine";
import { AudioFileLocation } from "../../src/audio/mixer/AudioFileLocation";
import { AudioFileType } from "../../src/audio/mixer/AudioFileType";
import { ChannelConfiguration } from "../../src/audio/mixer/ChannelConfiguration";
import { LoadMode } from "../../src/audio/mixer/LoadMode";
import { median } from "../median";

/** Runs in the browser: mixes the same voices with the program's mixer and with the browser's own. */

const voices = 16;
/** Longer recordings would time the memory that they take. */
const seconds = 2;
const rate = 48000;
const frames = seconds * rate;
const volume = 0.3;
const rounds = 49;
/**
 * The engine's mix at `volume`, with 50 as the last argument of `addItem`, comes out at this gain,
 * 0.3 × 0.7071 ≈ 0.212; otherwise the comparison in `timeMixers` would throw.
 */
const centreGain = volume * Math.SQRT1_2;

export interface SoundTimes {
  /** How many seconds of music are mixed in a second, by each of the two. */
  readonly ours: number;
  readonly rival: number;
}

/** Another tone for each voice, a little later on the right, and so soft that all of them together do not clip. */
function makeSamples(voice: number): Int16Array<ArrayBuffer> {
  const step = (2 * Math.PI * 110 * (voice + 1)) / rate;
  // Samples alternate left and right: `i / 2` rounded down is the frame and `i % 2` the channel,
  // which shifts the right side by one radian. A peak of 8000 / 32768 ≈ 0.244, times the gain
  // 0.212 and 16 voices, stays near 0.83, below 1.
  return Int16Array.from({ length: 2 * frames }, (_, i) => 8000 * Math.sin(step * Math.floor(i / 2) + (i % 2)));
}

async function prepareEngine(samples: readonly Int16Array<ArrayBuffer>[]): Promise<AudioEngine> {
  const engine = new AudioEngine(({ thrownError }) => console.error(thrownError), rate, { bufferSizeMultiplier: 2 });
  // 44 zero bytes stand where a WAV file has its header, so the samples begin at the usual offset.
  const files = samples.map((data, voice) => ({ id: `voice_${voice}`, data: new Blob([new Uint8Array(44), data]) }));
  await SoundBankStorage.getSoundBankDatabase().rhythmSoundBankDataTable.bulkPut(files);
  const { Stereo } = ChannelConfiguration;
  const sources = files.map(({ id }) =>
    engine.addAudioSource(id, AudioFileType.WAV, AudioFileLocation.RhythmDatatable, id, Stereo, null, LoadMode.Full),
  );
  // Loading goes on after `addAudioSource` returns. A source that never loads keeps this loop
  // waiting.
  while (!sources.every((source) => source.isLoaded())) await new Promise((resolve) => setTimeout(resolve, 10));
  return engine;
}

function mixWithEngine(engine: AudioEngine): Float32Array {
  const session = engine.getNewAudioSession();
  for (let voice = 0; voice < voices; voice++) {
    session.addItem(0, engine.getAudioSource(`voice_${voice}`)!, 0, volume, 50);
  }
  engine.startAudioSession(session);
  const left = new Float32Array(frames);
  const right = new Float32Array(frames);
  const step = engine.getBufferSizeInFrames();
  // `subarray` gives views, so the engine writes straight into `left` and `right`. It also stops
  // at the end of the array, so the last step may be shorter.
  for (let start = 0; start < frames; start += step) {
    engine.renderAudio(left.subarray(start, start + step), right.subarray(start, start + step), 0);
  }
  engine.stopAudioSession(session, 0);
  return left;
}

async function mixWithBrowser(buffers: readonly AudioBuffer[]): Promise<Float32Array> {
  // An offline context renders just once, so each round needs a new one; the buffers can be
  // shared.
  const context = new OfflineAudioContext(2, frames, rate);
  for (const buffer of buffers) {
    const gain = new GainNode(context, { gain: centreGain });
    const source = new AudioBufferSourceNode(context, { buffer });
    source.connect(gain).connect(context.destination);
    source.start();
  }
  return (await context.startRendering()).getChannelData(0);
}

function makeBuffer(samples: Int16Array): AudioBuffer {
  const buffer = new AudioBuffer({ numberOfChannels: 2, length: frames, sampleRate: rate });
  for (const channel of [0, 1]) {
    const side = buffer.getChannelData(channel);
    for (let i = 0; i < frames; i++) side[i] = samples[2 * i + channel]! / 32768;
  }
  return buffer;
}

export async function timeMixers(): Promise<SoundTimes> {
  const samples = Array.from({ length: voices }, (_, voice) => makeSamples(voice));
  const engine = await prepareEngine(samples);
  const buffers = samples.map(makeBuffer);
  const ours: number[] = [];
  const browser: number[] = [];
  for (let round = 0; round < rounds; round++) {
    const start = performance.now();
    const ourSound = mixWithEngine(engine);
    const middle = performance.now();
    const itsSound = await mixWithBrowser(buffers);
    ours.push(middle - start);
    browser.push(performance.now() - middle);
    if (ourSound.some((sample, i) => Math.abs(sample - itsSound[i]!) > 1e-4))
      throw new Error("The two sound different");
  }
  // A median of 20 ms for two seconds of sound gives 2000 / 20 = 100, so more is better.
  return { ours: (seconds * 1000) / median(ours), rival: (seconds * 1000) / median(browser) };
}
