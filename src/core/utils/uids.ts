import { randomInt } from "./chance";

/** Sorts by the time at which it was made: read as a number it is that time in ms, times 100, plus chance. */
export function getUID(): string {
  return `${Date.now()}${String(randomInt(100)).padStart(2, "0")}`;
}

/** In milliseconds since 1970. */
export const getTimeOfUID = (uid: number): number => Math.floor(uid / 100);

/** 2009-12-22: counted from here, the short form has nine characters for a long time to come. */
const shortUIDsStartMs = 1_261_440_000_000;

/** For chapters and drills inside a training program. */
export function getShortUID(): string {
  return ((Date.now() - shortUIDsStartMs) * 100 + randomInt(100)).toString(36);
}
