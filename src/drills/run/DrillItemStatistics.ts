/** A finer group in which answers are counted: by direction, by way of playing, by inversion. */
export type Split = "asc" | "desc" | "melodic" | "harmonic" | "0" | "1" | "2" | "3";

/** The answers on one interval, chord, scale or degree of an ear-training drill. */
export type DrillItemStatistics = {
  /** Display markup. */
  name: string;
  sortOrder: number;
  right: number;
  wrong: number;
} & {
  /** Both counters of a split are there as soon as one is. */
  [Counter in `${Split}_${"right" | "wrong"}`]?: number;
};
