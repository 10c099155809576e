// @vitest-environment jsdom
import { cleanup, fireEvent, render, screen } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { useLongPress } from "./useLongPress";

// A fake clock lets the tests stop just short of the 400 ms without waiting.
beforeEach(() => void vi.useFakeTimers());
// The order matters: unmounting clears a pending timer, and that timer belongs to the fake clock.
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

function Staff({ onLongPress }: { onLongPress: () => void }) {
  const watchPress = useLongPress();
  return <button onPointerDown={(event) => watchPress(event, onLongPress)}>Staff</button>;
}

// Presses start at 0, 0. Moving by 5 both ways still counts as holding still, because each axis is
// measured by itself and 5 is not above the tolerance; 6 on one axis is.
test.each([
  { press: "that trembles", meanwhile: () => fireEvent.pointerMove(window, { clientX: 5, clientY: 5 }), calls: 1 },
  { press: "that moves away", meanwhile: () => fireEvent.pointerMove(window, { clientY: 6 }), calls: 0 },
  { press: "that is let go", meanwhile: () => fireEvent.pointerUp(window), calls: 0 },
  { press: "whose screen is left", meanwhile: cleanup, calls: 0 },
  { press: "of the right button", button: 2, meanwhile: () => {}, calls: 0 },
])("a press $press is long $calls times", ({ button = 0, meanwhile, calls }) => {
  const onLongPress = vi.fn<() => void>();
  render(<Staff onLongPress={onLongPress} />);
  fireEvent.pointerDown(screen.getByRole("button"), { button });
  // One millisecond before the press turns long, so whatever happens meanwhile can still prevent
  // it.
  vi.advanceTimersByTime(399);
  meanwhile();
  vi.advanceTimersByTime(1000);
  expect(onLongPress).toHaveBeenCalledTimes(calls);
});
