/** 1, 2, 3 and so on: the numbers of levels, chapters and drills. */
export const listNumbers = (last: number): number[] => Array.from({ length: last }, (_, index) => index + 1);
