// @vitest-environment jsdom
import { act, render } from "@testing-library/react";
import { createRef } from "react";
import { expect, onTestFinished, test, vi } from "vitest";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { RhythmInputHelper } from "../../music/input/RhythmInputHelper";
import { RhythmDisplayStyle } from "../../music/notation/RhythmDisplayStyle";
import { staffOf } from "../../music/staff/staffForTests";
import { StaffRenderer } from "../../music/staff/StaffRenderer";
import { StaffView, type StaffViewHandle } from "./StaffView";

const contexts = new Map<HTMLCanvasElement, CanvasRenderingContext2D>();

function contextOf(canvas: HTMLCanvasElement): CanvasRenderingContext2D {
  const ways = ["clearRect", "fillRect", "fill", "setTransform", "resetTransform"];
  return { canvas, ...Object.fromEntries(ways.map((way) => [way, () => {}])) } as CanvasRenderingContext2D;
}

test("a view has its size while it is hidden, and after each zoom its staff is drawn again in the new pixels", async () => {
  let zoom = 1;
  vi.stubGlobal("ResizeObserverEntry", { prototype: { devicePixelContentBoxSize: [] } });
  Object.defineProperty(Element.prototype, "currentCSSZoom", { get: () => zoom, configurable: true });
  onTestFinished(() => void Reflect.deleteProperty(Element.prototype, "currentCSSZoom"));
  const resolution = new EventTarget();
  vi.stubGlobal("matchMedia", () => resolution);
  vi.stubGlobal("Path2D", Object);
  Object.defineProperty(document, "fonts", { value: { load: () => Promise.resolve([]) } });
  vi.spyOn(HTMLCanvasElement.prototype, "getContext").mockImplementation(function (this: HTMLCanvasElement) {
    if (!contexts.has(this)) contexts.set(this, contextOf(this));
    return contexts.get(this)!;
  });
  const view = createRef<StaffViewHandle>();
  const { container } = render(<StaffView ref={view} width={400} height={100} theme={ThemeMode.Light} />);
  const canvases = [...container.querySelectorAll("canvas")];
  const widths = () => canvases.map(({ width }) => width);
  expect(widths()).toEqual([400, 400]);

  const staff = staffOf(["2/4: 1/4 1/4"]);
  const renderer = new StaffRenderer(new RhythmDisplayStyle("modern"), ThemeMode.Light);
  await new Promise<void>((resolve) => renderer.setDimensions(400, 100, resolve));
  renderer.renderStaff(staff, view.current!.getCanvasContext()!);
  const note = staff.getNoteValuePositions(0)[1]!;
  const { x, y } = note;
  const helper = new RhythmInputHelper();
  const inputCursor = document.createElement("div");
  helper.setVariables(staff, renderer, view.current!, inputCursor);

  for (const [dotsPerPixel, cssZoom] of [
    [2, 1],
    [1.5, 1],
    [1.5, 0.893],
  ] as const) {
    vi.stubGlobal("devicePixelRatio", dotsPerPixel);
    zoom = cssZoom;
    const ratio = dotsPerPixel * zoom;
    inputCursor.style.left = "";
    act(() => void resolution.dispatchEvent(new Event("change")));
    const dots = Math.round(400 * ratio);
    expect(widths()).toEqual([dots, dots]);
    expect(Number.parseFloat(canvases[0]!.style.width) * ratio, "dots of the screen").toBeCloseTo(dots, 1);
    expect(Math.hypot(note.x / ratio - x, note.y / ratio - y)).toBeLessThan(2);
    expect(inputCursor.style.left).not.toBe("");
    helper.onUserStaffTouch({ clientX: (x - 5) * zoom, clientY: y * zoom });
    expect(Number.parseFloat(inputCursor.style.left)).toBeCloseTo(x - 18, -1);
  }
});
