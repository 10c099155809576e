import { cutBass } from "../balance";
import { drumKit, playNote } from "../synthesizer";
import { strikeElsewhere } from "./strikeElsewhere";
import { strikeSkin, type Skin } from "./strikeSkin";

/** An instrument of the soundfont's drum kit. */
interface RecordedDrum {
  /** Of General MIDI's drum kit. */
  key: number;
  cents?: number;
  bassCutHertz?: number;
}

/** The soundfont has one recording of each instrument. Its congas and cowbells of other sizes are at another pitch. */
const recordedDrums: Record<string, RecordedDrum> = {
  conga_high: { key: 63, cents: 200 },
  conga_medium: { key: 64 },
  conga_low: { key: 64, cents: -400, bassCutHertz: 300 },
  bongo_high: { key: 60 },
  bongo_low: { key: 61 },
  clave: { key: 75 },
  woodblock_high: { key: 76 },
  woodblock_low: { key: 77 },
  cowbell_high: { key: 56, cents: 200 },
  cowbell_low: { key: 56, cents: -300 },
  tambourine: { key: 54 },
  hihat: { key: 42 },
  snare: { key: 38 },
  kick: { key: 36, bassCutHertz: 250 },
};

/** The soundfont lacks these. */
const computedDrums: Record<string, Skin> = {
  kendang_high: { hertz: 430, ringSeconds: 0.3, overtoneDecibels: 4, slapDecibels: 3, stretchCents: 80 },
  kendang_low: { hertz: 170, ringSeconds: 0.5, overtoneDecibels: 7, slapDecibels: 6, stretchCents: 100 },
  djembe: { hertz: 240, ringSeconds: 0.45, overtoneDecibels: 4, slapDecibels: 8, stretchCents: 60 },
  darabuka: { hertz: 370, ringSeconds: 0.4, overtoneDecibels: 6, slapDecibels: 7, stretchCents: 40 },
};

const longestSeconds = 1.2;

const recordings = new Map<string, Promise<Float32Array>>();

/** One of the takes of a drum, counted from 0. */
export async function strikeDrum(code: string, take: number): Promise<Float32Array> {
  const skin = computedDrums[code];
  if (skin) return strikeSkin(skin, take);
  const recording = recordings.get(code) ?? record(recordedDrums[code]!);
  recordings.set(code, recording);
  return strikeElsewhere(await recording, take);
}

async function record({ key, cents, bassCutHertz }: RecordedDrum): Promise<Float32Array> {
  const [samples] = await playNote({ program: drumKit, key, cents, seconds: longestSeconds });
  return bassCutHertz ? cutBass(samples, bassCutHertz) : samples;
}
