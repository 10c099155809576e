/** With exactly as many decimals as asked for: 2 is written 2.0. */
export function roundToPlaces(value: number, places: number): string {
  return value.toFixed(places);
}

export function roundToMaximumPlaces(value: number, places: number): number {
  return Number(roundToPlaces(value, places));
}

/** Both ends belong to it. */
export interface Range {
  readonly min: number;
  readonly max: number;
}

export function clamp(value: number, low: number, high: number): number {
  if (value <= low) return low;
  return value >= high ? high : value;
}

interface Movement {
  /** The fractions of the whole way between which the value moves. It rests before and after. */
  startFraction?: number;
  endFraction?: number;
  startValue?: number;
  endValue?: number;
}

/** How far a value has moved when `done` of `total` is over: of the time of an animation, or of the way of a scroll bar. */
export function getInterpolatedValue(
  done: number,
  total: number,
  { startFraction = 0, endFraction = 1, startValue = 0, endValue = 1 }: Movement = {},
): number {
  const progress = (done - total * startFraction) / (total * (endFraction - startFraction));
  const value = startValue + progress * (endValue - startValue);
  return clamp(value, Math.min(startValue, endValue), Math.max(startValue, endValue));
}

/** Items on a circle: the first straight above the centre, the others clockwise at equal distances. */
export function getCircleItemXCoord(index: number, count: number, radius: number): number {
  return radius * Math.cos(circleItemAngle(index, count));
}

export function getCircleItemYCoord(index: number, count: number, radius: number): number {
  return radius * Math.sin(circleItemAngle(index, count));
}

/** On a page, where y grows downwards. */
function circleItemAngle(index: number, count: number): number {
  return Math.PI * (1.5 + (2 * index) / count);
}
