import type { Voice } from "./allocateSpace";
import { layoutBeams } from "./layoutBeams";
import { getFalloutNoteX } from "./layoutClosing";
import { layoutNoteValue } from "./layoutNoteValue";
import { type BarPlace, getBarRestX } from "./placeBars";
import { layoutTimeSignature } from "./layoutTimeSignature";
import { layoutTuplet } from "./layoutTuplet";
import type { Mark, Size } from "./Mark";
import type { StaffMetrics } from "./measureStaff";
import type { NoteValueLayout } from "./NoteValueLayout";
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
    const place = places[i]!;
    const layouts = voice.layouts[i]!;
    if (bar.displayTimeSignature)
      marks.push(...layoutTimeSignature(bar.timeSignature, place.timeSignatureX, lineY, metrics));
    const barRestX = getBarRestX(layouts, place, metrics);
    let tupletStart = 0;
    for (const [j, layout] of layouts.entries()) {
      marks.push(...layoutNoteValue(layout, barRestX ?? layout.positionPx, lineY, metrics));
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
  { bars, layouts }: Voice,
  places: readonly BarPlace[],
  lineY: number,
  hasFalloutNote: boolean,
  metrics: StaffMetrics,
): Mark[] {
  const { head, style, barStartDelta, barLineWidth, timeSignatureSpaceBefore } = metrics;
  const ties: Mark[] = [];
  const addTie = (fromX: number, toX: number) => {
    const tie = layoutTie(fromX, toX, lineY, head.height, style);
    if (tie) ties.push({ kind: "tie", ...tie });
  };
  let last: NoteValueLayout | undefined;
  for (const [i, barLayouts] of layouts.entries()) {
    const { start, notesStart } = places[i]!;
    for (const [j, note] of barLayouts.entries()) {
      const previous = last;
      last = note;
      if (!note.isATieEnd) continue;
      if (!previous) {
        // What the first note of a staff is tied to stands on the staff before.
        addTie(notesStart - barStartDelta, note.positionPx);
      } else if (j === 0 && bars[i]!.displayTimeSignature) {
        // As engravers do it: the tie breaks off at the bar line in front of a meter and goes on behind it.
        addTie(previous.positionPx, start - Math.floor(barLineWidth / 2));
        addTie(notesStart - barStartDelta + timeSignatureSpaceBefore, note.positionPx);
      } else {
        addTie(previous.positionPx, note.positionPx);
      }
    }
  }
  if (last?.isATieStart) {
    const toX = hasFalloutNote ? getFalloutNoteX(metrics) : places.at(-1)!.notesEnd - Math.round(0.2 * head.height);
    addTie(last.positionPx, toX);
  }
  return ties;
}
