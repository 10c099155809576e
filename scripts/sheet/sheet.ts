/*
 * Fills a page with captioned canvases: for the light theme and then the dark one, every piece in
 * each rhythm style, followed by every note staff in each notes style. The loops at the end run as
 * soon as the module is loaded. They build the figures of one style and theme, which addSection
 * then appends to the body under a heading. Both kinds of drawing go through createFigure, which
 * makes the canvas and hands it to a callback.
 */
import { DisplayStyle } from "../../src/core/choices/DisplayStyle";
import { ThemeMode } from "../../src/core/theme/ThemeMode";
import { getCanvasAndContext } from "../../src/core/utils/canvas";
import { getNotesDisplayStyle, getRhythmDisplayStyle } from "../../src/music/notation/getDisplayStyle";
import type { RhythmDisplayStyle } from "../../src/music/notation/RhythmDisplayStyle";
import { StaffRenderer } from "../../src/music/staff/StaffRenderer";
import { noteStaves } from "./noteStaves";
import { type Piece, pieces } from "./pieces";

const settings = [DisplayStyle.Modern, DisplayStyle.Classic, DisplayStyle.Handwritten, DisplayStyle.Jazz];
const rhythmStyles = settings.map((setting) => getRhythmDisplayStyle(setting));
const notesStyles = settings.map((setting) => getNotesDisplayStyle(setting));

/** The size is in CSS pixels. */
function createFigure(title: string, width: number, height: number, draw: (canvas: HTMLCanvasElement) => void) {
  const [canvas] = getCanvasAndContext(width, height, { highResolution: true });
  draw(canvas);
  const figure = document.createElement("figure");
  const caption = document.createElement("figcaption");
  caption.textContent = title;
  figure.append(caption, canvas);
  return figure;
}

function drawPiece({ title, width, height, staff }: Piece, style: RhythmDisplayStyle, theme: ThemeMode): HTMLElement {
  return createFigure(title, width, height, (canvas) => {
    const renderer = new StaffRenderer(style, theme, staff.isTwoStaffSystem());
    // The renderer gets the canvas's own pixel counts, not the piece's CSS size, and draws from
    // the callback, once it has been handed these dimensions.
    renderer.setDimensions(canvas.width, canvas.height, () => renderer.renderStaff(staff, canvas.getContext("2d")!));
  });
}

function addSection(name: string, theme: ThemeMode, figures: readonly HTMLElement[]): void {
  const section = document.createElement("section");
  section.className = theme;
  section.id = `${name}-${theme}`;
  const heading = document.createElement("h2");
  heading.textContent = `${name}, ${theme}`;
  section.append(heading, ...figures);
  document.body.append(section);
}

for (const theme of [ThemeMode.Light, ThemeMode.Dark]) {
  for (const style of rhythmStyles) {
    const figures = pieces.map((piece) => drawPiece(piece, style, theme));
    addSection(style.toString(), theme, figures);
  }
  for (const style of notesStyles) {
    const figures = noteStaves.map(({ title, width, height, draw }) =>
      createFigure(title, width, height, (canvas) => void draw(canvas.getContext("2d")!, style, theme)),
    );
    // Without the suffix, a rhythm style and a notes style with the same text would give two
    // sections the same id.
    addSection(`${style.toString()}-notes`, theme, figures);
  }
}
