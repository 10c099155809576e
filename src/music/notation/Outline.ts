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
