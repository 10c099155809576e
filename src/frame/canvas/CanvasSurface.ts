import { watchResolution } from "./watchResolution";

/**
 * Draws one picture on a canvas of which `pixelRatio` pixels make a CSS pixel. Times are milliseconds on the clock of the
 * display's frames. A picture in a new size has the time 0; the time of the previous one is 0 at first and after a rest.
 * An animation rests from a picture for which this returns false until the view is invalidated.
 */
export type DrawCallback = (
  context: CanvasRenderingContext2D,
  pixelRatio: number,
  timestampMs: number,
  previousTimestampMs: number,
) => boolean | void;

/** The operations that a `CanvasView` offers to others. */
export interface CanvasViewHandle {
  /** Absent until the view is shown. */
  getCanvasContext(): CanvasRenderingContext2D | undefined;
  /** How many pixels of the canvas make a CSS pixel of the page around it. */
  getPixelRatio(): number;
  /** Draws once more, on the next frame. */
  invalidate(): void;
}

interface SurfaceOptions {
  /** In CSS pixels. The surface follows the box around its canvas when absent. */
  readonly width: number | undefined;
  readonly height: number | undefined;
  readonly transparent: boolean;
  readonly animated: boolean;
  readonly draw: DrawCallback | undefined;
}

/** The drawing surface of a `CanvasView` and the frames on which it is drawn. */
export class CanvasSurface implements CanvasViewHandle {
  private context: CanvasRenderingContext2D | undefined;
  private pixelRatio = 1;
  private draw: DrawCallback | undefined;
  private animated = false;
  private previousTimestampMs = 0;
  private request: number | undefined;
  private boxObserver: ResizeObserver | undefined;
  private stopWatching: (() => void) | undefined;

  /** Gives the surface its size, which clears it, and draws at once. */
  open(canvas: HTMLCanvasElement, { width, height, transparent, animated, draw }: SurfaceOptions): void {
    this.context = canvas.getContext("2d", { alpha: transparent }) ?? undefined;
    this.animated = animated;
    this.draw = draw;
    this.previousTimestampMs = 0;
    const box = canvas.parentElement!;
    // Older browsers do not tell the CSS zoom, or not when it changes.
    const tellsZoom = "currentCSSZoom" in box && "devicePixelContentBoxSize" in ResizeObserverEntry.prototype;
    let fitted = "";
    const fit = () => {
      const pixelRatio = devicePixelRatio * (tellsZoom ? box.currentCSSZoom : 1);
      // A hidden box has no size on the page, so the page is asked only for what is not given.
      const dotsWide = Math.round((width ?? box.clientWidth) * pixelRatio);
      const dotsHigh = Math.round((height ?? box.clientHeight) * pixelRatio);
      const fitting = [pixelRatio, dotsWide, dotsHigh].join();
      if (fitting === fitted) return;
      fitted = fitting;
      this.pixelRatio = pixelRatio;
      [canvas.width, canvas.height] = [dotsWide, dotsHigh];
      // It lies on whole dots, wherever its box begins, or the page would blur it. Browsers cut lengths off, so each gets a
      // trace more.
      canvas.style.width = `${(dotsWide + 0.01) / pixelRatio}px`;
      canvas.style.height = `${(dotsHigh + 0.01) / pixelRatio}px`;
      this.drawFrame(0);
    };
    fit();
    // The graphics processor may fail, or lose everything while a laptop sleeps.
    canvas.oncontextrestored = () => this.invalidate();
    this.stopWatching = watchResolution(fit);
    this.boxObserver = new ResizeObserver(fit);
    this.boxObserver.observe(box, { box: tellsZoom ? "device-pixel-content-box" : "content-box" });
  }

  close(): void {
    if (this.context) this.context.canvas.oncontextrestored = null;
    this.stopWatching?.();
    this.boxObserver?.disconnect();
    if (this.request !== undefined) cancelAnimationFrame(this.request);
    this.request = undefined;
  }

  getCanvasContext(): CanvasRenderingContext2D | undefined {
    return this.context;
  }

  getPixelRatio(): number {
    return this.pixelRatio;
  }

  invalidate(): void {
    this.request ??= requestAnimationFrame((timestampMs) => {
      this.request = undefined;
      this.drawFrame(timestampMs);
    });
  }

  private drawFrame(timestampMs: number): void {
    if (!this.context || !this.draw) return;
    const goesOn = this.draw(this.context, this.pixelRatio, timestampMs, this.previousTimestampMs) !== false;
    // While the window changes its size, the animation goes on at its own speed.
    this.previousTimestampMs = goesOn ? timestampMs || this.previousTimestampMs : 0;
    if (this.animated && goesOn) this.invalidate();
  }
}
