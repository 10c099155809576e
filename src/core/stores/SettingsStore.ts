import { produce } from "immer";
import { AppId, allApps } from "../AppId";
import { createStore } from "./createStore";
import { Log } from "../errors/Log";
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

/** A stored slice replaces its defaults whole, so a new setting reaches old profiles only from here. */
function migrate(state: Settings, storedVersion: number): Settings {
  Log.I(`Migrating SettingsStore from version ${storedVersion} to ${version}`);
  if (storedVersion >= 2) return state;
  const added = { displaySchoolHomeCustomization: true, displaySchoolLeaderboards: true };
  return produce(state, (next) => {
    for (const app of allApps) {
      // A slice that is missing altogether starts from its defaults, which have both.
      if (next[app]) Object.assign(next[app], added);
    }
  });
}

/** A language that a later version offered has no texts here, and every text would show as its key. */
function mend(state: Settings): Settings {
  if (state.general.language in languages) return state;
  return withValues(state, [{ key: "language", value: generalSettingsDefaults.language }]);
}

export const SettingsStore = createStore(
  "Settings",
  settingsStoreReducer,
  settingsDefaults,
  StorePersistence.keptAs("settings", version, false, { migrate, mend }),
);
