/*
 * Holds back the promises of a mocked `StaffPictures.load`, so that the test decides in which
 * order the pictures arrive while a `StaffRenderer` is resized again and again.
 */
import { expect, test, vi } from "vitest";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { RhythmDisplayStyle } from "../notation/RhythmDisplayStyle";
import type { StaffMetrics } from "./measureStaff";
import { PositionedStaff } from "./PositionedStaff";
import { StaffPictures } from "./StaffPictures";
import { StaffRenderer } from "./StaffRenderer";

test("a renderer is ready when the pictures of its latest change are, whichever come first", async () => {
  const requests: { metrics: StaffMetrics; finish: () => void }[] = [];
  vi.spyOn(StaffPictures, "load").mockImplementation(
    (metrics) =>
      new Promise((resolve) => requests.push({ metrics, finish: () => resolve({} as unknown as StaffPictures) })),
  );
  const renderer = new StaffRenderer(new RhythmDisplayStyle("modern"), ThemeMode.Light);
  const onReady = vi.fn();
  renderer.setDimensions(600, 150, onReady);
  renderer.setDimensions(800, 200, onReady);
  renderer.setDimensions(900, 200, onReady);
  renderer.setDimensions(900, 200, onReady);
  // The fourth call repeats 900 by 200, so it asks for no pictures and its `onReady` is dropped.
  expect(requests.map(({ metrics }) => metrics.width)).toEqual([600, 800, 900]);

  requests[0]!.finish();
  requests[1]!.finish();
  // A timer runs after pending promise callbacks, so both early loads have been handled by now,
  // and their waiters have moved on to the third promise.
  await new Promise((resolve) => setTimeout(resolve));
  const context = { canvas: { width: 900, height: 200 } } as CanvasRenderingContext2D;
  expect(renderer.renderStaff(new PositionedStaff(), context)).toBe(false);
  expect(onReady).not.toHaveBeenCalled();

  requests[2]!.finish();
  // One call for each real change, since all three wait for the last load.
  await vi.waitFor(() => expect(onReady).toHaveBeenCalledTimes(3));
});
