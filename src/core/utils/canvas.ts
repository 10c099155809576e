import { encodeBase64 } from "./base64";

interface CanvasOptions {
  /** Whether what lies behind the canvas shines through where nothing is drawn. */
  alpha?: boolean;
  /** Gives the canvas a dot for each of the screen's. Whoever draws in CSS pixels has to scale the context. */
  highResolution?: boolean;
  /** Prepares this one in place of a new one. */
  canvas?: HTMLCanvasElement;
}

/** A canvas of so many CSS pixels and its context. For -1, a given canvas keeps the width or height that it is shown in. */
export function getCanvasAndContext(
  width: number,
  height: number,
  { alpha = true, highResolution = false, canvas = document.createElement("canvas") }: CanvasOptions = {},
): [HTMLCanvasElement, CanvasRenderingContext2D] {
  const pixelRatio = highResolution ? devicePixelRatio : 1;
  const shownWidth = width === -1 ? canvas.clientWidth : width;
  const shownHeight = height === -1 ? canvas.clientHeight : height;
  canvas.width = shownWidth * pixelRatio;
  canvas.height = shownHeight * pixelRatio;
  canvas.style.width = `${shownWidth}px`;
  canvas.style.height = `${shownHeight}px`;
  return [canvas, canvas.getContext("2d", { alpha })!];
}

export function getImageFromSvg(svgText: string): HTMLImageElement {
  const image = new Image();
  image.src = `data:image/svg+xml;base64,${encodeBase64(svgText)}`;
  return image;
}

export function drawRoundedRect(
  context: CanvasRenderingContext2D,
  x: number,
  y: number,
  width: number,
  height: number,
  radius: number,
  fill = true,
  stroke = false,
): void {
  const right = x + width;
  const bottom = y + height;
  context.beginPath();
  context.moveTo(x + radius, y);
  context.lineTo(right - radius, y);
  context.quadraticCurveTo(right, y, right, y + radius);
  context.lineTo(right, bottom - radius);
  context.quadraticCurveTo(right, bottom, right - radius, bottom);
  context.lineTo(x + radius, bottom);
  context.quadraticCurveTo(x, bottom, x, bottom - radius);
  context.lineTo(x, y + radius);
  context.quadraticCurveTo(x, y, x + radius, y);
  context.closePath();
  if (fill) context.fill();
  if (stroke) context.stroke();
}
