import { notationArtwork, type NotationArtwork, type StyleId } from "./NotationArtwork";

/** One hand in which music is engraved: its drawings and its proportions. */
export abstract class NotationStyle {
  readonly styleId: StyleId;
  protected readonly artwork: NotationArtwork;

  constructor(styleId: StyleId) {
    this.styleId = styleId;
    this.artwork = notationArtwork[styleId];
  }

  toString(): string {
    return this.styleId;
  }

  /** In thicknesses of the staff line. */
  getNoteStemWidth(): number {
    return this.inStaffLines(this.artwork.engraving.stem);
  }

  protected inStaffLines(staffSpaces: number): number {
    return staffSpaces / this.artwork.engraving.staffLine;
  }
}
