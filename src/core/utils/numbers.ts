export function roundToMaximumPlaces(value: number, places: number): number {
  return Number(value.toFixed(places));
}

export function clamp(value: number, low: number, high: number): number {
  if (value <= low) return low;
  return value >= high ? high : value;
}

/**
 * Where a value stands at time `t` of an animation that lasts `total`, when it moves from `startValue` to `endValue`
 * between two fractions of that time and rests before and after.
 */
export function getInterpolatedValue(
  t: number,
  total: number,
  startFraction = 0,
  endFraction = 1,
  startValue = 0,
  endValue = 1,
): number {
  const progress = (t - total * startFraction) / (total * (endFraction - startFraction));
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
