import type { RhythmDisplayStyle } from "../notation/RhythmDisplayStyle";

/** A crescent under the heads of two notes. It hangs from its two tips and is thickest in the middle. */
export interface TieShape {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly depth: number;
  readonly thickness: number;
}

/** Between two heads, from middle to middle but for a gap, so that ties in a row do not touch. Absent without room. */
export function layoutTie(
  fromX: number,
  toX: number,
  lineY: number,
  headHeight: number,
  style: RhythmDisplayStyle,
): TieShape | undefined {
  const gap = 0.1 * headHeight;
  const width = toX - fromX - 2 * gap;
  if (width <= 0) return undefined;
  // A wide tie hangs deeper, but from some width on it only becomes flatter.
  const stretch = Math.min(Math.max((width / headHeight - 1.5) / 2, 0), 1);
  return {
    x: fromX + gap,
    y: lineY + Math.round(style.getTieYDelta() * headHeight),
    width,
    depth: (1 / 3 + stretch / 4) * headHeight,
    thickness: (1 + stretch / 5) * 0.125 * headHeight,
  };
}

export function paintTie(context: CanvasRenderingContext2D, { x, y, width, depth, thickness }: TieShape): void {
  // A curve between two tips comes three quarters of the way to the height of its control points.
  const drawArc = (fromX: number, toX: number, arcDepth: number) => {
    const controlY = y + (arcDepth * 4) / 3;
    const inset = (toX - fromX) * 0.2;
    context.bezierCurveTo(fromX + inset, controlY, toX - inset, controlY, toX, y);
  };
  context.beginPath();
  context.moveTo(x, y);
  drawArc(x, x + width, depth);
  drawArc(x + width, x, depth - thickness);
  context.fill();
}
