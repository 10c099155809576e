import { NoteValue } from "../rhythm/NoteValue";
import type { Voice } from "./allocateSpace";
import { layoutBeams } from "./layoutBeams";
import { getFalloutNoteX } from "./layoutClosing";
import { layoutMixedMeterHelper } from "./layoutMixedMeterHelper";
import { layoutNoteValue } from "./layoutNoteValue";
import type { BarPlace } from "./placeBars";
import { layoutTimeSignature } from "./layoutTimeSignature";
import { layoutTuplet } from "./layoutTuplet";
import type { Mark, Size } from "./Mark";
import type { StaffMetrics } from "./measureStaff";
import { layoutTie } from "./tie";

/** All that is drawn of a voice on its line. */
export function layoutVoice(
  voice: Voice,
  places: readonly BarPlace[],
  lineY: number,
  hasFalloutNote: boolean,
  measureTupletText: (text: string) => Size,
  metrics: StaffMetrics,
): Mark[] {
  const marks: Mark[] = [];
  for (const [i, bar] of voice.bars.entries()) {
    const { start, timeSignatureX, notesStart, end } = places[i]!;
    const layouts = voice.layouts[i]!;
    if (bar.displayTimeSignature) marks.push(...layoutTimeSignature(bar.timeSignature, timeSignatureX, lineY, metrics));
    if (bar.mixedMeterHelper) marks.push(...layoutMixedMeterHelper(bar.mixedMeterHelper, start, lineY, metrics));
    // A rest that fills its bar is printed in the middle, although the silence begins at the start.
    const isBarRest = layouts.length === 1 && layouts[0]!.noteValue.equals(NoteValue.WHOLE_REST);
    const middle = Math.round((notesStart - metrics.barStartDelta + end) / 2);
    let tupletStart = 0;
    for (const [j, layout] of layouts.entries()) {
      marks.push(...layoutNoteValue(layout, isBarRest ? middle : layout.positionPx, lineY, metrics));
      if (layout.isATupletStart) tupletStart = j;
      if (!layout.tuplet || !layout.isATupletEnd) continue;
      const text = measureTupletText(layout.tuplet.getText());
      marks.push(...layoutTuplet(layout.tuplet, layouts.slice(tupletStart, j + 1), lineY, text, metrics));
    }
    marks.push(...layoutBeams(layouts, lineY, metrics));
  }
  marks.push(...layoutTies(voice, places, lineY, hasFalloutNote, metrics));
  return marks;
}

function layoutTies(
  { layouts }: Voice,
  places: readonly BarPlace[],
  lineY: number,
  hasFalloutNote: boolean,
  metrics: StaffMetrics,
): Mark[] {
  const { head, style, barStartDelta } = metrics;
  const ties: Mark[] = [];
  const addTie = (fromX: number, toX: number) => {
    const tie = layoutTie(fromX, toX, lineY, head.height, style);
    if (tie) ties.push({ kind: "tie", ...tie });
  };
  const notes = layouts.flat();
  for (const [i, note] of notes.entries()) {
    // What the first note of a staff is tied to stands on the staff before.
    if (note.isATieEnd) addTie(notes[i - 1]?.positionPx ?? places[0]!.notesStart - barStartDelta, note.positionPx);
  }
  const last = notes.at(-1);
  if (last?.isATieStart) {
    const toX = hasFalloutNote ? getFalloutNoteX(metrics) : places.at(-1)!.notesEnd - Math.round(0.2 * head.height);
    addTie(last.positionPx, toX);
  }
  return ties;
}
