// @vitest-environment jsdom
import { act, render, screen } from "@testing-library/react";
import { SnackbarProvider } from "notistack";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { displaySimpleSnack } from "../../core/snacks";
import { SnackQueueRegistration } from "./SnackQueueRegistration";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const wait = (seconds: number) => act(() => void vi.advanceTimersByTime(1000 * seconds));
const countFailures = () => screen.queryAllByText("Error syncing data").length;
const fail = () => act(() => displaySimpleSnack("Error syncing data"));

test("a second failure has its full time, and the same one is told once", () => {
  render(
    <SnackbarProvider>
      <SnackQueueRegistration />
    </SnackbarProvider>,
  );
  for (let app = 0; app < 3; app++) fail();
  expect(countFailures()).toBe(1);
  wait(4);
  fail();
  for (let step = 0; step < 4; step++) wait(1);
  expect(countFailures()).toBe(1);
  for (let step = 0; step < 4; step++) wait(1);
  expect(countFailures()).toBe(0);
});
