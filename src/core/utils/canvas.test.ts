import { expect, test, vi } from "vitest";
import { getCanvasAndContext } from "./canvas";

test("a canvas gets a dot for each of the screen's, in the size in which it is shown", () => {
  vi.stubGlobal("devicePixelRatio", 2);
  const getContext = vi.fn();
  const canvas = {
    clientWidth: 300,
    clientHeight: 150,
    style: {},
    getContext,
  } as unknown as HTMLCanvasElement;
  getCanvasAndContext(-1, 100, { alpha: false, highResolution: true, canvas });
  expect(canvas).toMatchObject({ width: 600, height: 200, style: { width: "300px", height: "100px" } });
  expect(getContext).toHaveBeenCalledWith("2d", { alpha: false });
});
