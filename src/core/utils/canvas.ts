import { encodeBase64 } from "./base64";

/**
 * A canvas, new unless one is given, and the context to draw on it. With `highResolution` it has a dot for each of the
 * screen's; the context is not scaled. A width or height of -1 leaves a given canvas as large as the page shows it.
 */
export function getCanvasAndContext(
  width: number,
  height: number,
  alpha: boolean,
  highResolution = false,
  canvas?: HTMLCanvasElement,
): [HTMLCanvasElement, CanvasRenderingContext2D] {
  if (typeof window === "undefined") throw new Error("Can't get canvas element: window is undefined");
  const surface = canvas ?? document.createElement("canvas");
  const ratio = highResolution ? window.devicePixelRatio || 1 : 1;
  surface.width = (width === -1 ? surface.clientWidth : width) * ratio;
  surface.height = (height === -1 ? surface.clientHeight : height) * ratio;
  if (width !== -1) surface.style.width = `${width}px`;
  if (height !== -1) surface.style.height = `${height}px`;
  return [surface, surface.getContext("2d", { alpha })!];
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
