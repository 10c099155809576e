import { getCanvasAndContext } from "../../core/utils/canvas";
import type { SymbolName } from "../notation/drawingSizes";
import { notationArtwork } from "../notation/NotationArtwork";
import { type Outline, paintOutline, readOutline } from "../notation/Outline";
import type { RhythmDisplayStyle } from "../notation/RhythmDisplayStyle";
import type { Picture, PictureName, Size } from "./Mark";
import type { StaffMetrics } from "./measureStaff";

/** A number or ratio as it is printed at a tuplet. */
interface TupletText extends Size {
  /** From the top of the ink to the line that the digits stand on. */
  readonly ascent: number;
}

/**
 * The drawings that staves are put together from, in one style and size. They stay outlines: one is painted several times
 * as fast as a bitmap is copied, and without any bitmap a new size is ready at once.
 */
export class StaffPictures {
  private readonly metrics: StaffMetrics;
  private readonly outlines: Map<PictureName, Outline>;
  /** All sizes that were asked for, this one among them, by the height of a head. */
  private readonly sizes: Map<number, StaffPictures>;
  private readonly tupletTexts = new Map<string, TupletText>();

  private constructor(metrics: StaffMetrics, sibling?: StaffPictures) {
    this.metrics = metrics;
    this.outlines = sibling?.outlines ?? new Map<PictureName, Outline>();
    this.sizes = sibling?.sizes ?? new Map<number, StaffPictures>();
    this.sizes.set(metrics.head.height, this);
  }

  static async load(metrics: StaffMetrics): Promise<StaffPictures> {
    const pictures = new StaffPictures(metrics);
    // Text on a canvas does not wait for its font. But without the font, a staff still is better than none.
    await document.fonts.load(pictures.getTupletFont()).catch(() => undefined);
    return pictures;
  }

  /** The same style in another size. There is nothing to wait for: the font is there. */
  inSizeOf(metrics: StaffMetrics): StaffPictures {
    return this.sizes.get(metrics.head.height) ?? new StaffPictures(metrics, this);
  }

  /** Measured when it is first needed: polyrhythms have ratios that no bar of an exercise can hold. */
  getTupletText(text: string): TupletText {
    let tupletText = this.tupletTexts.get(text);
    if (!tupletText) {
      const [, context] = getCanvasAndContext(1, 1);
      context.font = this.getTupletFont();
      const { width, actualBoundingBoxAscent: ascent, actualBoundingBoxDescent } = context.measureText(text);
      tupletText = { width: Math.ceil(width), height: Math.ceil(ascent + actualBoundingBoxDescent), ascent };
      this.tupletTexts.set(text, tupletText);
    }
    return tupletText;
  }

  paint(context: CanvasRenderingContext2D, { name, x, y, width, height, isUpsideDown }: Picture): void {
    if (name.startsWith("tuplet ")) {
      const text = name.slice("tuplet ".length);
      context.font = this.getTupletFont();
      context.fillText(text, x, y + this.getTupletText(text).ascent);
      return;
    }
    const outline = this.getOutline(name);
    if (isUpsideDown) paintOutline(context, outline, x, y + height, width, -height);
    else paintOutline(context, outline, x, y, width, height);
  }

  private getTupletFont(): string {
    const { style, head } = this.metrics;
    return `${Math.round(head.height * style.getTupletTextSize())}px ${style.getTupletFontName()}`;
  }

  private getOutline(name: PictureName): Outline {
    let outline = this.outlines.get(name);
    if (!outline) {
      outline = readOutline(findDrawing(this.metrics.style, name));
      this.outlines.set(name, outline);
    }
    return outline;
  }
}

/** The SVG text of any picture but the number of a tuplet, which is set in a font. */
export function findDrawing({ styleId }: RhythmDisplayStyle, name: PictureName): string {
  const { noteHeads, flags, rests, digits, symbols } = notationArtwork[styleId];
  const [kind, key] = name.split(" ") as [string, string?];
  if (key === undefined) return symbols[name as SymbolName];
  const drawings: Readonly<Record<string, Readonly<Record<string, string>>>> = {
    head: noteHeads,
    flag: flags,
    rest: rests,
    digit: Object.fromEntries(digits.entries()),
  };
  return drawings[kind]![key]!;
}
