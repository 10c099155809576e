/**
 * By how much each figure may rise without being a leak. The heap also holds the code that the browser goes on
 * compiling, and the system takes freed memory back when it likes.
 */
const allowances = {
  "heap MB": 1,
  "arrays MB": 1,
  "resident MB": 40,
  "DOM nodes": 0,
  listeners: 0,
  timeouts: 0,
  intervals: 0,
  frames: 0,
  "audio nodes": 0,
  "audio buffers": 0,
  "audio contexts": 0,
};

export type Figure = keyof typeof allowances;
export type Figures = Record<Figure, number>;

export const allFigures = Object.keys(allowances) as Figure[];

/** Further allowances while a drill plays: marks of taps, their timers and the queued sound come and go. */
export const whilePlaying = { "DOM nodes": 200, timeouts: 15, frames: 1, "audio nodes": 5, "audio buffers": 5 };

/**
 * The figures that keep growing over three or more readings. One that only wavers comes back down, so the lowest of the
 * last third is held against the highest of the first.
 */
export function findGrowth(readings: readonly Figures[], further: Partial<Figures> = {}): Figure[] {
  const third = Math.ceil(readings.length / 3);
  return allFigures.filter((figure) => {
    const values = readings.map((reading) => reading[figure]);
    const rise = Math.min(...values.slice(-third)) - Math.max(...values.slice(0, third));
    return rise > allowances[figure] + (further[figure] ?? 0);
  });
}
