import { expect, test, vi } from "vitest";
import { SettingsStore } from "../stores/SettingsStore";
import { ThemeHelper } from "./ThemeHelper";
import { ThemeMode } from "./ThemeMode";
import { ThemePreference } from "./ThemePreference";
import { TransientStore } from "../stores/TransientStore";

const theme = () => TransientStore.getState().theme;
const prefer = (value: ThemePreference) =>
  SettingsStore.dispatch({ type: "SetValue", payload: { key: "theme", value } });

test("the theme follows the system only when it is asked to", () => {
  const system = Object.assign(new EventTarget(), { matches: false });
  const setSystemToDark = (matches: boolean) => Object.assign(system, { matches }).dispatchEvent(new Event("change"));
  const forcedColors = Object.assign(new EventTarget(), { matches: false });
  vi.stubGlobal("matchMedia", (query: string) => (query.includes("forced") ? forcedColors : system));
  new ThemeHelper();
  expect(theme()).toBe(ThemeMode.Light);

  prefer(ThemePreference.Dark);
  expect(theme()).toBe(ThemeMode.Dark);

  prefer(ThemePreference.FollowSystem);
  expect(theme()).toBe(ThemeMode.Light);
  setSystemToDark(true);
  expect(theme()).toBe(ThemeMode.Dark);

  prefer(ThemePreference.Light);
  setSystemToDark(false);
  setSystemToDark(true);
  expect(theme()).toBe(ThemeMode.Light);

  Object.assign(forcedColors, { matches: true }).dispatchEvent(new Event("change"));
  expect(theme()).toBe(ThemeMode.Dark);
});
