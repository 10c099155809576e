import type { Bar } from "../rhythm/Bar";
import { NoteValue } from "../rhythm/NoteValue";
import { allocateSpace, type Voice } from "./allocateSpace";
import type { Frame } from "./layoutFrame";
import { getTimeSignatureWidth } from "./layoutTimeSignature";
import type { StaffMetrics } from "./measureStaff";
import { isRestBehindAFlag, type NoteValueLayout } from "./NoteValueLayout";

/** The places where a bar and the room for its notes begin and end. */
export interface BarPlace {
  readonly start: number;
  /** The middle of the meter, where it is printed. */
  readonly timeSignatureX: number;
  readonly notesStart: number;
  readonly notesEnd: number;
  readonly end: number;
}

/** The width that the frame, the meters and the space behind each bar line leave for the notes of all bars. */
export function getNoteAreaWidth(bars: readonly Bar[], { left, right }: Frame, metrics: StaffMetrics): number {
  return bars.reduce((room, bar) => room - metrics.barStartDelta - getPrintedMeterWidth(bar, metrics), right - left);
}

function getPrintedMeterWidth({ displayTimeSignature, timeSignature }: Bar, metrics: StaffMetrics): number {
  return displayTimeSignature ? getTimeSignatureWidth(timeSignature, metrics) : 0;
}

export function placeBars(voices: readonly Voice[], frame: Frame, metrics: StaffMetrics): BarPlace[] {
  const { bars } = voices[0]!;
  const { left, right } = frame;
  const timeSignatureWidths = bars.map((bar) => getPrintedMeterWidth(bar, metrics));
  const noteAreaWidth = getNoteAreaWidth(bars, frame, metrics);
  const shares = allocateSpace(voices, noteAreaWidth, metrics.head.width);
  // Rounded from the start of the staff, so that the last bar ends where its room does.
  let takenWidth = 0;
  let takenShare = 0;
  const places = timeSignatureWidths.map((timeSignatureWidth, i) => {
    const start = left + takenWidth + Math.round(noteAreaWidth * takenShare);
    const notesStart = start + metrics.barStartDelta + timeSignatureWidth;
    takenWidth += metrics.barStartDelta + timeSignatureWidth;
    takenShare += shares[i]!;
    return {
      start,
      // Behind the clef there is room enough.
      timeSignatureX: start + Math.floor(timeSignatureWidth / 2) + (i > 0 ? metrics.timeSignatureSpaceBefore : 0),
      notesStart,
      notesEnd: notesStart + Math.round(noteAreaWidth * shares[i]!),
    };
  });
  return places.map((place, i) => ({ ...place, end: places[i + 1]?.start ?? right }));
}

/** The place of a rest that fills its bar: in the middle, although the silence begins at the start. Else absent. */
export function getBarRestX(
  layouts: readonly NoteValueLayout[],
  { notesStart, end }: BarPlace,
  { barStartDelta }: StaffMetrics,
): number | undefined {
  const [first] = layouts;
  const isBarRest = layouts.length === 1 && first!.noteValue.equals(NoteValue.WHOLE_REST) && !first!.tuplet;
  return isBarRest ? Math.round((notesStart - barStartDelta + end) / 2) : undefined;
}

export function placeNoteValues(
  { layouts }: Voice,
  places: readonly BarPlace[],
  { restCollisionDelta }: StaffMetrics,
): void {
  for (const [i, barLayouts] of layouts.entries()) {
    const { notesStart, notesEnd } = places[i]!;
    for (const [j, layout] of barLayouts.entries()) {
      layout.positionPx = notesStart + Math.round((notesEnd - notesStart) * layout.startPosition);
      if (isRestBehindAFlag(barLayouts, j)) layout.positionPx += restCollisionDelta;
    }
  }
}
