import { debugLogging } from "../build";
import { Log } from "../errors/Log";
import { SettingsStore } from "../stores/SettingsStore";
import { ThemeMode } from "./ThemeMode";
import { ThemePreference } from "./ThemePreference";
import { TransientStore } from "../stores/TransientStore";

/** Keeps the theme of the interface in step with what the user and the system prefer. */
export class ThemeHelper {
  private browserValue = ThemeMode.Light;
  /** Systems with a palette for high contrast put it in the place of ours. What we draw ourselves has to be seen on it. */
  private readonly forcedColors = globalThis.matchMedia?.("(forced-colors: active)");

  constructor() {
    this.forcedColors?.addEventListener("change", () => this.computeThemeValue());
    const prefersDark = globalThis.matchMedia?.("(prefers-color-scheme: dark)");
    if (prefersDark) {
      const read = () => {
        this.browserValue = prefersDark.matches ? ThemeMode.Dark : ThemeMode.Light;
      };
      read();
      prefersDark.addEventListener("change", () => {
        read();
        this.computeThemeValue();
      });
    }
    SettingsStore.subscribe(() => this.computeThemeValue());
    this.computeThemeValue();
  }

  computeThemeValue(): void {
    if (debugLogging) Log.D("Computing theme value...");
    const value = this.getThemeMode(SettingsStore.getState().general.theme);
    if (value !== TransientStore.getState().theme) TransientStore.dispatch({ type: "SetTheme", payload: { value } });
  }

  private getThemeMode(preference: ThemePreference): ThemeMode {
    if (preference === ThemePreference.FollowSystem || this.forcedColors?.matches) return this.browserValue;
    return preference === ThemePreference.Dark ? ThemeMode.Dark : ThemeMode.Light;
  }
}
