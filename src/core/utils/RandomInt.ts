/** Where the rules of a drill take their chance from: a whole number from 0 to `count` - 1. */
export type RandomInt = (count: number) => number;
