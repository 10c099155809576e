/*
 * Has the browser time both kinds of drawing, from nothing and after a change, and turns each pair
 * of medians into a measurement through `compare`, with a factor of its own.
 */
import { runInBrowser } from "../runInBrowser";
import type { Measurement } from "./run";
import type { StaffTimes } from "./staff.page";

/** Drawing a rhythm staff, against VexFlow drawing the same notes in the same browser. */
export async function measure(): Promise<Measurement[]> {
  const { redraw, fromNothing } = await runInBrowser<Record<"redraw" | "fromNothing", StaffTimes>>(
    "scripts/bench/staff.page.ts",
    "timeStaves",
  );
  return [
    compare("Four bars of 36 notes drawn again after a change in one bar", redraw, 10),
    compare("The same bars laid out and drawn from nothing", fromNothing, 15),
  ];
}

/**
 * With a factor of 10, 1 ms against 10 ms just meets the goal.
 */
function compare(what: string, { ours, rival }: StaffTimes, factor: number): Measurement {
  return {
    what: `${what}, against VexFlow`,
    ours,
    rival,
    unit: "ms",
    goal: `${factor} times as fast`,
    met: ours * factor <= rival,
  };
}
