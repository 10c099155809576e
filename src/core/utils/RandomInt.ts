/** Draws a whole number from 0 to `count` - 1. The rules of a drill take their chance from it. */
export type RandomInt = (count: number) => number;
