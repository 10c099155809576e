import { expect, test, vi } from "vitest";
import { AppId } from "../AppId";
import { SettingsStore, type SettingValue } from "./SettingsStore";

test("a setting changes in its own slice, and several change at once", () => {
  const before = SettingsStore.getState();
  const listener = vi.fn();
  const unsubscribe = SettingsStore.subscribe(listener);
  SettingsStore.dispatch({
    type: "SetValues",
    payload: [
      { key: "language", value: 3 },
      { app: AppId.KIV, key: "metronomeVolumeModifier", value: 0.5 },
      { app: AppId.KIV, key: "instrumentVolumeModifier", value: 0.25 },
    ],
  });
  unsubscribe();
  const after = SettingsStore.getState();
  expect(listener).toHaveBeenCalledOnce();
  expect(after.general.language).toBe(3);
  expect(after.kiv).toMatchObject({ metronomeVolumeModifier: 0.5, instrumentVolumeModifier: 0.25, stereoSound: true });
  expect(after.zav).toBe(before.zav);
});

test("a setting of an app that does not exist is refused", () => {
  const before = SettingsStore.getState();
  const payload = { app: "organ", key: "leaderboards", value: true } as unknown as SettingValue;
  expect(() => SettingsStore.dispatch({ type: "SetValue", payload })).toThrow();
  expect(SettingsStore.getState()).toBe(before);
});
