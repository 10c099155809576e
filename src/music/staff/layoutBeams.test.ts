import { expect, test } from "vitest";
import { analyseNoteValues } from "./analyseNoteValues";
import { beamNoteValues } from "./beamNoteValues";
import { layoutBeams } from "./layoutBeams";
import { layOut, staffOf } from "./staffForTests";

/**
 * The beams below the uppermost one, which joins the whole group: "2 0-1" is the second beam from note 0 to note 1, and
 * "3 1>" a short third beam that points from note 1 to the right.
 */
function lowerBeamsOf(bar: string): string[] {
  const staff = staffOf([bar]);
  const { metrics } = layOut(staff);
  const [layouts] = analyseNoteValues(staff.getBars());
  beamNoteValues(staff.getBar(0, 0), layouts!);
  const distance = 1000;
  for (const [i, layout] of layouts!.entries()) layout.positionPx = i * distance;
  const beams = layoutBeams(layouts!, 0, metrics);
  const top = Math.min(...beams.map(({ y }) => y));
  return beams.flatMap(({ x, y, width }) => {
    const level = 1 + (y - top) / (metrics.beamHeight + metrics.beamSpace);
    const [from, to] = [x, x + width].map((end) => (end - metrics.quarterStem.left) / distance);
    if (level === 1) return [];
    if (width >= distance) return `${level} ${from}-${Math.floor(to!)}`;
    return Number.isInteger(from) ? `${level} ${from}>` : `${level} ${Math.floor(to!)}<`;
  });
}

test.each([
  ["2/4: 1/8 1/16 1/16 1/4", ["2 1-2"]],
  ["2/4: 1/16 1/8 1/16 1/4", ["2 0>", "2 2<"]],
  ["2/4: 1/8D 1/16 1/4", ["2 1<"]],
  ["2/4: 1/8DD 1/32 1/4", ["2 1<", "3 1<"]],
  ["2/4: 1/16 1/32 1/32 1/8 1/4", ["2 0-2", "3 1-2"]],
  // Short beams inside a group point to the note with which theirs makes up a longer one.
  ["6/8: 1/8D 1/16 1/8 1/4D", ["2 1<"]],
  ["6/8: 1/8 1/16 1/8D 1/4D", ["2 1>"]],
  ["2/4: 1/8 1/32 1/16 1/32 1/4", ["2 1-3", "3 1>", "3 3<"]],
])("the lower beams of %s", (bar, beams) => {
  expect(lowerBeamsOf(bar)).toEqual(beams);
});
