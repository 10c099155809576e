/*
 * Checks StaffPictures against stubbed browser objects, since the tests paint on no real canvas.
 * The first test paints the listed symbols in four styles and works out from the path text and the
 * transform how much of the box each one covers. The second measures a tuplet text with a fake
 * context whose sizes are known.
 */
import { expect, test, vi } from "vitest";
import { RhythmDisplayStyle } from "../notation/RhythmDisplayStyle";
import { type PictureName, picture } from "./Mark";
import { measureStaff } from "./measureStaff";
import { StaffPictures } from "./StaffPictures";

const names: readonly PictureName[] = [
  ...[1, 2, 4].map((length) => `head ${length}` as const),
  ...[8, 16, 32].map((length) => `flag ${length}` as const),
  ...[1, 2, 4, 8, 16, 32].map((length) => `rest ${length}` as const),
  ...Array.from({ length: 10 }, (_, digit) => `digit ${digit}` as const),
  "dot",
  "percussion_clef",
  "staves",
];

test.each([
  new RhythmDisplayStyle("modern"),
  new RhythmDisplayStyle("classic"),
  new RhythmDisplayStyle("handwritten"),
  new RhythmDisplayStyle("jazz"),
])("every symbol of a staff has a drawing in the %s style, and it fills its box", async (style) => {
  // A rejected font must not stop load(), which catches the error and still hands out the
  // pictures.
  vi.stubGlobal("document", { fonts: { load: () => Promise.reject(new Error("offline")) } });
  vi.stubGlobal(
    "Path2D",
    class {
      /**
       * Keeps the path text, so that the test can read back what was passed to fill().
       */
      constructor(readonly outline: string) {}
    },
  );
  const pictures = await StaffPictures.load(measureStaff(style, 500, 120, false));
  const context = { setTransform: vi.fn(), resetTransform: vi.fn(), fill: vi.fn() };
  for (const name of names) {
    pictures.paint(context as unknown as CanvasRenderingContext2D, picture(name, 10, 20, { width: 30, height: 40 }));
    const [{ outline }] = context.fill.mock.lastCall as [{ outline: string }];
    const [scaleX, , , scaleY, x, y] = context.setTransform.mock.lastCall as number[];
    expect([x, y]).toEqual([10, 20]);
    // Even places are taken as x and odd ones as y. That holds only while the path consists of
    // whole coordinate pairs: a command with a single number would swap the two from there on.
    const numbers = outline.match(/-?[\d.]+/g)!.map(Number);
    const right = (Math.max(...numbers.filter((_, i) => i % 2 === 0)) * scaleX!) / 30;
    const bottom = (Math.max(...numbers.filter((_, i) => i % 2 === 1)) * scaleY!) / 40;
    // Some only reach the middle of their box, where the line of the staff is.
    const fitsBox = Math.min(right, bottom) > 0.45 && Math.max(right, bottom) < 1.01;
    // The name is compared too, so that a failure tells which symbol it was.
    expect([name, fitsBox]).toEqual([name, true]);
  }
});

test("a ratio that no exercise has is measured when a polyrhythm needs it", async () => {
  const context = {
    font: "",
    measureText: (text: string) => ({
      width: 10.2 * text.length,
      actualBoundingBoxAscent: 20,
      actualBoundingBoxDescent: 0.5,
    }),
  };
  const canvas = { style: {}, getContext: () => context };
  vi.stubGlobal("document", { fonts: { load: () => Promise.resolve([]) }, createElement: () => canvas });
  vi.stubGlobal("window", {});
  const pictures = await StaffPictures.load(measureStaff(new RhythmDisplayStyle("jazz"), 500, 120, false));
  // Four characters of 10.2 make 40.8, rounded up to 41, and 20 + 0.5 becomes 21. The ascent is
  // not rounded.
  expect(pictures.getTupletText("11:8")).toEqual({ width: 41, height: 21, ascent: 20 });
  expect(context.font).toMatch(/^\d+px JazzTuplets$/);
});
