import { Direction } from "../Direction";
import type { RandomInt } from "../../../core/utils/RandomInt";

/** Settles which way the notes of one question go. */
export function drawDirection(direction: Direction, randomInt: RandomInt): Direction.Up | Direction.Down {
  if (direction !== Direction.Both) return direction;
  return randomInt(2) === 0 ? Direction.Up : Direction.Down;
}
