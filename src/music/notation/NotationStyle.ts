import { Utils } from "../../core/utils/Utils";
import { notationArtwork, type NotationArtwork, type StyleId } from "./NotationArtwork";

const black = "#000000";

/** One hand in which music is engraved: its drawings, in any size and colour, and its proportions. */
export abstract class NotationStyle {
  readonly styleId: StyleId;
  protected readonly artwork: NotationArtwork;

  constructor(styleId: StyleId) {
    this.styleId = styleId;
    this.artwork = notationArtwork[styleId];
  }

  /** Whether both draw the same staves in the same hand. */
  abstract equals(other: unknown): boolean;

  toString(): string {
    return this.styleId;
  }

  /** In thicknesses of the staff line. */
  getNoteStemWidth(): number {
    return this.inStaffLines(this.artwork.engraving.stem);
  }

  /** The drawing stretched over a canvas of that size. It stays empty when the browser cannot read the drawing. */
  async getBitmap(svgText: string, width: number, height: number, color: string): Promise<HTMLCanvasElement> {
    const [canvas, context] = Utils.getCanvasAndContext(width, height);
    const image = Utils.getImageFromSvg(svgText.replace(`fill="${black}"`, `fill="${color}"`));
    const isReadable = await new Promise<boolean>((resolve) => {
      image.onload = () => resolve(true);
      image.onerror = () => resolve(false);
    });
    if (isReadable) context.drawImage(image, 0, 0, width, height);
    return canvas;
  }

  /** The same of one drawing out of several. */
  protected getBitmapOf(
    drawings: Readonly<Record<number, string>>,
    key: number,
    width: number,
    height: number,
    color: string,
  ): Promise<HTMLCanvasElement> {
    const drawing = drawings[key];
    if (!drawing) throw new Error("Invalid value");
    return this.getBitmap(drawing, width, height, color);
  }

  protected inStaffLines(staffSpaces: number): number {
    return staffSpaces / this.artwork.engraving.staffLine;
  }
}
