// @vitest-environment jsdom
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { useSwipe } from "./useSwipe";

test("a gesture that begins in the zone is a swipe or a tap, wherever it ends", () => {
  const onGesture = vi.fn();
  function Zone() {
    const swipe = useSwipe({
      onSwipe: (direction, start) => onGesture(direction, start.textContent),
      onTap: (start) => onGesture("tap", start.textContent),
    });
    return (
      <div {...swipe}>
        <button>Answer</button>
      </div>
    );
  }
  render(<Zone />);
  // Every gesture starts at 100, 100 and ends on the body, outside the zone, so it is noticed only
  // because the hook listens on the window.
  const draw = (from: Element, x: number, y: number, end = "pointerup") => {
    // The page of the tests knows pointer events, but not where the pointer is.
    const at = (type: string, clientX: number, clientY: number) =>
      Object.assign(new MouseEvent(type, { bubbles: true, clientX, clientY }), { isPrimary: true });
    fireEvent(from, at("pointerdown", 100, 100));
    fireEvent(document.body, at(end, 100 + x, 100 + y));
  };
  const answer = screen.getByRole("button");
  draw(answer, -300, 40);
  // 11 pixels just pass the threshold of 10.
  draw(answer, 11, 5);
  // 21 upwards outweighs 20 to the right, so this is Up.
  draw(answer, 20, -21);
  draw(answer, 0, 60);
  // The longer side is 9, below the threshold: a tap.
  draw(answer, 4, -9);
  draw(answer, 300, 0, "pointercancel");
  draw(document.body, 300, 0);
  // Seven gestures give five calls; the cancelled one and the one begun outside the zone report
  // nothing.
  expect(onGesture.mock.calls.map(([gesture]) => gesture as string)).toEqual(["Left", "Right", "Up", "Down", "tap"]);
  expect(onGesture).toHaveBeenLastCalledWith("tap", "Answer");
});
