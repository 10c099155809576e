import type { ClassicApp } from "../audio/currentSoundBank";
import type { AppId } from "../core/AppId";
import { ClassicSoundBank } from "../core/ClassicSoundBank";
import { SettingsStore } from "../core/stores/SettingsStore";
import type { Language } from "../core/texts/Language";
import { isInEditMode, setEditMode } from "../training/programs/editMode";
import { App } from "./App";

// What the user switches, and the background has to follow.

export async function changeLanguage(language: Language): Promise<void> {
  if (language === SettingsStore.getState().general.language) return;
  SettingsStore.dispatch({ type: "SetValue", payload: { key: "language", value: language } });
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
