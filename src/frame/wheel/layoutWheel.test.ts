import { expect, test } from "vitest";
import { layoutWheel } from "./layoutWheel";

const buttons = (count: number) => Array.from({ length: count }, (_, id) => ({ id }));

/** Clockwise from the top, with the distance from the middle in percent of the outer radius. */
function direction({ x, y }: { x: number; y: number }) {
  const degrees = (Math.atan2(x - 50, 50 - y) * 180) / Math.PI;
  return { degrees: Math.round((degrees + 360) % 360), radius: Math.round(2 * Math.hypot(x - 50, y - 50)) };
}

test("eight buttons stand like the points of a compass and appear clockwise", () => {
  const { buttons: placed } = layoutWheel({ mainWheelButtons: buttons(8) });
  expect(placed.map(direction)).toEqual(
    [0, 45, 90, 135, 180, 225, 270, 315].map((degrees) => ({ degrees, radius: 100 })),
  );
  expect(placed.map(({ fadeDelay }) => fadeDelay)).toEqual([100, 175, 250, 325, 400, 475, 550, 625]);
});

test("sharps stand between their notes, on a circle of their own, and follow them", () => {
  const { buttons: placed } = layoutWheel({
    mainWheelButtons: buttons(7),
    smallWheelButtons: buttons(7),
    centerButton: { id: 0 },
    smallWheelPositionDelta: 0.5,
    smallWheelRelativeSize: 0.6,
  });
  expect(direction(placed[7]!)).toEqual({ degrees: 26, radius: 60 });
  expect(placed[8]!.fadeDelay).toBeCloseTo(800 + (1.5 * 200) / 7);
  expect(placed[14]).toMatchObject({ circle: "center", x: 50, y: 50, fadeDelay: 1100, fadeDuration: 100 });
});

test.each([
  { delta: 0.5, degrees: 45, fadeDelay: 175 },
  { delta: -1, degrees: 270, fadeDelay: 550 },
  { delta: 5, degrees: 90, fadeDelay: 250 },
])("turned by $delta steps, the first button stands at $degrees°", ({ delta, degrees, fadeDelay }) => {
  const first = layoutWheel({ mainWheelButtons: buttons(4), mainWheelPositionDelta: delta }).buttons[0]!;
  expect(direction(first).degrees).toBe(degrees);
  expect(first.fadeDelay).toBe(fadeDelay);
});
