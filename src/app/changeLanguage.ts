import { SettingsStore } from "../core/stores/SettingsStore";
import type { Language } from "../core/texts/Language";
import { App } from "./App";

export async function changeLanguage(language: Language): Promise<void> {
  if (language === SettingsStore.getState().general.language) return;
  SettingsStore.dispatch({ type: "SetValue", payload: { key: "language", value: language } });
  await App.getTranslationHelper().changeLanguage(language);
}
