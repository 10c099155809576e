import fc from "fast-check";
import { RhythmDisplayStyle } from "../notation/RhythmDisplayStyle";
import { Bar } from "../rhythm/Bar";
import { Cursor } from "../rhythm/Cursor";
import { itemsOf } from "../rhythm/rhythmForTests";
import { TimeSignature } from "../rhythm/TimeSignature";
import { layoutStaff } from "./layoutStaff";
import { measureStaff } from "./measureStaff";
import { PositionedStaff } from "./PositionedStaff";

const meters = new Map(
  Object.values(TimeSignature)
    .filter((member): member is TimeSignature => member instanceof TimeSignature)
    .map((meter) => [meter.toString(), meter]),
);

/**
 * A staff of bars like "6/8: 1/4D 1/8 1/4", the meter only where it is printed: at first and where it changes. With two
 * staves, the bars of both alternate.
 */
export function staffOf(bars: readonly string[], isTwoStaffSystem = false): PositionedStaff {
  const staff = new PositionedStaff(isTwoStaffSystem);
  let timeSignature: TimeSignature | undefined;
  for (const text of bars) {
    const [rhythm, meter] = text.split(": ").toReversed();
    if (meter) timeSignature = meters.get(meter);
    if (!timeSignature) throw new Error(`No meter is written ${meter}`);
    const bar = new Bar(timeSignature, 60, meter !== undefined);
    for (const item of itemsOf(rhythm!)) bar.add(item);
    staff.addBar(bar);
  }
  staff.done();
  return staff;
}

/** Lays a staff out on a canvas of the usual size and tells what would be drawn. */
export function layOut(staff: PositionedStaff, width = 500, height = 120) {
  const fullSize = measureStaff(new RhythmDisplayStyle("modern"), width, height, staff.isTwoStaffSystem());
  return layoutStaff(staff, fullSize, (text, { head }) => ({
    width: Math.round(0.6 * text.length * head.height),
    height: head.height,
  }));
}

const anyItem = fc.constantFrom(
  ...itemsOf("1/1 1/2 1/2DD 1/4 1/4D 1/8 1/8D 1/16 1/32 1/1R 1/4R 1/8R 1/16DR TIE"),
  ...itemsOf("3(:2){1/8} 3(:2){1/4} 5:4{1/16} 2(:3){1/8}"),
);

/** Bars as the editor writes them. */
export const anyStaff: fc.Arbitrary<PositionedStaff> = fc
  .record({
    isTwoStaffSystem: fc.boolean(),
    bars: fc.array(
      fc.record({
        timeSignature: fc.constantFrom(...meters.values()),
        displayTimeSignature: fc.boolean(),
        voices: fc.tuple(fc.array(anyItem, { maxLength: 8 }), fc.array(anyItem, { maxLength: 8 })),
      }),
      { minLength: 1, maxLength: 3 },
    ),
    falloutNote: fc.boolean(),
  })
  .map(({ isTwoStaffSystem, bars, falloutNote }) => {
    const staff = new PositionedStaff(isTwoStaffSystem);
    for (const { timeSignature, displayTimeSignature, voices } of bars) {
      for (const items of isTwoStaffSystem ? voices : [voices[0]]) {
        const bar = new Bar(timeSignature, 60, displayTimeSignature);
        bar.clearAndFillWithBlanks();
        const cursor = new Cursor(timeSignature);
        for (const item of items) bar.addElementAtCursor(cursor, item);
        staff.addBar(bar);
      }
    }
    staff.setDisplayFalloutNote(falloutNote);
    staff.done();
    return staff;
  });
