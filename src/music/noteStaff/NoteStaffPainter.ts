import { drawRoundedRect } from "../../core/utils/canvas";
import { notationArtwork } from "../notation/NotationArtwork";
import type { NotesDisplayStyle } from "../notation/NotesDisplayStyle";
import { type Outline, paintOutline, readOutline } from "../notation/Outline";
import { ReadingNoteValue } from "../pitch/ReadingNoteValue";
import type { NoteLabel } from "./NoteLabel";
import { type Drawing, type NoteStaffMark, type NoteStaffMarks, opaque } from "./NoteStaffMarks";

// Labels are set in one size and scaled, so that each is measured only once.
const typeSize = 100;
const nameFont = `${typeSize}px Roboto`;
const signFont = `${typeSize}px Accidentals`;
/** Below the middle of the capitals. All names share it, whatever their letters reach above or below. */
const nameBaseline = 0.355 * typeSize;
const signBaseline = 0.25 * typeSize;

/** Paints the marks of a five-line staff in one style. Its drawings stay outlines, so any size is ready at once. */
export class NoteStaffPainter {
  private readonly outlines: Readonly<Record<Drawing, Outline>>;
  private readonly textWidths = new Map<string, number>();
  /** Text on a canvas does not wait for its font. A staff that is painted only once is painted again after this. */
  readonly fontsLoaded: Promise<void>;
  hasFonts = false;

  constructor(style: NotesDisplayStyle) {
    const { clefs, accidentals, noteHeads } = notationArtwork[style.styleId];
    this.outlines = {
      gClef: readOutline(clefs.G2),
      fClef: readOutline(clefs.F4),
      cClef: readOutline(clefs.C3),
      sharp: readOutline(accidentals.sharp),
      flat: readOutline(accidentals.flat),
      natural: readOutline(accidentals.natural),
      whole: readOutline(noteHeads[ReadingNoteValue.WholeNote]),
      half: readOutline(noteHeads[ReadingNoteValue.HalfNote]),
      quarter: readOutline(noteHeads[ReadingNoteValue.QuarterNote]),
    };
    // A font comes in one file for each alphabet, and only those of the given letters are fetched.
    const fonts = [document.fonts.load(nameFont, "CД"), document.fonts.load(signFont, "#b")];
    this.fontsLoaded = Promise.allSettled(fonts).then(() => {
      this.textWidths.clear();
      this.hasFonts = true;
    });
  }

  paint(context: CanvasRenderingContext2D, marks: NoteStaffMarks, pixelRatio: number): void {
    let color = "";
    let alpha = opaque;
    for (let i = 0; i < marks.count; i++) {
      const mark = marks.at(i);
      // The browser reads a colour anew each time that it is set.
      if (mark.color !== color) context.fillStyle = color = mark.color;
      if (mark.alpha !== alpha) context.globalAlpha = (alpha = mark.alpha) / opaque;
      this.paintMark(context, mark, pixelRatio);
    }
    context.globalAlpha = 1;
  }

  private paintMark(context: CanvasRenderingContext2D, mark: Readonly<NoteStaffMark>, pixelRatio: number): void {
    const { shape, x, y, width, height } = mark;
    switch (shape) {
      case "staffLine":
      case "ledgerLine":
      case "stem":
      case "barLine":
        return context.fillRect(x, y, width, height);
      case "cursor":
        return drawRoundedRect(context, x, y, width, height, width / 4);
      case "disc":
        return paintRing(context, mark, width / 2);
      case "ring":
        return paintRing(context, mark, 2 * pixelRatio);
      case "label":
        return this.paintLabel(context, mark, mark.label!);
      default:
        return paintOutline(context, this.outlines[shape], x, y, width, height);
    }
  }

  private paintLabel(context: CanvasRenderingContext2D, box: Readonly<NoteStaffMark>, { name, sign }: NoteLabel): void {
    const nameWidth = this.getTextWidth(context, nameFont, name);
    const width = nameWidth + (sign ? this.getTextWidth(context, signFont, sign) : 0);
    const scale = Math.min(box.height / typeSize, box.width / width);
    context.setTransform(scale, 0, 0, scale, box.x + (box.width - scale * width) / 2, box.y + box.height / 2);
    context.font = nameFont;
    context.fillText(name, 0, nameBaseline);
    if (sign) {
      context.font = signFont;
      context.fillText(sign, nameWidth, signBaseline);
    }
    context.resetTransform();
  }

  private getTextWidth(context: CanvasRenderingContext2D, font: string, text: string): number {
    let width = this.textWidths.get(text);
    if (width === undefined) {
      context.font = font;
      width = context.measureText(text).width;
      this.textWidths.set(text, width);
    }
    return width;
  }
}

function paintRing(context: CanvasRenderingContext2D, { x, y, width }: Readonly<NoteStaffMark>, thickness: number) {
  const radius = width / 2;
  context.beginPath();
  context.arc(x + radius, y + radius, radius, 0, 2 * Math.PI);
  if (thickness < radius) context.arc(x + radius, y + radius, radius - thickness, 2 * Math.PI, 0, true);
  context.fill();
}
