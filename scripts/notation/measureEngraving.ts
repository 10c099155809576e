import { noteHeadSize } from "../../src/music/notation/drawingSizes";
import type { Engraving } from "../../src/music/notation/NotationArtwork";
import { getMiddle, scaleToFit } from "./drawOutline";
import type { GlyphName, MusicFont, Point } from "./MusicFont";

/** The thicknesses and distances that the makers of a font recommend, in staff spaces. */
export function measureEngraving(font: MusicFont): Engraving {
  const staffLine = font.getDefault("staffLineThickness");
  return {
    staffLine,
    stem: font.getDefault("stemThickness"),
    barLine: font.getDefault("thinBarlineThickness"),
    thickBarLine: font.getDefault("thickBarlineThickness"),
    barLineGap: font.getDefault("barlineSeparation"),
    ledgerLine: font.getDefault("legerLineThickness"),
    ledgerLineLength: measureLedgerLine(font, "noteheadBlack"),
    wholeNoteLedgerLineLength: measureLedgerLine(font, "noteheadWhole"),
    halfNoteStem: measureStem(font, "noteheadHalf"),
    quarterNoteStem: measureStem(font, "noteheadBlack"),
  };
}

function measureLedgerLine(font: MusicFont, head: GlyphName): number {
  const { left, right } = font.getInk(head);
  return round(right - left + 2 * font.getDefault("legerLineExtension"));
}

/** From the middle of the head, as it is drawn, to the middle of the stem's foot. */
export function measureStem(font: MusicFont, head: GlyphName): Point {
  const ink = font.getInk(head);
  const scale = scaleToFit(ink, noteHeadSize);
  const corner = font.getAnchor(head, "stemUpSE");
  const middle = getMiddle(ink);
  return {
    x: round((corner.x - middle.x) * scale - font.getDefault("stemThickness") / 2),
    y: round((corner.y - middle.y) * scale),
  };
}

const round = (value: number) => Number(value.toFixed(3));
