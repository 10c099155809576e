import type { Tuplet } from "../rhythm/Tuplet";
import { getRightEdge, getStemReach } from "./layoutNoteValue";
import { type Mark, picture, rectangle, type Size } from "./Mark";
import type { StaffMetrics } from "./measureStaff";
import { BeamStatus, type NoteValueLayout } from "./NoteValueLayout";

/** The size of the printed number of a tuplet among symbols of that size. */
export type MeasureTupletText = (text: string, metrics: StaffMetrics) => Size;

// In heights of a head.
const spaceBesideText = 0.25;
const shortestArm = 0.25;
const spaceBetweenTuplets = 0.4;

/** Tells the note values of a bar how far apart they have to be, so that numbers touch neither brackets nor each other. */
export function makeRoomForTuplets(
  bar: readonly NoteValueLayout[],
  measureText: MeasureTupletText,
  metrics: StaffMetrics,
): void {
  const { head } = metrics;
  let previousReach = 0;
  let start = 0;
  for (const [end, last] of bar.entries()) {
    if (last.isATupletStart) start = end;
    if (!last.tuplet || !last.isATupletEnd) continue;
    const layouts = bar.slice(start, end + 1);
    const { hasBracket, left, right } = getEnds(layouts, metrics);
    const margins = hasBracket ? 2 * Math.ceil((spaceBesideText + shortestArm) * head.height) : 0;
    const lack = Math.max(0, measureText(last.tuplet.getText(), metrics).width + margins - (right - left));
    // The notes move apart under a wide number. Over a single note it juts out on both sides.
    const jut = layouts.length === 1 ? lack / 2 : 0;
    for (const layout of layouts) demand(layout, layout === last ? right + jut : lack / (layouts.length - 1));
    const before = bar[start - 1];
    if (before?.isATupletEnd) demand(before, previousReach + spaceBetweenTuplets * head.height + jut - left);
    previousReach = right + jut;
  }
}

function demand(layout: NoteValueLayout, spacePx: number): void {
  layout.leastSpacePx = Math.max(layout.leastSpacePx, spacePx);
}

/** The ends of a tuplet's mark: the left one from the middle of its first head, the right one from that of its last. */
function getEnds(layouts: readonly NoteValueLayout[], metrics: StaffMetrics) {
  const { head, quarterStem, noteStemWidth } = metrics;
  // Above a single note there is no room for one, and nothing to hold together.
  const hasBracket = layouts.length > 1 && layouts.some(({ beamStatus }) => beamStatus === BeamStatus.None);
  return hasBracket
    ? { hasBracket, left: -Math.round(0.4 * head.height), right: getRightEdge(layouts.at(-1)!, metrics) }
    : { hasBracket, left: quarterStem.left, right: quarterStem.left + noteStemWidth };
}

/** The left end of the bracket with which a bar opens. Most bars open with none. */
export function getOpeningBracketX(bar: readonly NoteValueLayout[], metrics: StaffMetrics): number | undefined {
  const [first] = bar;
  if (!first?.isATupletStart) return undefined;
  const { hasBracket, left } = getEnds(bar.slice(0, bar.findIndex(({ isATupletEnd }) => isATupletEnd) + 1), metrics);
  return hasBracket ? first.positionPx + left : undefined;
}

/** The number above the notes of a tuplet, in a bracket unless one beam shows which notes belong to it. */
export function layoutTuplet(
  tuplet: Tuplet,
  layouts: readonly NoteValueLayout[],
  lineY: number,
  text: Size,
  metrics: StaffMetrics,
): Mark[] {
  const { style, head } = metrics;
  const inHeads = (count: number) => Math.round(count * head.height);
  const stemTop = lineY - Math.max(...layouts.map((layout) => getStemReach(layout, metrics)));
  const { hasBracket, ...ends } = getEnds(layouts, metrics);
  const left = layouts[0]!.positionPx + ends.left;
  const right = layouts.at(-1)!.positionPx + ends.right;
  const middle = Math.floor((left + right) / 2);
  const layoutText = (textY: number) =>
    picture(`tuplet ${tuplet.getText()}`, middle - Math.floor(text.width / 2), textY, text);
  if (!hasBracket) {
    // Some digits reach lower than others.
    return [layoutText(stemTop - Math.max(inHeads(style.getTupletTextYDelta()), text.height + inHeads(0.1)))];
  }

  const armLength = Math.max(0, middle - left - Math.floor(text.width / 2) - inHeads(spaceBesideText));
  const top = stemTop - inHeads(style.getTupletBracketYDelta());
  const hookHeight = inHeads(style.getTupletBracketVerticalLineHeight());
  const thickness = Math.max(1, inHeads(style.getTupletBracketThickness()));
  return [
    layoutText(top + Math.round((thickness - text.height) / 2)),
    rectangle(left, top, thickness, hookHeight),
    rectangle(left, top, armLength, thickness),
    rectangle(right - armLength, top, armLength, thickness),
    rectangle(right - thickness, top, thickness, hookHeight),
  ];
}
