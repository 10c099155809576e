import { createChance } from "../../src/core/utils/chance";
import type { RandomInt } from "../../src/core/utils/RandomInt";

/** Other seeds, or more of them: LORVAN_SCHEDULES=1-10000 npx vitest run schedules */
const [first = 1, last = first] = (process.env["LORVAN_SCHEDULES"] ?? "1-30").split("-").map(Number);
export const seeds = Array.from({ length: last - first + 1 }, (_, index) => first + index);

/** Spread out, since neighbouring seeds would begin alike. */
export const createChanceOfSeed = (seed: number): RandomInt => createChance(1 + (Math.imul(seed, 0x9e3779b1) >>> 2));
