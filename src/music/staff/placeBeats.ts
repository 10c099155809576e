import type { Voice } from "./allocateSpace";
import { getFalloutNoteX } from "./layoutClosing";
import { getStemReach } from "./layoutNoteValue";
import type { BarPlace } from "./placeBars";
import type { Size } from "./Mark";
import type { StaffMetrics } from "./measureStaff";
import { BeamStatus, hasFlag, type NoteValueLayout } from "./NoteValueLayout";
import type { PositionedStaff } from "./PositionedStaff";

/** Note values that are drawn as one, by a beam or a tuplet, or that last through several beats. */
interface Figure {
  readonly layouts: readonly NoteValueLayout[];
  readonly left: number;
  readonly right: number;
  readonly firstBeat: number;
  readonly lastBeat: number;
}

/**
 * Tells the staff which box each beat takes, for the cursors that move over it. The beats of a figure share one box. With
 * two staves, a beat is as narrow as the one of them allows that divides it more finely.
 */
export function placeBeats(
  staff: PositionedStaff,
  [upper, lower]: readonly Voice[],
  places: readonly BarPlace[],
  measureTupletText: (text: string) => Size,
  metrics: StaffMetrics,
): void {
  const { lines, height, staffHeight, cursorTopDelta } = metrics;
  const top = lines[0]! - cursorTopDelta;
  const getReach = (layout: NoteValueLayout) =>
    getStemReach(layout, metrics) +
    (layout.tuplet ? Math.floor(measureTupletText(layout.tuplet.getText()).height / 2) : 0);

  for (const [i, place] of places.entries()) {
    const getBeat = (beat: number) => staff.getBeatDataForBarAndBeat(i, beat)!;
    for (const { layouts, left, right, firstBeat, lastBeat } of getFigures(upper!.layouts[i]!, place, metrics)) {
      const box = { left, right, top: top - Math.max(...layouts.map(getReach)), bottom: height };
      for (let beat = firstBeat; beat <= lastBeat; beat++) Object.assign(getBeat(beat), box);
    }
    if (!lower) continue;
    for (const { left, right, firstBeat, lastBeat } of getFigures(lower.layouts[i]!, place, metrics)) {
      for (let beat = firstBeat; beat <= lastBeat; beat++) {
        const data = getBeat(beat);
        data.left = Math.max(data.left, left);
        data.right = Math.min(data.right, right);
      }
    }
    // A beat that begins inside a tuplet note has no place of its own in the upper staff.
    const joined = upper!.layouts[i]!.filter(({ tuplet, isAtTheStartOfABeat }) => tuplet && !isAtTheStartOfABeat);
    for (const { startBeat, endBeat } of joined) {
      for (let beat = startBeat + 1; beat <= endBeat; beat++) getBeat(beat).left = getBeat(beat - 1).left;
    }
    for (const { startBeat, endBeat } of joined.toReversed()) {
      for (let beat = endBeat; beat > startBeat; beat--) getBeat(beat - 1).right = getBeat(beat).right;
    }
  }

  const beats = staff.getBeatData() ?? [];
  // A staff without bars has no downbeat to end on.
  const hasFalloutBeat = staff.isFalloutNoteDisplayed() && beats.length > 0;
  const lastBeat = beats.at(hasFalloutBeat ? -2 : -1);
  if (hasFalloutBeat) {
    const x = getFalloutNoteX(metrics);
    Object.assign(beats.at(-1)!, {
      left: x - metrics.cursorLeftSpaceBeforeStartNote,
      right: x + metrics.head.width,
      top: top - metrics.quarterStem.foot - metrics.noteStemHeight,
      bottom: height,
    });
  }
  staff.setPositionVariables(
    lines[0]!,
    lines[1] ?? -1,
    lower ? staffHeight : -1,
    beats[0]?.left ?? 0,
    beats.at(-1)?.right ?? 0,
    lastBeat?.right ?? 0,
  );
  staff.setNoteIdealLeftMargin(metrics.cursorLeftSpaceBeforeStartNote);
}

/** Divides a bar at every end of a beat that neither a beam nor a tuplet reaches over. */
function getFigures(layouts: readonly NoteValueLayout[], place: BarPlace, metrics: StaffMetrics): Figure[] {
  const figures: Figure[] = [];
  let first = 0;
  for (const [last, { isAtTheEndOfABeat, beamStatus, tuplet, isATupletEnd, endBeat }] of layouts.entries()) {
    const isInsideABeam = beamStatus === BeamStatus.First || beamStatus === BeamStatus.Inner;
    if (!isAtTheEndOfABeat || isInsideABeam || (tuplet && !isATupletEnd)) continue;
    figures.push({
      layouts: layouts.slice(first, last + 1),
      left: getLeftEdge(layouts[first - 1], layouts[first]!, metrics),
      right: getRightEdge(layouts[last]!, layouts[last + 1], place.end, metrics),
      firstBeat: (figures.at(-1)?.lastBeat ?? 0) + 1,
      lastBeat: endBeat,
    });
    first = last + 1;
  }
  return figures;
}

function getLeftEdge(previous: NoteValueLayout | undefined, first: NoteValueLayout, metrics: StaffMetrics): number {
  const left = first.positionPx - metrics.cursorLeftSpaceBeforeStartNote;
  return previous ? Math.max(Math.floor((previous.positionPx + first.positionPx) / 2), left) : left;
}

function getRightEdge(
  last: NoteValueLayout,
  next: NoteValueLayout | undefined,
  barEnd: number,
  metrics: StaffMetrics,
): number {
  const x = last.positionPx;
  if (next) {
    const distance = next.positionPx - x;
    return Math.max(next.positionPx - metrics.cursorLeftSpaceBeforeNextNote, x + Math.floor(0.6 * distance));
  }
  const { noteValue, tuplet, beamStatus } = last;
  const isBig =
    noteValue.isDotted() ||
    noteValue.isDoubleDotted() ||
    hasFlag(last) ||
    (tuplet !== undefined && beamStatus === BeamStatus.None);
  const space = isBig ? metrics.cursorMinRightSpaceAfterStartNoteBig : metrics.cursorMinRightSpaceAfterLastNote;
  return Math.min(Math.max(barEnd - metrics.cursorLeftSpaceBeforeNextBar, x + space), barEnd);
}
