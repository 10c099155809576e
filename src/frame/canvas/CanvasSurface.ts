/**
 * Draws one picture. Times are milliseconds on the clock of the display's frames. The first picture has the time 0; the
 * time of the previous one is 0 also after a rest. An animation rests from a picture for which this returns false until
 * the view is invalidated.
 */
export type DrawCallback = (
  context: CanvasRenderingContext2D,
  frameCount: number,
  timestampMs: number,
  previousTimestampMs: number,
) => boolean | void;

/** The operations that a `CanvasView` offers to others. */
export interface CanvasViewHandle {
  /** Absent until the view is shown. */
  getCanvasContext(): CanvasRenderingContext2D | undefined;
  /** Draws once more, on the next frame. */
  invalidate(): void;
}

interface SurfaceOptions {
  /** In CSS pixels. The surface follows the box of its canvas when absent. */
  readonly width: number | undefined;
  readonly height: number | undefined;
  readonly pixelRatio: number;
  readonly transparent: boolean;
  readonly animated: boolean;
  readonly draw: DrawCallback | undefined;
}

/** The drawing surface of a `CanvasView` and the frames on which it is drawn. */
export class CanvasSurface implements CanvasViewHandle {
  private context: CanvasRenderingContext2D | undefined;
  private draw: DrawCallback | undefined;
  private animated = false;
  private frameCount = 0;
  private previousTimestampMs = 0;
  private request: number | undefined;
  private boxObserver: ResizeObserver | undefined;

  /** Gives the surface its size, which clears it, and draws at once. */
  open(canvas: HTMLCanvasElement, { width, height, pixelRatio, transparent, animated, draw }: SurfaceOptions): void {
    this.context = canvas.getContext("2d", { alpha: transparent }) ?? undefined;
    this.animated = animated;
    this.draw = draw;
    // A hidden canvas has no size on the page, so the page is asked only for what is not given.
    const getWidth = () => Math.round((width ?? canvas.clientWidth) * pixelRatio);
    const getHeight = () => Math.round((height ?? canvas.clientHeight) * pixelRatio);
    const resize = () => {
      [canvas.width, canvas.height] = [getWidth(), getHeight()];
      this.drawFrame(0);
    };
    resize();
    // The graphics processor may fail, or lose everything while a laptop sleeps.
    canvas.oncontextrestored = () => this.invalidate();
    if (width !== undefined && height !== undefined) return;
    this.boxObserver = new ResizeObserver(() => {
      if (canvas.width !== getWidth() || canvas.height !== getHeight()) resize();
    });
    this.boxObserver.observe(canvas);
  }

  close(): void {
    if (this.context) this.context.canvas.oncontextrestored = null;
    this.boxObserver?.disconnect();
    if (this.request !== undefined) cancelAnimationFrame(this.request);
    this.request = undefined;
  }

  getCanvasContext(): CanvasRenderingContext2D | undefined {
    return this.context;
  }

  invalidate(): void {
    this.request ??= requestAnimationFrame((timestampMs) => {
      this.request = undefined;
      this.drawFrame(timestampMs);
    });
  }

  private drawFrame(timestampMs: number): void {
    if (!this.context || !this.draw) return;
    const goesOn = this.draw(this.context, this.frameCount, timestampMs, this.previousTimestampMs) !== false;
    this.frameCount++;
    this.previousTimestampMs = goesOn ? timestampMs : 0;
    if (this.animated && goesOn) this.invalidate();
  }
}
