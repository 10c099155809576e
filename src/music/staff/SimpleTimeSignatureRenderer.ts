import { AppId } from "../../core/AppId";
import { AppUtils } from "../../core/AppUtils";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import type { RhythmDisplayStyle } from "../notation/RhythmDisplayStyle";
import type { TimeSignature } from "../rhythm/TimeSignature";
import { layoutTimeSignature } from "./layoutTimeSignature";
import type { PictureName, Size } from "./Mark";

/** Draws the two numbers of a time signature without a staff, in one style, theme and height. */
export class SimpleTimeSignatureRenderer {
  private constructor(
    private readonly style: RhythmDisplayStyle,
    private readonly digit: Size,
    private readonly bitmaps: ReadonlyMap<PictureName, HTMLCanvasElement>,
  ) {}

  /** `height` is in canvas pixels. */
  static async load(style: RhythmDisplayStyle, theme: ThemeMode, height: number): Promise<SimpleTimeSignatureRenderer> {
    const color = AppUtils.getAppThemedColor(AppId.KIV, theme, "CustomDrillsFormTimeSignatureButtonSymbolColor");
    const width = Math.round(0.27 * height);
    const digit = { width, height: Math.round(1.6 * width) };
    const loading = Array.from({ length: 10 }, async (_, number) => {
      const bitmap = await style.getTimeSignatureBitmap(number, color, digit.width, digit.height);
      return [`digit ${number}`, bitmap] as const;
    });
    return new SimpleTimeSignatureRenderer(style, digit, new Map(await Promise.all(loading)));
  }

  /** In the middle of the canvas, in place of all that it shows. */
  renderElement(timeSignature: TimeSignature, context: CanvasRenderingContext2D): void {
    const { style, digit, bitmaps } = this;
    const { canvas } = context;
    // On a staff a digit is as wide as a note head is high.
    const metrics = { style, digit, head: { height: digit.width } };
    const pictures = layoutTimeSignature(timeSignature, canvas.width / 2, canvas.height / 2, metrics);
    context.clearRect(0, 0, canvas.width, canvas.height);
    context.imageSmoothingQuality = "high";
    for (const { name, x, y, width, height } of pictures) context.drawImage(bitmaps.get(name)!, x, y, width, height);
  }
}
