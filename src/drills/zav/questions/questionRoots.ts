import { Alteration } from "../../../music/pitch/Alteration";
import { NoteName } from "../../../music/pitch/NoteName";

const { C, D, E, F, G, A, B } = NoteName;

/** The notes that questions are built on, the naturals first. White keys have only their plain names. */
export const questionRoots: readonly (readonly [NoteName, Alteration])[] = [
  ...[C, D, E, F, G, A, B].map((letter) => [letter, Alteration.Natural] as const),
  ...[C, D, F, G, A].map((letter) => [letter, Alteration.Sharp] as const),
  ...[D, E, G, A, B].map((letter) => [letter, Alteration.Flat] as const),
];
