import { SharedAudioContext } from "./SharedAudioContext";

/** 2009-12-22: counted from here, an identifier stays short. */
const identifiersStartMs = 1_261_440_000_000;

let identifierCounter = 0;

/** A pan goes from 0 (left) to 100 (right). */
export const centrePan = 50;

/** Times in nanoseconds and milliseconds become whole frames, and the other way round. */
export const AudioUtils = {
  /** Unlike all others made in this run, as long as no more than 100 are made within a millisecond. */
  getUID(): string {
    identifierCounter = (identifierCounter + 1) % 100;
    return ((Date.now() - identifiersStartMs) * 100 + identifierCounter).toString(36);
  },

  nanosecondsToFrames(ns: number, sampleRate: number): number {
    return Math.floor((ns * sampleRate) / 1_000_000_000);
  },

  framesToNanoseconds(frames: number, sampleRate: number): number {
    return Math.floor((frames * 1_000_000_000) / sampleRate);
  },

  millisecondsToFrames(ms: number, sampleRate: number): number {
    return Math.floor((ms * sampleRate) / 1000);
  },

  framesToMilliseconds(frames: number, sampleRate: number): number {
    return Math.floor((frames * 1000) / sampleRate);
  },

  /** Together with the right one it keeps the loudness the same wherever the sound stands. */
  getLeftPanModifier(pan: number): number {
    return Math.cos((pan * Math.PI) / 200);
  },

  getRightPanModifier(pan: number): number {
    return Math.sin((pan * Math.PI) / 200);
  },

  /** The rate that the loudspeakers of this computer work at; undefined where there is no sound at all. */
  getDeviceOptimalSampleRate(): number | undefined {
    return SharedAudioContext.getInstance()?.sampleRate;
  },
};
