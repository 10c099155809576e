import { runInBrowser } from "../runInBrowser";
import type { FrameTimes } from "./notes.page";
import type { Measurement } from "./run";

const displayFrameMs = 1000 / 60;

/** One frame of the scrolling staff, against VexFlow drawing the same notes in the same browser. */
export async function measure(): Promise<Measurement[]> {
  const { ours, rival, oursInPixels } = await runInBrowser<FrameTimes>("scripts/bench/notes.page.ts", "timeFrames");
  return [
    {
      what: "A frame of the scrolling staff at eight answers a second, against VexFlow",
      ours,
      rival,
      unit: "ms",
      // Most of our frame is the browser's own drawing, so that some fast machines reach only six times.
      goal: "5 times as fast",
      met: ours * 5 <= rival,
    },
    {
      what: "The same until its pixels are there, against a frame of the display",
      ours: oursInPixels,
      rival: displayFrameMs,
      unit: "ms",
      goal: "under an eighth",
      met: oursInPixels * 8 < displayFrameMs,
    },
  ];
}
