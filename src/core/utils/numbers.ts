export function roundToMaximumPlaces(value: number, places: number): number {
  return Number(value.toFixed(places));
}

export function clamp(value: number, low: number, high: number): number {
  if (value <= low) return low;
  return value >= high ? high : value;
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
