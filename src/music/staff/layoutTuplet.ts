import type { Tuplet } from "../rhythm/Tuplet";
import { getRightEdge, getStemReach } from "./layoutNoteValue";
import { type Mark, picture, rectangle, type Size } from "./Mark";
import type { StaffMetrics } from "./measureStaff";
import { BeamStatus, type NoteValueLayout } from "./NoteValueLayout";

/** The number above the notes of a tuplet, in a bracket unless one beam shows which notes belong to it. */
export function layoutTuplet(
  tuplet: Tuplet,
  layouts: readonly NoteValueLayout[],
  lineY: number,
  text: Size,
  metrics: StaffMetrics,
): Mark[] {
  const { style, head, quarterStem, noteStemWidth } = metrics;
  const inHeads = (count: number) => Math.round(count * head.height);
  const last = layouts.at(-1)!;
  const [firstX, lastX] = [layouts[0]!.positionPx, last.positionPx];
  const stemTop = lineY - Math.max(...layouts.map((layout) => getStemReach(layout, metrics)));
  // Above a single note there is no room for one, and nothing to hold together.
  const hasBracket = layouts.length > 1 && layouts.some(({ beamStatus }) => beamStatus === BeamStatus.None);

  const left = firstX + (hasBracket ? -inHeads(0.4) : quarterStem.left);
  const right = lastX + (hasBracket ? getRightEdge(last, metrics) : quarterStem.left + noteStemWidth);
  const middle = Math.floor((left + right) / 2);
  const layoutText = (textY: number) =>
    picture(`tuplet ${tuplet.getText()}`, middle - Math.floor(text.width / 2), textY, text);
  if (!hasBracket) {
    // Some digits reach lower than others.
    return [layoutText(stemTop - Math.max(inHeads(style.getTupletTextYDelta()), text.height + inHeads(0.1)))];
  }

  const armLength = Math.max(0, middle - left - Math.floor(text.width / 2) - inHeads(0.25));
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
