import { ThemeMode } from "../../src/core/theme/ThemeMode";
import { ClassicRhythmDisplayStyle } from "../../src/music/notation/ClassicRhythmDisplayStyle";
import { HandwrittenRhythmDisplayStyle } from "../../src/music/notation/HandwrittenRhythmDisplayStyle";
import { JazzRhythmDisplayStyle } from "../../src/music/notation/JazzRhythmDisplayStyle";
import { ModernRhythmDisplayStyle } from "../../src/music/notation/ModernRhythmDisplayStyle";
import type { RhythmDisplayStyle } from "../../src/music/notation/RhythmDisplayStyle";
import { StaffRenderer } from "../../src/music/staff/StaffRenderer";
import { type Piece, pieces } from "./pieces";

const styles = [
  new ModernRhythmDisplayStyle(),
  new ClassicRhythmDisplayStyle(),
  new HandwrittenRhythmDisplayStyle(),
  new JazzRhythmDisplayStyle(),
];

function drawPiece({ title, width, height, staff }: Piece, style: RhythmDisplayStyle, theme: ThemeMode): HTMLElement {
  const canvas = document.createElement("canvas");
  canvas.width = width * devicePixelRatio;
  canvas.height = height * devicePixelRatio;
  canvas.style.width = `${width}px`;
  const renderer = new StaffRenderer(style, theme, staff.isTwoStaffSystem());
  renderer.setDimensions(canvas.width, canvas.height, () => renderer.renderStaff(staff, canvas.getContext("2d")!));
  const figure = document.createElement("figure");
  const caption = document.createElement("figcaption");
  caption.textContent = title;
  figure.append(caption, canvas);
  return figure;
}

for (const theme of [ThemeMode.Light, ThemeMode.Dark]) {
  for (const style of styles) {
    const section = document.createElement("section");
    section.className = theme;
    section.id = `${style.toString()}-${theme}`;
    const heading = document.createElement("h2");
    heading.textContent = `${style.toString()}, ${theme}`;
    section.append(heading, ...pieces.map((piece) => drawPiece(piece, style, theme)));
    document.body.append(section);
  }
}
