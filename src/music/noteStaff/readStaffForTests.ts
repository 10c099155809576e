import { Alteration } from "../pitch/Alteration";
import { Note } from "../pitch/Note";
import type { NoteStaffMark, NoteStaffMarks } from "./NoteStaffMarks";

/** The note that a clef names, in steps above C0, and the position of that note while the drawing is not moved. */
const clefSigns: Readonly<Record<string, { steps: number; position: number }>> = {
  gClef: { steps: 4 * 7 + 4, position: 2 },
  fClef: { steps: 3 * 7 + 3, position: 6 },
  cClef: { steps: 4 * 7, position: 4 },
};

/** A clef or an accidental that has faded further than this tells a reader nothing. */
const legibleAlpha = 200;

export function listMarks(marks: NoteStaffMarks, ...shapes: NoteStaffMark["shape"][]): NoteStaffMark[] {
  const all = Array.from({ length: marks.count }, (_, index) => ({ ...marks.at(index) }));
  return all.filter(({ shape }) => shapes.length === 0 || shapes.includes(shape));
}

export const middleX = ({ x, width }: NoteStaffMark) => x + width / 2;

/** On which line or in which space the middle of a mark is, measured against the lines that are drawn. */
export function readPosition(marks: NoteStaffMarks, mark: NoteStaffMark): number {
  const lines = listMarks(marks, "staffLine").map(({ y, height }) => y + height / 2);
  const [top, bottom] = [Math.min(...lines), Math.max(...lines)];
  return Math.round((8 * (bottom - mark.y - mark.height / 2)) / (bottom - top)) + 0;
}

/**
 * The note under the cursor as a musician reads it, with the alteration of its key: from the height of its head, the
 * last clef before it, and the accidentals since the last double bar. It knows nothing but the marks. Absent while there
 * is no cursor.
 */
export function readCursorNote(marks: NoteStaffMarks): Note | undefined {
  const [cursor] = listMarks(marks, "cursor");
  if (!cursor) return undefined;
  const head = listMarks(marks, "whole", "half", "quarter").find((mark) => middleX(mark) === middleX(cursor));
  if (!head) throw new Error("The cursor stands on no note");
  const before = (...shapes: NoteStaffMark["shape"][]) =>
    listMarks(marks, ...shapes)
      .filter((mark) => middleX(mark) < middleX(head) && mark.alpha >= legibleAlpha)
      .toSorted((a, b) => middleX(a) - middleX(b));

  const clef = before("gClef", "fClef", "cClef").at(-1);
  if (!clef) throw new Error("No clef stands before the cursor");
  const sign = clefSigns[clef.shape]!;
  const clefPosition = sign.position + readPosition(marks, clef) - 4;
  const readSteps = (mark: NoteStaffMark) => sign.steps + readPosition(marks, mark) - clefPosition;

  const steps = readSteps(head);
  const barX = before("barLine").at(-1)?.x ?? 0;
  const accidental = before("sharp", "flat").find((mark) => middleX(mark) > barX && readSteps(mark) % 7 === steps % 7);
  const alteration = accidental?.shape === "sharp" ? Alteration.Sharp : Alteration.Flat;
  return new Note((steps % 7) + 1, accidental ? alteration : Alteration.Natural, Math.floor(steps / 7));
}
