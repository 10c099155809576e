import { expect, test } from "vitest";
import { flexibleHeaderShape, type HeaderFrame } from "./flexibleHeaderShape";

const frame: HeaderFrame = {
  height: 178,
  collapsedHeight: 64,
  collapsed: false,
  hasSubtitle: true,
  hasBackButton: true,
};
const open = { subtitleOpacity: 1, titleLeft: 16, titleBottom: 5, titleZoom: 1.1, rightTextOpacity: 1 };
const closed = { subtitleOpacity: 0, titleLeft: 76, titleBottom: 16, titleZoom: 1, rightTextOpacity: 0 };

test.each([
  { content: "that fits", offset: 0, range: 0, shape: { ...open, height: 178, collapse: 0 } },
  {
    content: "too short to close the header",
    offset: 50,
    range: 60,
    shape: { ...open, height: 128, collapse: 50 / 114 },
  },
  { content: "at the end of a short way", offset: 60, range: 60, shape: { ...open, height: 128, collapse: 50 / 114 } },
  { content: "just long enough", offset: 114, range: 114, shape: { ...closed, height: 64, collapse: 1 } },
  { content: "scrolled far", offset: 900, range: 2000, shape: { ...closed, height: 64, collapse: 1 } },
  { content: "pulled beyond its top", offset: -30, range: 2000, shape: { ...open, height: 178, collapse: 0 } },
  {
    content: "half way",
    offset: 57.4,
    range: 2000,
    shape: {
      height: 121,
      collapse: 0.5,
      subtitleOpacity: 0,
      titleLeft: 46,
      titleBottom: 10.5,
      titleZoom: 1.05,
      rightTextOpacity: 1,
    },
  },
])("the header over content $content", ({ offset, range, shape }) => {
  const actual = flexibleHeaderShape(frame, { offset, range });
  for (const [name, value] of Object.entries(shape)) expect(actual).toHaveProperty(name, expect.closeTo(value, 6));
});

test("without a back button the closed title moves into its place", () => {
  const shape = flexibleHeaderShape({ ...frame, hasBackButton: false }, { offset: 114, range: 500 });
  expect(shape.titleLeft).toBe(24);
});

test.each([
  { hasSubtitle: true, titleBottom: 27 },
  { hasSubtitle: false, titleBottom: 16 },
])("a header closed for good keeps its height (subtitle: $hasSubtitle)", ({ hasSubtitle, titleBottom }) => {
  const shape = flexibleHeaderShape({ ...frame, collapsed: true, hasSubtitle }, { offset: 0, range: 0 });
  expect(shape).toMatchObject({ height: 64, collapse: 1, titleBottom, subtitleOpacity: 1, rightTextOpacity: 0 });
});
