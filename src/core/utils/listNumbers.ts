/** 1, 2, 3 and so on: the numbers of levels, chapters and drills. */
export const listNumbers = (last: number): number[] => Array.from({ length: last }, (_, index) => index + 1);

/** The whole numbers from `first` to `last`, both included. */
export const listRange = (first: number, last: number): number[] =>
  listNumbers(last - first + 1).map((number) => first + number - 1);
