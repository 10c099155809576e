// @vitest-environment jsdom
import { renderHook } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { MIDIHelper } from "../audio/midi/MIDIHelper";
import { AppId } from "../core/AppId";
import { SettingsStore } from "../core/stores/SettingsStore";
import { useMIDIInput } from "./useMIDIInput";

const [init, disable] = [vi.fn(), vi.fn()];

const allowMIDI = (value: boolean) =>
  SettingsStore.dispatch({ type: "SetValue", payload: { app: AppId.YOSK, key: "isMIDIEnabled", value } });

const openScreen = (listener = {}) => {
  const screen = renderHook(() => useMIDIInput(AppId.YOSK, listener));
  return { listener, leave: screen.unmount };
};

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(MIDIHelper, "init").mockImplementation(init);
  vi.spyOn(MIDIHelper, "disable").mockImplementation(disable);
});
afterEach(() => vi.useRealTimers());

test("a screen hears instruments only when the user wants it", () => {
  allowMIDI(false);
  openScreen().leave();
  vi.runAllTimers();
  expect([init, disable].map(({ mock }) => mock.calls.length)).toEqual([0, 0]);
});

test("the next screen takes the instruments over, and the last one lets them go", () => {
  allowMIDI(true);
  const first = openScreen();
  expect(MIDIHelper.getListener()).toBe(first.listener);
  first.leave();
  vi.advanceTimersByTime(400);
  const second = openScreen();
  vi.advanceTimersByTime(1000);
  expect(MIDIHelper.getListener()).toBe(second.listener);
  expect(disable).not.toHaveBeenCalled();
  second.leave();
  vi.advanceTimersByTime(500);
  expect(MIDIHelper.getListener()).toBeUndefined();
  expect(disable).toHaveBeenCalledOnce();
});

test("a screen that goes leaves the instruments to one that has already taken them over", () => {
  allowMIDI(true);
  disable.mockClear();
  const first = openScreen();
  const second = openScreen();
  first.leave();
  vi.advanceTimersByTime(1000);
  expect(MIDIHelper.getListener()).toBe(second.listener);
  expect(disable).not.toHaveBeenCalled();
});
