// @vitest-environment jsdom
import { act, fireEvent, render } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { LateTapsGuard } from "./LateTapsGuard";

afterEach(() => void vi.useRealTimers());

test("Space and the pointer reach the results only once the hand has had time to stop", () => {
  vi.useFakeTimers();
  const { container } = render(<LateTapsGuard />);
  const lookAfter = (delayMs: number) => {
    act(() => void vi.advanceTimersByTime(delayMs));
    return { spaceScrolls: fireEvent.keyDown(document.body, { key: " " }), isCovered: container.hasChildNodes() };
  };
  expect(lookAfter(1000)).toEqual({ spaceScrolls: false, isCovered: true });
  expect(lookAfter(1000)).toEqual({ spaceScrolls: true, isCovered: false });
});
