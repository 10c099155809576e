import { expect, test } from "vitest";
import { TapTempo } from "./TapTempo";

test.each([
  { taps: "a single one", intervalsMs: [], tempo: undefined },
  { taps: "steady", intervalsMs: [500, 500, 500], tempo: 120 },
  { taps: "a little uneven", intervalsMs: [480, 500, 520], tempo: 120 },
  { taps: "suddenly slower", intervalsMs: [500, 500, 800], tempo: 75 },
  { taps: "steady again after a slip", intervalsMs: [540, 900, 500, 500], tempo: 120 },
  { taps: "more than six", intervalsMs: [545, 545, 500, 500, 500, 500, 500], tempo: 120 },
  { taps: "as slow as can be", intervalsMs: [2000], tempo: 30 },
  { taps: "ended by a pause", intervalsMs: [500, 2001], tempo: undefined },
  { taps: "too fast", intervalsMs: [100, 100], tempo: 300 },
])("taps that are $taps give $tempo", ({ intervalsMs, tempo }) => {
  const tapTempo = new TapTempo(30, 300);
  let timeNanos = 0;
  const tempos = [0, ...intervalsMs].map((ms) => tapTempo.tap((timeNanos += ms * 1_000_000)));
  expect(tempos.at(-1)).toBe(tempo);
});
