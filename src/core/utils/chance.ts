import type { RandomInt } from "./RandomInt";

/** A whole number from 0 to `count` - 1, each as likely as the others. */
export function randomInt(count: number): number {
  return Math.floor(Math.random() * count);
}

/** The same chance every time (a PRNG): whoever begins with a seed draws the same numbers, on every computer. */
export function createChance(seed: number): RandomInt {
  let state = seed;
  return (count) => {
    state = (state * 48_271) % 2_147_483_647;
    return state % count;
  };
}

/**
 * Puts a candidate into a pool that is drawn from by chance: once into `list`, and into `weightedList` as often as its
 * weight says, so that a plain draw from there respects the weights.
 */
export function addWithWeight<Item>(list: Item[] | undefined, weightedList: Item[], item: Item, weight: number): void {
  list?.push(item);
  for (let i = 0; i < weight; i++) weightedList.push(item);
}
