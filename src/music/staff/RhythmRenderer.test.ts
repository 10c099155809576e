import { expect, test, vi } from "vitest";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { JazzRhythmDisplayStyle } from "../notation/JazzRhythmDisplayStyle";
import { ModernRhythmDisplayStyle } from "../notation/ModernRhythmDisplayStyle";
import type { StaffMetrics } from "./measureStaff";
import { StaffPictures } from "./StaffPictures";
import { StaffRenderer } from "./StaffRenderer";

test("a renderer is ready when the pictures of its latest change are, whichever come first", async () => {
  const requests: { metrics: StaffMetrics; finish: () => void }[] = [];
  vi.spyOn(StaffPictures, "load").mockImplementation(
    (metrics) =>
      new Promise((resolve) => requests.push({ metrics, finish: () => resolve({} as unknown as StaffPictures) })),
  );
  const renderer = new StaffRenderer(new ModernRhythmDisplayStyle(), ThemeMode.Light);
  const onReady = vi.fn(() => expect(renderer.isReady()).toBe(true));
  renderer.setDimensions(600, 150, onReady);
  renderer.setDimensions(800, 200, onReady);
  renderer.setStyle(new JazzRhythmDisplayStyle(), onReady);
  renderer.setStyle(new JazzRhythmDisplayStyle(), onReady);
  expect(requests.map(({ metrics }) => `${metrics.style.toString()} ${metrics.width}`)).toEqual([
    "modern 600",
    "modern 800",
    "jazz 800",
  ]);

  requests[0]!.finish();
  requests[1]!.finish();
  await new Promise((resolve) => setTimeout(resolve));
  expect(renderer.isReady()).toBe(false);
  expect(onReady).not.toHaveBeenCalled();

  requests[2]!.finish();
  await vi.waitFor(() => expect(onReady).toHaveBeenCalledTimes(3));
});
