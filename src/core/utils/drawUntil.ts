/** An item that has not been drawn by then does not exist, or comes so rarely that nobody should wait for it. */
const maximumNumberOfTries = 500;

/**
 * Draws until something comes that is also welcome. If nothing does, the last thing possible has to do, as a question that
 * comes twice is better than none. `draw` gives nothing for what cannot be.
 */
export function drawUntil<Item>(
  draw: () => Item | undefined,
  isWelcome: (item: Item) => boolean = () => true,
): Item | undefined {
  let possible: Item | undefined;
  for (let tries = 0; tries < maximumNumberOfTries; tries++) {
    const item = draw();
    if (item === undefined) continue;
    if (isWelcome(item)) return item;
    possible = item;
  }
  return possible;
}
