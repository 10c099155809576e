import { useStore } from "zustand";
import type { AppId } from "../../core/AppId";
import { SettingsStore, type Settings, type SettingValue } from "../../core/stores/SettingsStore";

/** The settings of all three apps. Where two have the same key, it holds the same kind of value. */
export type AppSettings = Settings[AppId.ZAV] & Settings[AppId.KIV] & Settings[AppId.YOSK];

/** The apps that have a setting. */
export type AppWith<Key> = { [App in AppId]: Key extends keyof Settings[App] ? App : never }[AppId];

/** One setting of an app, and the way to change it. */
export function useSetting<Key extends keyof AppSettings>(app: AppWith<Key>, key: Key) {
  const stored = useStore(SettingsStore, (state) => (state[app] as AppSettings)[key]);
  const write = (value: AppSettings[Key]) =>
    SettingsStore.dispatch({ type: "SetValue", payload: { app, key, value } as SettingValue });
  return [stored, write] as const;
}
