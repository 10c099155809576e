import { produce } from "immer";
import { AppId } from "../AppId";
import { createStore } from "./createStore";
import { languages } from "../texts/Language";
import {
  generalSettingsDefaults,
  kivSettingsDefaults,
  yoskSettingsDefaults,
  zavSettingsDefaults,
} from "./settingsDefaults";
import { StorePersistence } from "./StorePersistence";

const settingsDefaults = {
  general: generalSettingsDefaults,
  [AppId.ZAV]: zavSettingsDefaults,
  [AppId.YOSK]: yoskSettingsDefaults,
  [AppId.KIV]: kivSettingsDefaults,
};

export type Settings = typeof settingsDefaults;

type SettingIn<Slice> = { [Key in keyof Slice]: { key: Key; value: Slice[Key] } }[keyof Slice];

/** One setting and its new value; without `app` it is a general one. */
export type SettingValue =
  | ({ app?: undefined } & SettingIn<Settings["general"]>)
  | { [App in AppId]: { app: App } & SettingIn<Settings[App]> }[AppId];

type SettingsAction =
  | { type: "SetValue"; payload: SettingValue }
  | { type: "SetValues"; payload: readonly SettingValue[] };

const version = 2;

function settingsStoreReducer(state: Settings, action: SettingsAction): Settings {
  switch (action.type) {
    case "SetValue":
      return withValues(state, [action.payload]);
    case "SetValues":
      return withValues(state, action.payload);
    default:
      return state;
  }
}

function withValues(state: Settings, values: readonly SettingValue[]): Settings {
  return produce(state, (next) => {
    for (const { app = "general", key, value } of values) Object.assign(next[app], { [key]: value });
  });
}

/** Gives an old profile the settings that have come since, and a language from a later version one that has texts here. */
function mend(state: Settings): Settings {
  const general = { ...generalSettingsDefaults, ...state.general };
  if (!(general.language in languages)) general.language = generalSettingsDefaults.language;
  return {
    general,
    [AppId.ZAV]: { ...zavSettingsDefaults, ...state[AppId.ZAV] },
    [AppId.YOSK]: { ...yoskSettingsDefaults, ...state[AppId.YOSK] },
    [AppId.KIV]: { ...kivSettingsDefaults, ...state[AppId.KIV] },
  };
}

export const SettingsStore = createStore(
  "Settings",
  settingsStoreReducer,
  settingsDefaults,
  StorePersistence.keptAs("settings", version, false, { mend }),
);
