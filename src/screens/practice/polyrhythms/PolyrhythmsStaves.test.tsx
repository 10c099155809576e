// @vitest-environment jsdom
import { fireEvent, render, screen } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { ThemeMode } from "../../../core/theme/ThemeMode";
import { PolyrhythmPractice } from "../../../drills/kiv/polyrhythms/PolyrhythmPractice";
import { PolyrhythmDisplay } from "../../../drills/kiv/polyrhythms/PolyrhythmsState";
import { RhythmDisplayStyle } from "../../../music/notation/RhythmDisplayStyle";
import { PolyrhythmsStaves } from "./PolyrhythmsStaves";

// Nothing has to be drawn to be pressed.
vi.mock("../../../frame/canvas/useStaffRenderer", () => ({ useStaffRenderer: () => undefined }));

// The test below swaps in a fake clock, which must not outlive it.
afterEach(() => void vi.useRealTimers());

test("a long press on a staff edits its rhythm, also where both staves are joined", () => {
  vi.useFakeTimers();
  // Without a context the drawing effect skips its work, so the staves can be mounted without a
  // real canvas.
  vi.spyOn(HTMLCanvasElement.prototype, "getContext").mockReturnValue(null);
  // The button reaches from 100 to 324, which puts its middle at 212: a press at 190 belongs to
  // the first voice, one at 240 to the second.
  vi.spyOn(HTMLButtonElement.prototype, "getBoundingClientRect").mockReturnValue(new DOMRect(0, 100, 486, 224));
  const practice = new PolyrhythmPractice(() => {});
  const props = { practice, style: new RhythmDisplayStyle("modern"), theme: ThemeMode.Light };
  const { rerender } = render(<PolyrhythmsStaves {...props} />);
  // The press lands on the last staff inside the first button and bubbles up to it. No pointerup
  // follows, so advancing the clock by 1000 ms carries it past the 400 ms of a long press.
  const getPressedVoice = (clientY: number) => {
    fireEvent.pointerDown(screen.getAllByRole("button")[0]!.lastElementChild!, { clientY });
    vi.advanceTimersByTime(1000);
    return practice.edit?.voice;
  };

  expect([190, 240].map(getPressedVoice)).toEqual([0, 1]);
  practice.switchDisplay();
  expect(practice.state.display).toBe(PolyrhythmDisplay.Decomposed);
  // The practice changes in place, so the staves have to be rendered again by hand.
  rerender(<PolyrhythmsStaves {...props} />);
  expect([190, 240].map(getPressedVoice)).toEqual([0, 1]);
});
