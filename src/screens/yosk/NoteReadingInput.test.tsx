// @vitest-environment jsdom
import Dialog from "@mui/material/Dialog";
import { act, cleanup, fireEvent, render, screen } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { NoteInputStyle } from "../../core/choices/NoteInputStyle";
import { NoteNaming } from "../../core/choices/NoteNaming";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { customDrill } from "../../drills/yosk/drillsForTests";
import { sitDown, type Settings } from "../../drills/yosk/playerForTests";
import { NoteReadingInput } from "./NoteReadingInput";

const { Wheel, Keyboard, KeyboardPure } = NoteInputStyle;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  cleanup();
  vi.runOnlyPendingTimers();
  vi.useRealTimers();
});

/** A drill that asks for the middle line of the treble clef again and again. */
function askForB(keySignature: number, settings: Settings) {
  const drill = customDrill(`clefs=2|notePositions_2=4|keySignatures=${keySignature}`);
  const player = sitDown(drill, { isSoundEnabled: false, ...settings });
  const { run } = player;
  player.read();
  render(
    <NoteReadingInput
      drill={{ run, drillProps: drill, theme: ThemeMode.Light, actionBarColor: "red", accentColor: "red" }}
    />,
  );
  return { ...player, getScore: () => `${run.stats.numberOfCorrectQuestions}/${run.stats.numberOfQuestions}` };
}

test.each([
  { noteInputStyle: Wheel, noteNames: NoteNaming.English, name: "B♭" },
  { noteInputStyle: Wheel, noteNames: NoteNaming.GermanFull, name: "B" },
  { noteInputStyle: Wheel, noteNames: NoteNaming.DutchFull, name: "Bes" },
  { noteInputStyle: Wheel, noteNames: NoteNaming.French, name: "Si♭" },
  { noteInputStyle: Wheel, noteNames: NoteNaming.Russian, name: "Си♭" },
  { noteInputStyle: Wheel, noteNames: NoteNaming.KoreanHangul, name: "네" },
  { noteInputStyle: Keyboard, noteNames: NoteNaming.Latin, name: "la♯" },
  { noteInputStyle: KeyboardPure, noteNames: NoteNaming.GermanFull, name: "Ais" },
])("B flat is answered by pressing $name, once for every press", ({ name, ...settings }) => {
  const { getScore } = askForB(-1, settings);
  const button = screen.getByRole("button", { name: (label) => label.replaceAll(" ", "") === name });
  fireEvent.pointerDown(button);
  expect(getScore()).toBe("1/1");
  fireEvent.click(button, { detail: 1 });
  expect(getScore()).toBe("1/1");
});

test.each([
  { keySignature: 0, press: { key: "b" }, score: "1/1" },
  { keySignature: 0, press: { key: "h" }, score: "1/1" },
  { keySignature: 0, press: { key: "B", shiftKey: true }, score: "0/1" },
  { keySignature: 0, press: { key: "b", repeat: true }, score: "0/0" },
  { keySignature: -1, press: { key: "b" }, score: "0/1" },
  { keySignature: -1, press: { key: "B", shiftKey: true }, score: "1/1" },
])("with key signature $keySignature, $press scores $score beside a piano", ({ keySignature, press, score }) => {
  const { getScore } = askForB(keySignature, { noteInputStyle: Keyboard });
  fireEvent.keyDown(document.body, press);
  expect(getScore()).toBe(score);
});

test.each([
  { keySignature: 0, press: { key: "h" }, score: "1/1" },
  { keySignature: 0, press: { key: "b" }, score: "0/1" },
  { keySignature: -1, press: { key: "b" }, score: "1/1" },
  { keySignature: -1, press: { key: "B", shiftKey: true }, score: "1/1" },
  { keySignature: -1, press: { key: "H", shiftKey: true }, score: "1/1" },
  { keySignature: -1, press: { key: "h" }, score: "0/1" },
  // Seven sharps ask for B sharp, which has the sign of the key, but not the name "B".
  { keySignature: 7, press: { key: "b" }, score: "0/1" },
  { keySignature: 7, press: { key: "H", shiftKey: true }, score: "1/1" },
])("for Germans, with key signature $keySignature, $press scores $score", ({ keySignature, press, score }) => {
  for (const noteInputStyle of [Wheel, Keyboard]) {
    const { getScore } = askForB(keySignature, { noteInputStyle, noteNames: NoteNaming.GermanFull });
    fireEvent.keyDown(document.body, press);
    expect(getScore()).toBe(score);
    cleanup();
  }
});

test("a letter that is typed in a menu is no answer", () => {
  const { getScore } = askForB(0, {});
  render(<ul role="menu" />);
  fireEvent.keyDown(screen.getByRole("menu"), { key: "b" });
  expect(getScore()).toBe("0/0");
});

test("on a MIDI instrument each stroke is one answer, and of a chord the first key is", async () => {
  const port = { name: "Piano", manufacturer: "Test", onmidimessage: (_message: object) => {}, close: vi.fn() };
  const access = Object.assign(new EventTarget(), { inputs: new Map([["1", port]]) });
  vi.stubGlobal("navigator", { requestMIDIAccess: async () => access });
  const { getScore, wait } = askForB(0, { isMIDIEnabled: true, checkMIDIOctaves: true });
  await act(() => vi.advanceTimersByTimeAsync(0));
  const strike = (...keys: readonly number[]) => {
    for (const force of [90, 0]) {
      for (const key of keys) port.onmidimessage({ data: [0x90, key, force], timeStamp: performance.now() });
      wait(50);
    }
    return getScore();
  };
  const b4 = 71;
  expect([strike(b4), strike(b4)]).toEqual(["1/1", "2/2"]);
  expect([strike(b4, b4 + 4), strike(b4 - 12, b4)]).toEqual(["3/3", "3/4"]);
  render(<Dialog open />);
  expect(strike(b4)).toBe("3/4");
});
