import type { RandomInt } from "./RandomInt";

/** The same chance in every run of the tests. */
export function createChance(seed: number): RandomInt {
  let state = seed;
  return (count) => {
    state = (state * 48_271) % 2_147_483_647;
    return state % count;
  };
}
