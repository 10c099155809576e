const lowestKey = 36;
const highestKey = 95;

/** Where a key lies between C2, which is 0, and B6, which is 1. */
export const placeInRange = (key: number) => (key - lowestKey) / (highestKey - lowestKey);
