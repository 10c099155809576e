/*
 * Opens the usual window of 1690 by 940 on four screens.
 */
import { expect, test } from "vitest";
import { fitToScreen } from "./fitToScreen";

// On 1280 by 680 neither minimum fits. On 1600 by 800 only the height falls short, 810 against
// 800, and still both minimums become 0.
test.each([
  { screen: [1920, 1040], size: [1690, 940], least: [1378, 810] },
  { screen: [1440, 860], size: [1440, 860], least: [1378, 810] },
  { screen: [1280, 680], size: [1280, 680], least: [0, 0] },
  { screen: [1600, 800], size: [1600, 800], least: [0, 0] },
])("on a screen of $screen a window opens at $size and keeps at least $least", ({ screen, size, least }) => {
  const [width = 0, height = 0] = screen;
  const fitted = fitToScreen({ width: 1690, height: 940, minWidth: 1378, minHeight: 810 }, { width, height });
  expect([fitted.width, fitted.height]).toEqual(size);
  expect([fitted.minWidth, fitted.minHeight]).toEqual(least);
});
