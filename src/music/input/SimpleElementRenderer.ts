import type { RhythmDisplayStyle } from "../notation/RhythmDisplayStyle";
import { type Mark, rectangle } from "../staff/Mark";
import { measureStaff } from "../staff/measureStaff";
import { RhythmRenderer } from "../staff/RhythmRenderer";
import { getLine, layoutSimpleElement, type SimpleElement } from "./layoutSimpleElement";

/** Draws the faces of the keys on which rhythms are written: one symbol each, as it will stand on the staff. */
export class SimpleElementRenderer extends RhythmRenderer {
  protected readonly name = "SimpleElementRenderer";

  /** A key shows its symbol as large as a staff does that is half as high again. */
  protected measure(style: RhythmDisplayStyle, width: number, height: number) {
    return measureStaff(style, width, 1.5 * height, false);
  }

  /** Tells whether it was ready to draw. Some symbols need a piece of their staff line to be recognised. */
  renderElement(element: SimpleElement, context: CanvasRenderingContext2D, withStaffLine: boolean): boolean {
    const { width, height } = this.getSizeOn(context);
    if (!this.pictures || height <= 0) return false;
    const metrics = this.measure(this.style, width, height);
    const pictures = this.pictures.inSizeOf(metrics);
    const symbols = layoutSimpleElement(element, { width, height }, metrics, (text) => pictures.getTupletText(text));
    const staffLines: Mark[] = [];
    if (withStaffLine) {
      const length = Math.round(width * 0.4);
      const y = Math.round(height * getLine(element)) - Math.floor(metrics.staffLineHeight / 2);
      staffLines.push(rectangle(Math.round((width - length) / 2), y, length, metrics.staffLineHeight));
    }
    this.paint(context, pictures, staffLines, symbols);
    return true;
  }
}
