// @vitest-environment jsdom
import { render } from "@testing-library/react";
import { useRef } from "react";
import { expect, test, vi } from "vitest";
import { useResize } from "./useResize";

test("an element reports its first size, then only changes, and nothing once it is gone", () => {
  const [onFirstSize, onResize] = [vi.fn(), vi.fn()];
  function Box() {
    const box = useRef<HTMLDivElement>(null);
    useResize(box, onFirstSize, onResize);
    return <div ref={box} />;
  }
  const measured = vi.spyOn(Element.prototype, "getBoundingClientRect");
  const resizeTo = (width: number, height: number) => {
    measured.mockReturnValue({ width, height } as DOMRect);
    window.dispatchEvent(new Event("resize"));
  };

  resizeTo(300, 200);
  const { container, unmount } = render(<Box />);
  resizeTo(300, 200);
  resizeTo(300, 240);
  Reflect.set(container.firstChild!, "currentCSSZoom", 0.5);
  resizeTo(300, 240);
  unmount();
  resizeTo(100, 100);
  expect([onFirstSize.mock.calls, onResize.mock.calls]).toEqual([
    [[300, 200]],
    [
      [300, 240],
      [600, 480],
    ],
  ]);
});
