import type { Ink, OutlineStep, Point } from "./MusicFont";

/** In staff spaces. */
export interface Size {
  readonly width: number;
  readonly height: number;
}

/** The place of a glyph's origin in its drawing, from the left and from the top, and how much the glyph shrinks. */
export interface Place extends Point {
  readonly scale: number;
  /** The scale of its width, where it gets slimmer than tall. */
  readonly xScale?: number;
}

/** The size that a drawing gives itself, and the units that its outline counts. */
export interface Sheet {
  readonly width: number;
  readonly height: number;
  readonly viewBoxWH: string;
}

/** An SVG text that may be stretched to any size, painted with one black fill. */
export function drawOutline(
  outline: readonly OutlineStep[],
  size: Size,
  place: Place,
  sheet: Sheet = sheetOf(size),
): string {
  const { scale, xScale = scale } = place;
  const unitsPerSpace = parseFloat(sheet.viewBoxWH) / size.width;
  const write = ({ x, y }: Point) =>
    `${round((place.x + x * xScale) * unitsPerSpace)} ${round((place.y - y * scale) * unitsPerSpace)}`;
  const steps = outline.map(({ type, points }) => type + points.map(write).join(" "));
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${sheet.width}" height="${sheet.height}"` +
    ` viewBox="0 0 ${sheet.viewBoxWH}" preserveAspectRatio="none"><path fill="#000000" d="${steps.join("")}"/></svg>`
  );
}

function sheetOf(size: Size): Sheet {
  const width = round(size.width * 100);
  const height = round(size.height * 100);
  return { width, height, viewBoxWH: `${width} ${height}` };
}

const round = (value: number) => Number(value.toFixed(1));

/** The place at which the middle of the ink lies at a point of the drawing. */
export function inkAt(ink: Ink, x: number, y: number, scale: number, xScale = scale): Place {
  const middle = getMiddle(ink);
  return { x: x - middle.x * xScale, y: y + middle.y * scale, scale, xScale };
}

export function getMiddle({ left, right, bottom, top }: Ink): Point {
  return { x: (left + right) / 2, y: (bottom + top) / 2 };
}

/** How much a glyph has to shrink to fit into a box. Small ones keep their size. */
export function scaleToFit({ left, right, bottom, top }: Ink, { width, height }: Size): number {
  return Math.min(1, width / (right - left), height / (top - bottom));
}
