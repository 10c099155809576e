import { NoteNaming } from "../../src/core/choices/NoteNaming";
import { NoteValuesOption } from "../../src/core/choices/NoteValuesOption";
import type { ThemeMode } from "../../src/core/theme/ThemeMode";
import type { NotesDisplayStyle } from "../../src/music/notation/NotesDisplayStyle";
import { layoutSmallStaff, type SmallStaffConfig } from "../../src/music/noteStaff/layoutSmallStaff";
import { NoteStaffPainter } from "../../src/music/noteStaff/NoteStaffPainter";
import { WrittenDrill, type WrittenNote } from "../../src/music/noteStaff/scrollingStaffForTests";
import { Clef } from "../../src/music/pitch/Clef";
import { KeySignature } from "../../src/music/pitch/KeySignature";
import { ReadingNoteValue } from "../../src/music/pitch/ReadingNoteValue";

/** A staff of five lines on the sheet. Its size is in CSS pixels. */
interface NoteStaffPiece {
  readonly title: string;
  readonly width: number;
  readonly height: number;
  readonly draw: (context: CanvasRenderingContext2D, style: NotesDisplayStyle, theme: ThemeMode) => Promise<void>;
}

function small(title: string, width: number, height: number, config: SmallStaffConfig): NoteStaffPiece {
  return {
    title,
    width,
    height,
    async draw(context, style, theme) {
      const painter = new NoteStaffPainter(style);
      await painter.fontsLoaded;
      const size = { width: context.canvas.width, height: context.canvas.height, pixelRatio: devicePixelRatio };
      painter.paint(context, layoutSmallStaff(config, style, theme, size), devicePixelRatio);
    },
  };
}

/** A drill after its first notes were answered quickly: "x" wrongly, "o" rightly. */
function scrolling(title: string, notes: readonly WrittenNote[], answers: string, naming?: NoteNaming): NoteStaffPiece {
  return {
    title,
    width: 600,
    height: 180,
    async draw(context, style, theme) {
      await new NoteStaffPainter(style).fontsLoaded;
      const drill = new WrittenDrill(notes, { naming, nameOfCorrectNotes: true });
      drill.renderer.setTheme(theme);
      drill.renderer.setDimensionsAndStyle(context.canvas.width, context.canvas.height, devicePixelRatio, style);
      drill.wait(8000);
      for (const answer of answers) drill.answer(answer === "o").wait(30);
      drill.renderer.drawThings(context);
    },
  };
}

const { TrebleClef, BassClef, AltoClef, TenorClef, SopranoClef, MezzoSopranoClef, BaritoneClef } = Clef;
const clefs = { TrebleClef, BassClef, AltoClef, TenorClef, SopranoClef, MezzoSopranoClef, BaritoneClef };
const { WholeNote, HalfNote, QuarterNote } = ReadingNoteValue;
const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, index) => from + index);

/** Notes of all values, with what `getChange` says of each. */
function writeTune(getChange: (index: number) => Partial<WrittenNote>, length = 20): WrittenNote[] {
  const positions = [2, 9, -1, 4, 12, 3, -4, 7, 0, 8, 5];
  const values = [QuarterNote, HalfNote, QuarterNote, WholeNote];
  return range(0, length - 1).map((index) => ({
    position: positions[index % positions.length]!,
    value: values[index % values.length]!,
    ...getChange(index),
  }));
}

const inClefs = writeTune((index) => ({ clef: Object.values(clefs)[Math.floor(index / 3)] }));
const inKeys = (...keys: KeySignature[]) => writeTune((index) => ({ key: keys[Math.floor(index / 3)] ?? keys.at(-1) }));

export const noteStaves: readonly NoteStaffPiece[] = [
  ...Object.entries(clefs).flatMap(([name, clef]) =>
    [KeySignature.CSharpMajor, KeySignature.CFlatMajor].map((keySignature) =>
      small(name, 188, 114, { clef, keySignature, forcedStaffSpacing: 12 }),
    ),
  ),
  ...range(-7, 7).map((keySignature) =>
    small(KeySignature[keySignature]!, 56 + 16 * Math.abs(keySignature), 82, { clef: TrebleClef, keySignature }),
  ),
  ...[NoteValuesOption.QuarterNotes, NoteValuesOption.HalfNotes, NoteValuesOption.WholeNotes].map((noteValues) =>
    small(NoteValuesOption[noteValues]!, 1224, 180, {
      clef: TrebleClef,
      notes: range(-7, 15),
      noteValues,
      lowestNote: 7,
      highestNote: 7,
      displayNoteNames: true,
      language: noteValues === NoteValuesOption.HalfNotes ? NoteNaming.French : NoteNaming.English,
    }),
  ),
  scrolling("Clef changes", inClefs, "ox"),
  scrolling("Key changes", inKeys(KeySignature.AMajor, KeySignature.CMajor, KeySignature.EFlatMajor), "xo"),
  scrolling(
    "The longest names",
    writeTune(() => ({ key: KeySignature.CSharpMajor })),
    "xxoxx",
    NoteNaming.Russian,
  ),
  scrolling(
    "The end of a drill",
    writeTune(() => ({ key: KeySignature.GFlatMajor, clef: BassClef }), 6),
    "xxox",
  ),
];
