import { runInBrowser } from "../runInBrowser";
import type { Measurement } from "./run";
import type { SoundTimes } from "./sound.page";

/** Mixing 16 voices, against the browser's own audio graph doing the same work on the same machine. */
export async function measure(): Promise<Measurement[]> {
  const { ours, rival } = await runInBrowser<SoundTimes>("scripts/bench/sound.page.ts", "timeMixers");
  const what = "16 voices mixed, against the browser's audio graph";
  return [{ what, ours, rival, unit: "s of sound a second", goal: "ratio of at least 1.5", met: ours >= 1.5 * rival }];
}
