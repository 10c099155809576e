import type { MixedMeterHelper } from "../rhythm/MixedMeterHelper";
import type { NoteValue } from "../rhythm/NoteValue";
import { getRightEdge, layoutDots, layoutNote } from "./layoutNoteValue";
import { type Mark, rectangle } from "./Mark";
import type { StaffMetrics } from "./measureStaff";
import { BeamStatus } from "./NoteValueLayout";

const scale = 0.5;

/**
 * Two small notes with an equals sign between them, above the bar line behind which the meter changes. They end in front of
 * `rightEnd`, and move to the left for it.
 */
export function layoutMixedMeterHelper(
  { firstNoteValue, secondNoteValue }: MixedMeterHelper,
  barX: number,
  lineY: number,
  rightEnd: number,
  metrics: StaffMetrics,
): Mark[] {
  const { head, style, staffLineHeight } = metrics;
  const inHeads = (count: number) => Math.round(count * head.height);
  const y = lineY - inHeads(style.getMixedMeterHelperYDelta());
  const first = layoutSmallNote(firstNoteValue, barX - inHeads(0.1), y, metrics);
  const signX = first.right + inHeads(0.22);
  const signWidth = inHeads(0.45);
  const second = layoutSmallNote(secondNoteValue, signX + signWidth + inHeads(0.42), y, metrics);
  // Two lines around the middle of the heads, with as much space between them as they are thick, or a bit more.
  const lineDistance = Math.max(staffLineHeight + 1, inHeads(0.18));
  const signY = y - Math.floor((lineDistance + staffLineHeight) / 2);
  const excess = Math.max(0, second.right + inHeads(0.45) - rightEnd);
  return [
    ...first.marks,
    rectangle(signX, signY, signWidth, staffLineHeight),
    rectangle(signX, signY + lineDistance, signWidth, staffLineHeight),
    ...second.marks,
  ].map((mark) => ({ ...mark, x: mark.x - excess }));
}

/** Lays out a note of the equation, and says where it ends. Its dots stand beside the head: no line is in the way. */
function layoutSmallNote(noteValue: NoteValue, x: number, y: number, metrics: StaffMetrics) {
  const stem = { noteValue, beamStatus: BeamStatus.None, thirtySecondBeam: false };
  const marks = [...layoutNote(stem, 0, 0, metrics), ...layoutDots(stem, 0, 0, metrics)].map((mark) => ({
    ...mark,
    x: x + Math.round(scale * mark.x),
    y: y + Math.round(scale * mark.y),
    width: Math.max(1, Math.round(scale * mark.width)),
    height: Math.round(scale * mark.height),
  }));
  return { marks, right: x + Math.round(scale * getRightEdge(stem, metrics)) };
}
