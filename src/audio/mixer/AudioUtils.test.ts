import { expect, test } from "vitest";
import { AudioUtils } from "./AudioUtils";

test.each([
  { frames: 1, sampleRate: 44100, nanos: 22_675 },
  { frames: 48_001, sampleRate: 48000, nanos: 1_000_020_833 },
])("$frames frames at $sampleRate Hz last $nanos ns", ({ frames, sampleRate, nanos }) => {
  expect(AudioUtils.framesToNanoseconds(frames, sampleRate)).toBe(nanos);
});
