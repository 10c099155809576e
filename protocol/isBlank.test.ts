import { expect, test } from "vitest";
import { isBlank } from "./isBlank";

test.each([
  { name: "", blank: true },
  { name: " \t\u{a0}", blank: true },
  { name: "\u{200b}\u{200d}\u{feff}", blank: true },
  { name: "\u{3164}\u{115f}\u{ffa0}", blank: true },
  { name: "\u{2800}\u{fffc}\u{1d159}\u{ad}", blank: true },
  { name: "\u{200b}Jo\u{200b}", blank: false },
  { name: "نوره‌", blank: false },
  { name: "👩‍🎤", blank: false },
  { name: "한", blank: false },
])('"$name" is blank: $blank', ({ name, blank }) => {
  expect(isBlank(name)).toBe(blank);
});
