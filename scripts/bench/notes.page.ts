import { Formatter, Renderer, Stave, StaveNote, Voice } from "vexflow";
import { NotesDisplayStyle } from "../../src/music/notation/NotesDisplayStyle";
import { listMarks, middleX, readPosition } from "../../src/music/noteStaff/readStaffForTests";
import { WrittenDrill } from "../../src/music/noteStaff/scrollingStaffForTests";
import { Clef } from "../../src/music/pitch/Clef";
import { ClefPositions } from "../../src/music/pitch/ClefPositions";
import { KeySignature } from "../../src/music/pitch/KeySignature";
import { median } from "../median";

/** Runs in the browser: plays a drill in A major, and has VexFlow draw the notes that its frames show. */

const width = 600;
const height = 240;
const pixelRatio = 2;
const framesPerAnswer = 7;
const rounds = 40;
/** The browser's clock is too coarse for one frame. */
const framesPerRound = 70;

/** Milliseconds for one frame. */
export interface FrameTimes {
  readonly ours: number;
  readonly rival: number;
  /** The browser turns what was drawn into pixels later; here it is made to do so at once. */
  readonly oursInPixels: number;
}

function createCanvas(): HTMLCanvasElement {
  const canvas = document.createElement("canvas");
  canvas.width = width * pixelRatio;
  canvas.height = height * pixelRatio;
  document.body.append(canvas);
  return canvas;
}

function createOurs() {
  const context = createCanvas().getContext("2d", { alpha: false })!;
  const notes = Array.from({ length: rounds * framesPerRound }, (_, index) => ({
    position: ((index * 7) % 17) - 4,
    key: KeySignature.AMajor,
  }));
  const drill = new WrittenDrill(notes);
  const { renderer } = drill;
  renderer.setDimensionsAndStyle(width * pixelRatio, height * pixelRatio, pixelRatio, new NotesDisplayStyle("modern"));
  drill.wait(8000);
  let frame = 0;
  const drawFrame = () => {
    if (frame++ % framesPerAnswer === 0) drill.answer();
    drill.wait(0);
    renderer.drawThings(context);
  };
  return { context, marks: renderer.marks, drawFrame };
}

/** Notes as VexFlow names them, such as "C/4", and where they are in CSS pixels. */
type VisibleNotes = readonly { key: string; x: number }[];

/** Only the drawing is timed: VexFlow too may keep its layout while the same notes move. */
function createVexFlow() {
  const canvas = createCanvas();
  const drawing = new Renderer(canvas, Renderer.Backends.CANVAS).getContext().scale(pixelRatio, pixelRatio);
  const stave = new Stave(24, 40, width - 48).addClef("treble").addKeySignature("A").setContext(drawing);
  return (visible: VisibleNotes) => {
    const notes = visible.map(({ key }) => new StaveNote({ keys: [key], duration: "4", autoStem: true }));
    const voice = new Voice().setStrict(false).addTickables(notes);
    new Formatter().joinVoices([voice]).formatToStave([voice], stave);
    for (const [index, note] of notes.entries()) note.getTickContext().setX(visible[index]!.x - stave.getNoteStartX());
    return () => {
      drawing.clearRect(0, 0, width, height);
      stave.draw();
      voice.draw(drawing, stave);
    };
  };
}

function time(drawFrame: () => void): number {
  const start = performance.now();
  for (let i = 0; i < framesPerRound; i++) drawFrame();
  return (performance.now() - start) / framesPerRound;
}

const nextDisplayFrame = () => new Promise((resolve) => requestAnimationFrame(resolve));

export async function timeFrames(): Promise<FrameTimes> {
  await document.fonts.ready;
  const ours = createOurs();
  const layOutRival = createVexFlow();
  const [oursMs, rivalMs, inPixelsMs]: [number[], number[], number[]] = [[], [], []];
  // Both take turns, so that a busy machine slows down both.
  for (let round = 0; round < rounds; round++) {
    oursMs.push(time(ours.drawFrame));
    const visible = listMarks(ours.marks, "quarter").map((head) => {
      const note = ClefPositions.getNoteAt(Clef.TrebleClef, readPosition(ours.marks, head));
      return { key: `${"CDEFGAB"[note.getNote() - 1]}/${note.getOctave()}`, x: middleX(head) / pixelRatio };
    });
    rivalMs.push(time(layOutRival(visible)));
    await nextDisplayFrame();
  }

  const drawToPixels = () => {
    ours.drawFrame();
    ours.context.getImageData(0, 0, 1, 1);
  };
  for (let round = 0; round < rounds / 4; round++) inPixelsMs.push(time(drawToPixels));
  return { ours: median(oursMs), rival: median(rivalMs), oursInPixels: median(inPixelsMs) };
}
