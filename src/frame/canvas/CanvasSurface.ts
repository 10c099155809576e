import { Utils } from "../../core/utils/Utils";

/** Draws one picture. Times are milliseconds on the clock of the display's frames; the first picture gets 0. */
export type DrawCallback = (
  context: CanvasRenderingContext2D,
  frameCount: number,
  timestampMs: number,
  previousTimestampMs: number,
) => void;

/** What others can ask of a `CanvasView`. */
export interface CanvasViewHandle {
  /** Absent until the view is shown. */
  getCanvasContext(): CanvasRenderingContext2D | undefined;
  /** Draws on every frame of the display, or no longer. */
  animate(animated: boolean): void;
  /** Draws once more, on the next frame. */
  invalidate(): void;
}

/** The drawing surface of a `CanvasView` and the frames on which it is drawn. */
export class CanvasSurface implements CanvasViewHandle {
  private context: CanvasRenderingContext2D | undefined;
  private draw: DrawCallback | undefined;
  private animated = false;
  private frameCount = 0;
  private previousTimestampMs = 0;
  private request: number | undefined;

  /** Makes the surface as fine as the screen, which clears it, and draws at once. */
  open(canvas: HTMLCanvasElement, transparent: boolean, animated: boolean, draw: DrawCallback | undefined): void {
    [, this.context] = Utils.getCanvasAndContext(-1, -1, transparent, true, canvas);
    this.animated = animated;
    this.draw = draw;
    this.drawFrame(0);
  }

  close(): void {
    if (this.request !== undefined) cancelAnimationFrame(this.request);
    this.request = undefined;
  }

  getCanvasContext(): CanvasRenderingContext2D | undefined {
    return this.context;
  }

  animate(animated: boolean): void {
    if (animated === this.animated) return;
    this.animated = animated;
    if (animated) this.invalidate();
  }

  invalidate(): void {
    this.request ??= requestAnimationFrame((timestampMs) => {
      this.request = undefined;
      this.drawFrame(timestampMs);
    });
  }

  private drawFrame(timestampMs: number): void {
    if (!this.context || !this.draw) return;
    this.draw(this.context, this.frameCount, timestampMs, this.previousTimestampMs);
    this.frameCount++;
    this.previousTimestampMs = timestampMs;
    if (this.animated) this.invalidate();
  }
}
