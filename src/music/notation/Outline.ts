/** The outline of a drawing, and the size that it was drawn in. */
export interface Outline {
  readonly width: number;
  readonly height: number;
  readonly path: Path2D;
}

/** Every drawing of the artwork is one path in a view box that begins at 0, 0. */
export function readOutline(svgText: string): Outline {
  const [, width, height, path] = /viewBox="0 0 (\S+) (\S+)".* d="([^"]+)"/.exec(svgText)!;
  return { width: Number(width), height: Number(height), path: new Path2D(path) };
}

/** Stretches an outline over a box and fills it in the present colour. A negative height mirrors it upwards from `y`. */
export function paintOutline(
  context: CanvasRenderingContext2D,
  outline: Outline,
  x: number,
  y: number,
  width: number,
  height: number,
): void {
  context.setTransform(width / outline.width, 0, 0, height / outline.height, x, y);
  context.fill(outline.path);
  context.resetTransform();
}
