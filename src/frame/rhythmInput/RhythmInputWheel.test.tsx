// @vitest-environment jsdom
import { fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { DrillConfig } from "../../drills/rhythm/DrillConfig";
import { RhythmDisplayStyle } from "../../music/notation/RhythmDisplayStyle";
import { NoteValue } from "../../music/rhythm/NoteValue";
import { RhythmElement } from "../../music/rhythm/RhythmElement";
import { TimeSignature } from "../../music/rhythm/TimeSignature";
import { Tuplet } from "../../music/rhythm/Tuplet";
import { StaffPictures } from "../../music/staff/StaffPictures";
import { RhythmInputWheel } from "./RhythmInputWheel";

const listener = {
  onNoteValueInput: vi.fn(() => true),
  onTupletInput: vi.fn(() => true),
  onDotInput: vi.fn(() => true),
  onDoubleDotInput: vi.fn(() => true),
  onTieInput: vi.fn(() => true),
  onMovementInput: vi.fn(() => true),
};

beforeEach(() => {
  vi.clearAllMocks();
  vi.spyOn(StaffPictures, "load").mockResolvedValue({} as StaffPictures);
  vi.spyOn(HTMLCanvasElement.prototype, "getContext").mockReturnValue(null);
});

async function showWheel(drillConfig?: DrillConfig) {
  const style = new RhythmDisplayStyle("modern");
  render(<RhythmInputWheel drillConfig={drillConfig} listener={listener} style={style} theme={ThemeMode.Light} />);
  await screen.findByRole("button", { name: "note_value_1_4" });
}

const click = (name: string) => fireEvent.click(screen.getByRole("button", { name }));

test("a ratio waits for the next note, and pressed again for none", async () => {
  await showWheel();
  fireEvent.keyDown(window, { key: "3", ctrlKey: true });
  fireEvent.keyDown(window, { key: "8" });
  expect(listener.onTupletInput.mock.calls).toEqual([[Tuplet.EIGHTH_3_2, false]]);
  fireEvent.keyDown(window, { key: "8", altKey: true });
  expect(listener.onNoteValueInput.mock.calls).toEqual([[NoteValue.EIGHTH_REST]]);

  click("tuplet_plural");
  click("tuplet_3");
  click("tuplet_3");
  click("tuplet_3");
  click("note_value_1_4");
  expect(listener.onNoteValueInput).toHaveBeenLastCalledWith(NoteValue.QUARTER);
});

test("the rests stay open until one is accepted", async () => {
  await showWheel();
  click("rest_plural");
  listener.onNoteValueInput.mockReturnValueOnce(false);
  click("note_value_1_1R");
  click("note_value_1_2R");
  expect(screen.queryByRole("button", { name: "note_value_1_2R" })).toBeNull();
  expect(screen.getByRole("button", { name: "note_value_1_2" })).toBeTruthy();
});

test("keys enter only what the drill offers, and nothing behind a dialog", async () => {
  const config = new DrillConfig();
  config.addTimeSignature(TimeSignature.TS_4_4);
  config.addRhythmElement(TimeSignature.TS_4_4, new RhythmElement(NoteValue.DOTTED_QUARTER, NoteValue.EIGHTH), 1);
  await showWheel(config);
  const isTaken = (init: KeyboardEventInit) => !fireEvent.keyDown(window, { ...init, cancelable: true });
  expect(isTaken({ key: "." })).toBe(true);
  expect(isTaken({ key: ".", altKey: true })).toBe(false);
  expect(isTaken({ key: "1" })).toBe(false);
  expect(isTaken({ key: "ArrowLeft" })).toBe(true);

  const dialog = document.createElement("div");
  dialog.className = "MuiDialog-root";
  document.body.append(dialog);
  expect(isTaken({ key: "4" })).toBe(false);
  expect(isTaken({ key: "ArrowLeft" })).toBe(false);
  dialog.remove();
  expect(listener.onNoteValueInput).not.toHaveBeenCalled();
});

test("keys that are pressed in an open menu write nothing", async () => {
  await showWheel();
  render(<ul role="menu" />);
  for (const key of ["4", "ArrowDown"]) fireEvent.keyDown(screen.getByRole("menu"), { key });
  expect(listener.onNoteValueInput).not.toHaveBeenCalled();
  expect(listener.onMovementInput).not.toHaveBeenCalled();
});
