/** The letters of notes. */
export enum NoteName {
  C = 1,
  D = 2,
  E = 3,
  F = 4,
  G = 5,
  A = 6,
  B = 7,
}

const { C, D, E, F, G, A, B } = NoteName;

/** From C upwards. */
export const allLetters: readonly NoteName[] = [C, D, E, F, G, A, B];
