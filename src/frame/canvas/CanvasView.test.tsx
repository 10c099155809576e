// @vitest-environment jsdom
import { render } from "@testing-library/react";
import { createRef } from "react";
import { beforeEach, expect, test, vi } from "vitest";
import type { CanvasViewHandle } from "./CanvasSurface";
import { CanvasView } from "./CanvasView";

let requests: Map<number, FrameRequestCallback>;

beforeEach(() => {
  requests = new Map();
  let count = 0;
  vi.spyOn(HTMLCanvasElement.prototype, "getContext").mockImplementation(function (this: HTMLCanvasElement) {
    return { canvas: this } as CanvasRenderingContext2D;
  });
  vi.stubGlobal("requestAnimationFrame", (callback: FrameRequestCallback) => {
    requests.set(++count, callback);
    return count;
  });
  vi.stubGlobal("cancelAnimationFrame", (request: number) => requests.delete(request));
});

/** The display shows its next frame. */
function showFrame(timestampMs: number): void {
  const callbacks = [...requests.values()];
  requests.clear();
  for (const callback of callbacks) callback(timestampMs);
}

test("a view draws when it is shown and once for all that is asked of it before the next frame", () => {
  const draw = vi.fn();
  const view = createRef<CanvasViewHandle>();
  render(<CanvasView ref={view} draw={draw} width={60} height={20} />);
  view.current!.invalidate();
  view.current!.invalidate();
  showFrame(16);
  showFrame(32);
  expect(draw.mock.calls.map(([, , ...times]) => times)).toEqual([
    [0, 0],
    [16, 0],
  ]);
});

test("an animated view draws on every frame until it is told to rest or goes away", () => {
  const draw = vi.fn();
  const view = (animated: boolean) => <CanvasView draw={draw} width={60} height={20} animated={animated} />;
  const { rerender, unmount } = render(view(true));
  showFrame(16);
  showFrame(32);
  expect(draw).toHaveBeenCalledTimes(3);

  rerender(view(false));
  showFrame(48);
  showFrame(64);
  expect(draw).toHaveBeenCalledTimes(4);

  rerender(view(true));
  expect(draw).toHaveBeenCalledTimes(5);
  unmount();
  showFrame(80);
  expect(draw).toHaveBeenCalledTimes(5);
});

test("while the window changes its size, an animation is drawn at once and keeps its speed", () => {
  const draw = vi.fn();
  render(<CanvasView draw={draw} width={60} height={20} animated />);
  for (const timestampMs of [16, 32]) showFrame(timestampMs);
  vi.stubGlobal("devicePixelRatio", 1.5);
  window.dispatchEvent(new Event("resize"));
  showFrame(48);
  expect(draw.mock.calls.slice(2).map(([, ...frame]) => frame)).toEqual([
    [1, 32, 16],
    [1.5, 0, 32],
    [1.5, 48, 32],
  ]);
});

test("an animation rests when its picture stands still, until something has changed or its picture is lost", () => {
  let isStill = false;
  const draw = vi.fn(() => !isStill);
  const view = createRef<CanvasViewHandle>();
  const { container } = render(<CanvasView ref={view} draw={draw} width={60} height={20} animated />);
  showFrame(16);
  isStill = true;
  for (const timestampMs of [32, 48, 64]) showFrame(timestampMs);
  expect(draw).toHaveBeenCalledTimes(3);

  isStill = false;
  view.current!.invalidate();
  for (const timestampMs of [5000, 5016]) showFrame(timestampMs);
  // Nothing has moved during the rest, so no time has passed.
  expect(draw.mock.calls.slice(3).map(([, , ...times]: unknown[]) => times)).toEqual([
    [5000, 0],
    [5016, 5000],
  ]);

  isStill = true;
  for (const timestampMs of [5032, 5048]) showFrame(timestampMs);
  container.querySelector("canvas")!.dispatchEvent(new Event("contextrestored"));
  showFrame(9000);
  expect(draw).toHaveBeenCalledTimes(7);
});

test("a view without a size of its own follows its box, also when it is mounted hidden", () => {
  let onResize = () => {};
  vi.stubGlobal("ResizeObserver", function ResizeObserver(callback: () => void) {
    onResize = callback;
    return { observe() {}, disconnect() {} };
  });
  const draw = vi.fn();
  const canvas = render(<CanvasView draw={draw} />).container.querySelector("canvas")!;
  Object.defineProperties(canvas.parentElement, { clientWidth: { value: 300 }, clientHeight: { value: 80 } });
  onResize();
  onResize();
  expect([canvas.width, canvas.height, draw.mock.calls.length]).toEqual([300, 80, 2]);
});
