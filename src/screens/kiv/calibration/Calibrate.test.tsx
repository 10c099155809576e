// @vitest-environment jsdom
import { act, fireEvent, render, screen } from "@testing-library/react";
import i18next from "i18next";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import texts from "../../../../assets/texts/en/calibrate.json";
import type { Calibration } from "../../../drills/kiv/calibration/Calibration";
import { CalibrationStep } from "../../../drills/kiv/calibration/CalibrationStep";
import { Pulse } from "../../../drills/kiv/calibration/Pulse";
import { Calibrate } from "./Calibrate";
import { getCalibrateMessage } from "./getCalibrateMessage";

// The page's keys have no times that could follow a pulse.
vi.mock("../../../drills/kiv/calibration/measureTapLatency", () => ({ measureTapLatency: () => 90_000_000 }));

beforeEach(async () => {
  await i18next.init({ lng: "en", resources: { en: { "kiv-strings_calibrate": texts.kiv } } });
  vi.useFakeTimers();
  for (const silent of ["open", "play", "close"] as const) {
    vi.spyOn(Pulse.prototype, silent).mockImplementation(() => {});
  }
  vi.spyOn(Pulse.prototype, "getClicks").mockReturnValue({ startNanos: 0, soundLatencyNanos: 0, count: 0 });
});
afterEach(() => vi.useRealTimers());

const getMessage = () => screen.getByRole("status").textContent;
const getButtons = () => screen.getAllByRole("button").map((button) => button.textContent);
const tap = () => fireEvent.keyDown(document.body, { key: " " });

test("each step says what to do, and offers what can be done", () => {
  render(<Calibrate />);
  act(() => void vi.advanceTimersByTime(20));
  expect(getMessage()).toMatch(/Let’s measure/);
  expect(getButtons()).toEqual(["Start", "Skip the introduction"]);
  tap();

  fireEvent.click(screen.getByText("Skip the introduction"));
  // Else the space bar would press the button again.
  expect(document.activeElement).toBe(screen.getByRole("application"));
  expect(getMessage()).toBe("Tap the button…");
  expect(getButtons()).toEqual([expect.anything(), "Restart"]);
  tap();
  expect(getMessage()).toBe("Tap 11 more times…");
  for (let taps = 1; taps < 11; taps++) tap();
  expect(getMessage()).toBe("Tap once more…");
  tap();
  expect(getMessage()).toBe("Done!");
  expect(getButtons()).toEqual([expect.anything(), "Restart", "Finish"]);
});

test("a MIDI keyboard is offered only to those who have turned it on", () => {
  const calibration = { step: CalibrationStep.Synchronized } as Calibration;
  expect(getCalibrateMessage(calibration, true)).toMatch("MIDI");
  expect(getCalibrateMessage(calibration, false)).toMatch(/space bar\.$/);
});
