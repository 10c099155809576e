import type { Slowing } from "./slowDecay";

/** The source of an instrument's notes. Keys are numbered as in MIDI. */
export type Instrument = ComputedInstrument | RecordedInstrument;

interface ComputedInstrument {
  pluck(key: number, seconds: number): Float32Array[];
}

/** Some keys were recorded, the others are the nearest of them at another pitch. */
export interface RecordedInstrument {
  recordedKeys: readonly number[];
  /** A note from its first audible moment on. */
  load(key: number): Promise<Float32Array[]>;
  /** Bowed by many players. Between two recorded keys both are heard: the players differ anyway. */
  isBowed?: boolean;
  voicing?: Voicing;
  slowing?: Slowing;
  /** Only what lies below is let through at the end of a note, where the rest is hiss. */
  hissFromHertz?: number;
  /** Makes two sides of a recording that has one: how much they differ, from 0 to 1. */
  spread?: number;
}

/** How bright each recording is made, so that neighbours sound like one instrument. */
export interface Voicing {
  /** How many octaves the average of the sound lies above the pitch: at C2, in the middle of the range, and at B6. */
  brightness: readonly [lowest: number, middle: number, highest: number];
  mostDecibels: number;
}
