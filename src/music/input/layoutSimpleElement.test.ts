/*
 * Checks where the symbols of a wheel key land, by laying out one element at a time and turning
 * its marks into a short text. The key and staff metrics are shared by all cases, and tuplet texts
 * get a fixed size, so no font has to be measured.
 */
import { expect, test } from "vitest";
import { RhythmDisplayStyle } from "../notation/RhythmDisplayStyle";
import { NoteValue } from "../rhythm/NoteValue";
import { Tie } from "../rhythm/Tie";
import { Tuplet } from "../rhythm/Tuplet";
import { measureStaff } from "../staff/measureStaff";
import { layoutSimpleElement, type SimpleElement } from "./layoutSimpleElement";
import { RhythmWheelSymbol } from "./RhythmWheelSymbol";

const key = { width: 60, height: 60 };
const metrics = measureStaff(new RhythmDisplayStyle("modern"), 60, 90, false);

/** Lists what is drawn on a key, with the middle of each drawing. That of stems and flags depends on the style. */
function describeKey(element: SimpleElement): string {
  const marks = layoutSimpleElement(element, key, metrics, () => ({ width: 20, height: 12 }));
  return marks
    .map((mark) => {
      if (mark.kind === "tie") return `tie around ${mark.x + mark.width / 2}`;
      if (mark.kind === "rectangle") return "stem";
      if (mark.name.startsWith("flag")) return mark.name;
      return `${mark.name} at ${mark.x + Math.floor(mark.width / 2)}, ${mark.y + Math.floor(mark.height / 2)}`;
    })
    .join("; ");
}

// The height follows from the element's line: a half note lies at 0.75 of 60, so 45, and a
// thirty-second at 0.8, so 48. Sideways shifts count from the middle, 30: the double dot's half
// gap of 3 is doubled by the dot scale, giving 24 and 36.
test.each([
  { element: NoteValue.WHOLE, drawn: "head 1 at 30, 30" },
  { element: NoteValue.HALF, drawn: "head 2 at 30, 45; stem" },
  { element: NoteValue.THIRTY_SECOND, drawn: "head 4 at 30, 48; stem; flag 32" },
  { element: NoteValue.HALF_REST, drawn: "rest 2 at 30, 30" },
  { element: NoteValue.EIGHTH_REST, drawn: "rest 8 at 30, 22" },
  { element: Tie.INSTANCE, drawn: "tie around 30" },
  { element: Tuplet.QUARTER_5_4, drawn: "tuplet 5:4 at 30, 30" },
  { element: RhythmWheelSymbol.DoubleDot, drawn: "dot at 24, 30; dot at 36, 30" },
  { element: RhythmWheelSymbol.Rests, drawn: "rest 4 at 21, 27; rest 8 at 39, 22" },
  { element: RhythmWheelSymbol.Tuplets, drawn: "tuplet 2,3… at 30, 30" },
])("a key of 60 by 60 shows $drawn", ({ element, drawn }) => {
  expect(describeKey(element)).toBe(drawn);
});
