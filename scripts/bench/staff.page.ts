/*
 * Times how fast the program's `StaffRenderer` and VexFlow draw the same rhythm, once from nothing
 * and once after a change in the second bar. `createOurs` and `createVexFlow` put each library
 * behind the `Program` interface, with a canvas and state of its own; `time` draws with both in
 * turn and takes medians. `drawFromNothing` creates the renderer and the bars that `redraw`
 * changes, so it has to run first, as it does in `timeStaves`.
 */
import { Beam, Formatter, Renderer, Stave, StaveNote, Voice } from "vexflow";
import { ThemeMode } from "../../src/core/theme/ThemeMode";
import { RhythmDisplayStyle } from "../../src/music/notation/RhythmDisplayStyle";
import { Bar } from "../../src/music/rhythm/Bar";
import { itemsOf } from "../../src/music/rhythm/rhythmForTests";
import { TimeSignature } from "../../src/music/rhythm/TimeSignature";
import { PositionedStaff } from "../../src/music/staff/PositionedStaff";
import { StaffRenderer } from "../../src/music/staff/StaffRenderer";
import { median } from "../median";

/** Runs in the browser: draws the same four bars of 36 notes with the program's renderer and with VexFlow. */

const width = 1200;
const height = 92;
/**
 * Two sixteenths and seven eighths fill one 4/4 bar: 2/16 + 7/8 = 1. Nine notes in each of four
 * bars make 36.
 */
const bar = [16, 16, 8, 8, 8, 8, 8, 8, 8];
/** The lengths that the user writes into one bar before each redraw, in turn. */
const changes = [bar.toReversed(), bar];
const rounds = 40;

export interface StaffTimes {
  /** Milliseconds for one drawing. */
  readonly ours: number;
  readonly rival: number;
}

interface Program {
  drawFromNothing(): Promise<void> | void;
  /** After another rhythm was written into the second bar. */
  redraw(lengths: readonly number[]): void;
}

function createOurs(canvas: HTMLCanvasElement): Program {
  const context = canvas.getContext("2d")!;
  let renderer: StaffRenderer;
  let staff: PositionedStaff;
  const write = (target: Bar, lengths: readonly number[]) => {
    target.clear();
    for (const item of itemsOf(lengths.map((length) => `1/${length}`).join(" "))) target.add(item);
  };
  return {
    async drawFromNothing() {
      renderer = new StaffRenderer(new RhythmDisplayStyle("modern"), ThemeMode.Light);
      await new Promise<void>((resolve) => renderer.setDimensions(width, height, resolve));
      staff = new PositionedStaff();
      for (let i = 0; i < 4; i++) {
        staff.addBar(new Bar(TimeSignature.TS_4_4, 60, i === 0));
        write(staff.getBar(0, i), bar);
      }
      staff.done();
      renderer.renderStaff(staff, context);
    },
    redraw(lengths) {
      write(staff.getBar(0, 1), lengths);
      staff.done();
      renderer.renderStaff(staff, context);
    },
  };
}

function createVexFlow(canvas: HTMLCanvasElement): Program {
  const context = canvas.getContext("2d")!;
  let renderer: Renderer;
  let bars: ReturnType<typeof layOutBar>[];
  const layOutBar = (index: number, lengths: readonly number[]) => {
    // The first bar is 60 wider for its clef and time signature. The others follow without a gap
    // at 345, 630 and 915, and the last ends at 915 + 285 = 1200, the canvas width.
    const stave = new Stave(index === 0 ? 0 : 60 + 285 * index, -10, index === 0 ? 345 : 285);
    // A single line, as for rhythms.
    stave.setConfigForLines([0, 1, 2, 3, 4].map((line) => ({ visible: line === 2 })));
    if (index === 0) stave.addClef("percussion").addTimeSignature("4/4");
    const notes = lengths.map((length) => new StaveNote({ keys: ["b/4"], duration: String(length), stemDirection: 1 }));
    // Beams are made before the notes are drawn, because a note that belongs to a beam draws no
    // flag.
    const beams = Beam.generateBeams(notes, { maintainStemDirections: true });
    // A voice is strict by default: notes that do not add up to four beats make VexFlow throw.
    const voice = new Voice({ numBeats: 4, beatValue: 4 }).addTickables(notes);
    new Formatter().joinVoices([voice]).formatToStave([voice], stave);
    return { stave, voice, beams };
  };
  const draw = () => {
    context.clearRect(0, 0, width, height);
    const drawing = renderer.getContext();
    for (const { stave, voice, beams } of bars) {
      stave.setContext(drawing).draw();
      voice.draw(drawing, stave);
      for (const beam of beams) beam.setContext(drawing).draw();
    }
  };
  return {
    drawFromNothing() {
      renderer = new Renderer(canvas, Renderer.Backends.CANVAS);
      bars = [0, 1, 2, 3].map((index) => layOutBar(index, bar));
      draw();
    },
    redraw(lengths) {
      // The other three bars keep their layout, but `draw` clears the canvas and draws all four.
      bars[1] = layOutBar(1, lengths);
      draw();
    },
  };
}

function createCanvas(): HTMLCanvasElement {
  const canvas = document.createElement("canvas");
  canvas.width = width;
  canvas.height = height;
  document.body.append(canvas);
  return canvas;
}

/** Both programs take turns, so that a busy machine slows down both. */
async function time(draw: (program: Program) => Promise<void> | void, ours: Program, rival: Program) {
  const times = new Map<Program, number[]>([ours, rival].map((program) => [program, []]));
  for (let round = 0; round < rounds; round++) {
    for (const [program, durations] of times) {
      const start = performance.now();
      // The browser's clock is too coarse for one drawing.
      for (let i = 0; i < 10; i++) await draw(program);
      durations.push((performance.now() - start) / 10);
    }
    await new Promise((resolve) => requestAnimationFrame(resolve));
  }
  return { ours: median(times.get(ours)!), rival: median(times.get(rival)!) };
}

export async function timeStaves(): Promise<{ fromNothing: StaffTimes; redraw: StaffTimes }> {
  // Neither of the two waits for its fonts in the rounds.
  await document.fonts.ready;
  const ours = createOurs(createCanvas());
  const rival = createVexFlow(createCanvas());
  const fromNothing = await time((program) => program.drawFromNothing(), ours, rival);
  let change = 0;
  // Both programs share `change`. Ten drawings in a turn are an even number, so each turn starts
  // with the reversed bar and ends with `bar`, and no redraw writes the lengths that are already
  // there. An odd number would let the second program start with an unchanged bar.
  const redraw = await time((program) => program.redraw(changes[change++ % 2]!), ours, rival);
  return { fromNothing, redraw };
}
