/** How a wheel appears, in milliseconds: circle by circle, and each button a little later than the one before it. */
export const wheelTimes = {
  circleDrawing: 400,
  buttonFade: 300,
  /** Before the first button. */
  mainDelay: 100,
  /** From the first button of a full circle round to the first again. */
  mainSpread: 600,
  smallGap: 100,
  smallSpread: 200,
  centerGap: 100,
  centerFade: 100,
} as const;

/** How long a drill waits for its wheel, in milliseconds, before it shows its texts. */
export function wheelAppearDuration(hasSmallWheel = false, hasCenterButton = false): number {
  const { mainDelay, mainSpread, smallGap, buttonFade, centerGap, centerFade } = wheelTimes;
  return (
    mainDelay +
    mainSpread +
    (hasSmallWheel ? smallGap + buttonFade : 0) +
    (hasCenterButton ? centerGap + centerFade : 0)
  );
}
