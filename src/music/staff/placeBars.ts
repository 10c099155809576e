import { allocateSpace, type Voice } from "./allocateSpace";
import type { Frame } from "./layoutFrame";
import { getTimeSignatureWidth } from "./layoutTimeSignature";
import type { StaffMetrics } from "./measureStaff";
import { hasFlag } from "./NoteValueLayout";

/** Where a bar and the room for its notes begin and end. */
export interface BarPlace {
  readonly start: number;
  /** The middle of the meter, where it is printed. */
  readonly timeSignatureX: number;
  readonly notesStart: number;
  readonly notesEnd: number;
  readonly end: number;
}

export function placeBars(voices: readonly Voice[], { left, right }: Frame, metrics: StaffMetrics): BarPlace[] {
  const { bars } = voices[0]!;
  const timeSignatureWidths = bars.map(({ displayTimeSignature, timeSignature }) =>
    displayTimeSignature ? getTimeSignatureWidth(timeSignature, metrics) : 0,
  );
  const noteAreaWidth = timeSignatureWidths.reduce((room, width) => room - metrics.barStartDelta - width, right - left);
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

export function placeNoteValues(
  { layouts }: Voice,
  places: readonly BarPlace[],
  { restCollisionDelta }: StaffMetrics,
): void {
  for (const [i, barLayouts] of layouts.entries()) {
    const { notesStart, notesEnd } = places[i]!;
    for (const [j, layout] of barLayouts.entries()) {
      layout.positionPx = notesStart + Math.round((notesEnd - notesStart) * layout.startPosition);
      const previous = barLayouts[j - 1];
      if (layout.noteValue.isRest() && previous && hasFlag(previous)) layout.positionPx += restCollisionDelta;
    }
  }
}
