// @vitest-environment jsdom
import { describe, expect, test, vi } from "vitest";
import { DisplayStyle } from "../../core/choices/DisplayStyle";
import { Utils } from "../../core/utils/Utils";
import { ClassicRhythmDisplayStyle } from "./ClassicRhythmDisplayStyle";
import { getRhythmDisplayStyle } from "./getDisplayStyle";
import { JazzRhythmDisplayStyle } from "./JazzRhythmDisplayStyle";
import { ModernNotesDisplayStyle } from "./ModernNotesDisplayStyle";
import { ModernRhythmDisplayStyle } from "./ModernRhythmDisplayStyle";

test.each([
  { other: new ModernRhythmDisplayStyle(), isEqual: true },
  { other: new ClassicRhythmDisplayStyle(), isEqual: false },
  { other: new ModernNotesDisplayStyle(), isEqual: false },
  { other: undefined, isEqual: false },
])("styles are equal when they engrave the same staves in the same hand ($isEqual)", ({ other, isEqual }) => {
  expect(new ModernRhythmDisplayStyle().equals(other)).toBe(isEqual);
});

describe("the style that a setting asks for", () => {
  const classic = new ClassicRhythmDisplayStyle();
  const jazz = new JazzRhythmDisplayStyle();

  test.each([
    { setting: DisplayStyle.Random, current: classic },
    { setting: DisplayStyle.Jazz, current: jazz },
  ])("is the one in use when that will do (setting $setting)", ({ setting, current }) => {
    expect(getRhythmDisplayStyle(setting, current)).toBe(current);
  });

  test.each([
    { setting: DisplayStyle.Jazz, current: classic, id: "jazz" },
    { setting: 9 as DisplayStyle, current: undefined, id: "modern" },
  ])("is a new $id one otherwise", ({ setting, current, id }) => {
    expect(getRhythmDisplayStyle(setting, current).styleId).toBe(id);
  });

  test("is any of the four when chance decides", () => {
    const draws = [0, 0.3, 0.6, 0.99].map((draw) => {
      vi.spyOn(Math, "random").mockReturnValue(draw);
      return getRhythmDisplayStyle(DisplayStyle.Random).styleId;
    });
    expect(draws).toEqual(["modern", "classic", "handwritten", "jazz"]);
  });
});

describe("a bitmap", () => {
  const drawImage = vi.fn();

  /** A browser in which every image ends with the given event. */
  function answerImagesWith(event: "load" | "error") {
    drawImage.mockClear();
    vi.spyOn(Utils, "getCanvasAndContext").mockReturnValue([
      document.createElement("canvas"),
      { drawImage } as unknown as CanvasRenderingContext2D,
    ]);
    return vi.spyOn(Utils, "getImageFromSvg").mockImplementation(() => {
      const image = new Image();
      setTimeout(() => image.dispatchEvent(new Event(event)));
      return image;
    });
  }

  test("has the colour asked for in the place of black", async () => {
    const getImageFromSvg = answerImagesWith("load");
    await new ModernRhythmDisplayStyle().getSymbolBitmap("dot", "#AAAAAA", 20, 15);
    expect(getImageFromSvg.mock.lastCall![0]).toMatch(/^<svg [^>]*><path fill="#AAAAAA" [^>]*><\/svg>$/);
    expect(drawImage).toHaveBeenCalledWith(expect.anything(), 0, 0, 20, 15);
  });

  test("stays empty when the browser cannot read the drawing", async () => {
    answerImagesWith("error");
    await new ModernRhythmDisplayStyle().getBitmap("<svg", 20, 15, "#000000");
    expect(drawImage).not.toHaveBeenCalled();
  });
});
