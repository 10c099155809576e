// @vitest-environment jsdom
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { AppId } from "../../../core/AppId";
import { TwoVoiceLayout } from "../../../core/choices/TwoVoiceLayout";
import { KIVDrillType } from "../../../core/KIVDrillType";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { ThemeMode } from "../../../core/theme/ThemeMode";
import { customDrillOf } from "../../../drills/kiv/rhythmDrillsForTests";
import { RhythmDrillStatus } from "../../../drills/kiv/RhythmDrillStatus";
import { ReadingRun } from "../../../drills/kiv/tapping/reading/ReadingRun";
import { ReadingInput } from "./ReadingInput";

const { RhythmReading, TwoVoiceRhythmReading } = KIVDrillType;
const { topRight_bottomLeft, topLeft_bottomRight } = TwoVoiceLayout;
const piano: Partial<MIDIInput> = { name: "Stage piano", manufacturer: "Kawano" };

test.each([
  { type: RhythmReading, layout: topRight_bottomLeft, buttons: [0], spaceAndEnter: [0, 0], bAndMiddleC: [0, 0] },
  { type: TwoVoiceRhythmReading, layout: topRight_bottomLeft, buttons: [1, 0], spaceAndEnter: [1, 0] },
  { type: TwoVoiceRhythmReading, layout: topLeft_bottomRight, buttons: [0, 1], spaceAndEnter: [0, 1] },
])("in type $type and layout $layout the buttons tap the voices $buttons", async (row) => {
  const { type, layout, buttons, spaceAndEnter, bAndMiddleC = [1, 0] } = row;
  Object.assign(navigator, { requestMIDIAccess: async () => ({ inputs: new Map([["piano", piano]]) }) });
  SettingsStore.dispatch({ type: "SetValue", payload: { app: AppId.KIV, key: "isMIDIEnabled", value: true } });
  const run = new ReadingRun(customDrillOf(type, []), { updateUI() {}, leave() {}, restartDrill() {} });
  run.state.status = RhythmDrillStatus.WaitingForAnswer;
  const tap = vi.spyOn(run, "tap");
  render(<ReadingInput run={run} layout={layout} isOpening={false} theme={ThemeMode.Light} />);
  await vi.waitUntil(() => piano.onmidimessage);

  for (const button of screen.getAllByRole("button")) fireEvent.pointerDown(button);
  for (const key of [" ", "Enter"]) fireEvent.keyDown(document.body, { key });
  fireEvent.keyDown(document.body, { key: " ", repeat: true });
  // Each row at a time of its own: a key that is struck again at once is taken for a bounce.
  const timeStamp = 1000 * (type + layout);
  for (const key of [59, 60]) {
    piano.onmidimessage!.call(
      piano as MIDIInput,
      { data: Uint8Array.of(0x90, key, 80), timeStamp } as MIDIMessageEvent,
    );
  }
  expect(tap.mock.calls.map(([, voice = 0]) => voice)).toEqual([...buttons, ...spaceAndEnter, ...bAndMiddleC]);
  expect(tap.mock.lastCall![0]).toBe(timeStamp * 1_000_000);
});
