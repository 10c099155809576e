import type { ClassicApp } from "../audio/currentSoundBank";
import { AppId } from "../core/AppId";
import { ClassicSoundBank } from "../core/ClassicSoundBank";
import { SettingsStore, type SettingValue } from "../core/stores/SettingsStore";
import {
  getDefaultChordNamesFromLanguage,
  getDefaultNoteNamesFromLanguage,
  type Language,
} from "../core/texts/Language";
import { isInEditMode, setEditMode } from "../training/programs/editMode";
import { App } from "./App";

// What the user switches, and the background has to follow.

/** Also names notes and chords as readers of that language do, except where the user has chosen other names. */
export async function changeLanguage(language: Language): Promise<void> {
  const settings = SettingsStore.getState();
  const previous = settings.general.language;
  if (language === previous) return;
  const values: SettingValue[] = [{ key: "language", value: language }];
  for (const app of [AppId.ZAV, AppId.YOSK] as const) {
    if (settings[app].noteNames === getDefaultNoteNamesFromLanguage(app, previous)) {
      values.push({ app, key: "noteNames", value: getDefaultNoteNamesFromLanguage(app, language) });
    }
  }
  if (settings[AppId.ZAV].chordNoteNames === getDefaultChordNamesFromLanguage(previous)) {
    values.push({ app: AppId.ZAV, key: "chordNoteNames", value: getDefaultChordNamesFromLanguage(language) });
  }
  SettingsStore.dispatch({ type: "SetValues", payload: values });
  await App.getTranslationHelper().changeLanguage(language);
}

/** Makes a bank the instrument of an app, and fetches it if it is not there. */
export function chooseSoundBank(app: ClassicApp, bank: ClassicSoundBank): void {
  SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "soundBank", value: bank } });
  if (bank !== ClassicSoundBank.Random) App.getSoundBankManager().enableClassicSoundBank(bank);
}

/** Lets the cards come to rest before what was edited is sent. */
const syncDelayMs = 300;

export function switchEditMode(app: AppId): void {
  if (isInEditMode(app)) App.endEditMode(app, syncDelayMs);
  else setEditMode(app, true);
}
