import { AppId } from "../../core/AppId";
import { debugLogging } from "../../core/build";
import { Log } from "../../core/errors/Log";
import { getAppThemedColor } from "../../core/theme/appColors";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { uptimeMilliseconds } from "../../core/utils/time";
import { Paint } from "../notation/Paint";
import type { RhythmDisplayStyle } from "../notation/RhythmDisplayStyle";
import type { Mark, Size } from "./Mark";
import type { StaffMetrics } from "./measureStaff";
import { paintMarks } from "./paintMarks";
import { StaffPictures } from "./StaffPictures";

/** Draws symbols of rhythm in one style and theme. After a change of size it draws nothing until its pictures are ready. */
export abstract class RhythmRenderer {
  /** Absent until they are ready. */
  protected pictures: StaffPictures | undefined;
  protected readonly style: RhythmDisplayStyle;
  private width = 0;
  private height = 0;
  private readonly staffLinePaint: Paint;
  private readonly symbolPaint: Paint;
  /** The pictures that the latest change asked for. */
  private loading: Promise<StaffPictures> | undefined;

  constructor(style: RhythmDisplayStyle, theme: ThemeMode) {
    this.style = style;
    this.staffLinePaint = new Paint(getAppThemedColor(AppId.KIV, theme, "DrillStaffLineColor"));
    this.symbolPaint = new Paint(getAppThemedColor(AppId.KIV, theme, "DrillStaffSymbolColor"));
  }

  /** What its log lines begin with. */
  protected abstract readonly name: string;

  protected abstract measure(style: RhythmDisplayStyle, width: number, height: number): StaffMetrics;

  /** In canvas pixels. `onReady` is called only when something changes. */
  setDimensions(width: number, height: number, onReady?: () => void): void {
    if (width === this.width && height === this.height) return;
    this.width = width;
    this.height = height;
    void this.calculateThings().then(onReady);
  }

  private async calculateThings(): Promise<void> {
    this.pictures = undefined;
    this.loading = undefined;
    if (this.width <= 0) return;
    const { name, width, height, style } = this;
    const startMs = uptimeMilliseconds();
    if (debugLogging) Log.D(`${name}: calculating things for w:${width}, h: ${height}, style: ${style.toString()}`);
    this.loading = StaffPictures.load(this.measure(style, width, height));
    // Another change may come in between. Whoever waits, waits for the last one.
    let pictures: StaffPictures | undefined;
    for (let awaited; awaited !== this.loading;) {
      awaited = this.loading;
      pictures = await awaited;
    }
    this.pictures = pictures;
    if (debugLogging) Log.D(`${name}: things calculated in ${uptimeMilliseconds() - startMs} ms`);
  }

  /**
   * The size to draw in. The canvas has the last word, since a zoom gives it another number of pixels than its renderer
   * was told; one that has none yet is hidden.
   */
  protected getSizeOn({ canvas }: CanvasRenderingContext2D): Size {
    return canvas.width > 0 && canvas.height > 0 ? canvas : { width: this.width, height: this.height };
  }

  /** Replaces all that the canvas shows. */
  protected paint(
    context: CanvasRenderingContext2D,
    pictures: StaffPictures,
    staffLines: readonly Mark[],
    symbols: readonly Mark[],
  ): void {
    context.clearRect(0, 0, context.canvas.width, context.canvas.height);
    this.staffLinePaint.applyTo(context);
    paintMarks(context, staffLines, pictures);
    this.staffLinePaint.revert(context);
    this.symbolPaint.applyTo(context);
    paintMarks(context, symbols, pictures);
    this.symbolPaint.revert(context);
  }
}
