import { noteHeadSize, type SymbolName } from "../../src/music/notation/drawingSizes";
import type { NotationArtwork } from "../../src/music/notation/NotationArtwork";
import { drawOutline, getMiddle, inkAt, scaleToFit, type Place, type Sheet, type Size } from "./drawOutline";
import { measureEngraving, measureStem } from "./measureEngraving";
import type { GlyphName, MusicFont, OutlineStep } from "./MusicFont";

const flagSize = { width: 3.2, height: 4.8 };
const restSize = { width: 2, height: 4.2 };
const digitSize = { width: 1.5, height: 2.4 };

/** The size and the view box of a symbol's drawing. */
const symbolSheets: Readonly<Record<SymbolName, Sheet>> = {
  dot: { width: 200, height: 150, viewBoxWH: "283.5 212.6" },
  staves: { width: 600, height: 400, viewBoxWH: "600 400" },
  percussion_clef: { width: 200, height: 300, viewBoxWH: "283.5 425.2" },
};

/** All that the staves of one style are drawn with. Every drawing fills the box that the renderers ask for. */
export function makeArtwork(font: MusicFont): NotationArtwork {
  const drawInMiddle = (name: GlyphName, size: Size) => drawGlyph(font, name, size, placeInMiddle(font, name, size));
  return {
    engraving: measureEngraving(font),
    noteHeads: {
      1: drawInMiddle("noteheadWhole", noteHeadSize),
      2: drawInMiddle("noteheadHalf", noteHeadSize),
      4: drawInMiddle("noteheadBlack", noteHeadSize),
    },
    flags: {
      8: drawFlag(font, "flag8thUp", 3.21),
      16: drawFlag(font, "flag16thUp", 3.21),
      32: drawFlag(font, "flag32ndUp", 3.915),
    },
    rests: {
      1: drawLongRest(font, "restWhole"),
      2: drawLongRest(font, "restHalf"),
      4: drawRest(font, "restQuarter", 0.889),
      8: drawRest(font, "rest8th", 0.444),
      16: drawRest(font, "rest16th", 0.889),
      32: drawRest(font, "rest32nd", 1.333),
    },
    digits: drawDigits(font),
    symbols: {
      percussion_clef: drawSymbol(font, "percussion_clef", "unpitchedPercussionClef1", { width: 2, height: 3 }),
      dot: drawSymbol(font, "dot", "augmentationDot", noteHeadSize),
      staves: drawBracketHook(font),
    },
    clefs: {
      G2: drawClef(font, "gClef", -1),
      F4: drawClef(font, "fClef", 1),
      C3: drawClef(font, "cClef", 0),
    },
    accidentals: {
      sharp: drawAccidental(font, "accidentalSharp"),
      flat: drawAccidental(font, "accidentalFlat"),
      natural: drawAccidental(font, "accidentalNatural"),
    },
  };
}

function drawGlyph(font: MusicFont, name: GlyphName, size: Size, place: Place, sheet?: Sheet): string {
  return drawOutline(font.getOutline(name), size, place, sheet);
}

function placeInMiddle(font: MusicFont, name: GlyphName, size: Size): Place {
  const ink = font.getInk(name);
  return inkAt(ink, size.width / 2, size.height / 2, scaleToFit(ink, size));
}

function drawSymbol(font: MusicFont, symbol: SymbolName, name: GlyphName, size: Size): string {
  return drawGlyph(font, name, size, placeInMiddle(font, name, size), symbolSheets[symbol]);
}

/** The upper end of the bracket, with the beginning of the bracket's bar that it stands on. */
function drawBracketHook(font: MusicFont): string {
  const size = { width: 2.25, height: 1.5 };
  const ink = font.getInk("bracketTop");
  const scale = scaleToFit(ink, size);
  // Some hooks rise at once, so that they would touch the bar with no more than a corner.
  const right = ink.left + 0.5 / scale;
  const top = ink.bottom + 0.35 / scale;
  const barEnd: OutlineStep[] = [
    { type: "M", points: [{ x: ink.left, y: ink.bottom }] },
    { type: "L", points: [{ x: right, y: ink.bottom }] },
    { type: "L", points: [{ x: right, y: top }] },
    { type: "L", points: [{ x: ink.left, y: top }] },
    { type: "Z", points: [] },
  ];
  const place = { x: -ink.left * scale, y: size.height + ink.bottom * scale, scale };
  return drawOutline([...font.getOutline("bracketTop"), ...barEnd], size, place, symbolSheets.staves);
}

/**
 * The middle of the drawing is the middle of the stem, and its lower edge lies just below the middle of the head. The
 * flag hangs from the top of a stem of the given length.
 */
function drawFlag(font: MusicFont, name: GlyphName, stemLength: number): string {
  const headY = flagSize.height - 0.03;
  const stemTopY = headY - measureStem(font, "noteheadBlack").y - stemLength;
  const ink = font.getInk(name);
  // The tip rounds off the stem. In two of the fonts it would rise far above it and leave a notch.
  const jointY = Math.max(font.getAnchor(name, "stemUpNW").y, ink.top - 0.1);
  // The other end may not reach the head.
  const scale = Math.min(1, (headY - stemTopY - 0.05) / (jointY - ink.bottom));
  const x = (flagSize.width - font.getDefault("stemThickness")) / 2 - ink.left * scale;
  return drawGlyph(font, name, flagSize, { x, y: stemTopY + jointY * scale, scale });
}

/** The staff line is the middle of the drawing: the whole rest hangs from it, the half rest sits on it. */
function drawLongRest(font: MusicFont, name: GlyphName): string {
  const { width, height } = noteHeadSize;
  const ink = font.getInk(name);
  const scale = scaleToFit(ink, { width: width * 0.9, height });
  return drawGlyph(font, name, noteHeadSize, { x: width / 2 - getMiddle(ink).x * scale, y: height / 2, scale });
}

/** The staff line lies 0.9 above the lower edge; `rise` is how high above it the middle of the rest should be. */
function drawRest(font: MusicFont, name: GlyphName, rise: number): string {
  const lineY = restSize.height - 0.9;
  const ink = font.getInk(name);
  const scale = scaleToFit(ink, restSize);
  const halfHeight = ((ink.top - ink.bottom) * scale) / 2;
  const middleY = Math.min(Math.max(lineY - rise, halfHeight), restSize.height - halfHeight);
  return drawGlyph(font, name, restSize, inkAt(ink, restSize.width / 2, middleY, scale));
}

/** All digits shrink alike. They may get slimmer than tall, or "12" would touch the bar line. */
function drawDigits(font: MusicFont): string[] {
  const names = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9].map((digit) => `timeSig${digit}` as GlyphName);
  const inks = names.map((name) => font.getInk(name));
  const widest = Math.max(...inks.map(({ left, right }) => right - left));
  const tallest = Math.max(...inks.map(({ bottom, top }) => top - bottom));
  const slimmest = 1.3 / widest;
  const scale = Math.min(2.1 / tallest, 1.25 * slimmest);
  const xScale = Math.min(scale, slimmest);
  return names.map((name, digit) =>
    drawGlyph(font, name, digitSize, inkAt(inks[digit]!, digitSize.width / 2, digitSize.height / 2, scale, xScale)),
  );
}

/** As wide as the staff is tall and twice as high. `line` is where the clef sits, from the middle line upwards. */
function drawClef(font: MusicFont, name: GlyphName, line: number): string {
  const width = 4 + font.getDefault("staffLineThickness");
  const ink = font.getInk(name);
  const scale = Math.min(1, (width - line) / ink.top, (width + line) / -ink.bottom, width / (ink.right - ink.left));
  return drawGlyph(
    font,
    name,
    { width, height: 2 * width },
    { x: width / 2 - getMiddle(ink).x * scale, y: width - line, scale },
  );
}

/** The middle of the drawing is the height of the note. */
function drawAccidental(font: MusicFont, name: GlyphName): string {
  const width = 2 + font.getDefault("staffLineThickness");
  const height = 2.2 * width;
  const ink = font.getInk(name);
  const scale = Math.min(1, height / 2 / ink.top, height / 2 / -ink.bottom);
  return drawGlyph(font, name, { width, height }, { x: width / 2 - getMiddle(ink).x * scale, y: height / 2, scale });
}
