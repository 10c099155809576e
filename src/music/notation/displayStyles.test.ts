/*
 * Checks that styles compare by their hand and that a setting either keeps the style in use or
 * makes a new one. Identity matters in the first case, since a screen keeps its randomly drawn
 * style by getting the same object back.
 */
import { describe, expect, test, vi } from "vitest";
import { DisplayStyle } from "../../core/choices/DisplayStyle";
import { getRhythmDisplayStyle } from "./getDisplayStyle";
import { NotesDisplayStyle } from "./NotesDisplayStyle";
import { RhythmDisplayStyle } from "./RhythmDisplayStyle";

test("styles are equal when they engrave in the same hand", () => {
  const modern = new NotesDisplayStyle("modern");
  expect(modern.equals(new NotesDisplayStyle("modern"))).toBe(true);
  expect(modern.equals(new NotesDisplayStyle("jazz"))).toBe(false);
});

describe("the style that a setting asks for", () => {
  const classic = new RhythmDisplayStyle("classic");
  const jazz = new RhythmDisplayStyle("jazz");

  test.each([
    { setting: DisplayStyle.Random, current: classic },
    { setting: DisplayStyle.Jazz, current: jazz },
  ])("is the one in use when that will do (setting $setting)", ({ setting, current }) => {
    expect(getRhythmDisplayStyle(setting, current)).toBe(current);
  });

  // The setting 9 has no entry in the table of ids, so the lookup falls back to modern.
  test.each([
    { setting: DisplayStyle.Jazz, current: classic, id: "jazz" },
    { setting: 9 as DisplayStyle, current: undefined, id: "modern" },
  ])("is a new $id one otherwise", ({ setting, current, id }) => {
    expect(getRhythmDisplayStyle(setting, current).styleId).toBe(id);
  });

  test("is any of the four when chance decides", () => {
    // Four ids times these draws give 0, 1.2, 2.4 and 3.96, which rounded down reach each index
    // from 0 to 3 once.
    const draws = [0, 0.3, 0.6, 0.99].map((draw) => {
      vi.spyOn(Math, "random").mockReturnValue(draw);
      return getRhythmDisplayStyle(DisplayStyle.Random).styleId;
    });
    expect(draws).toEqual(["modern", "classic", "handwritten", "jazz"]);
  });
});
