import { allApps } from "../core/AppId";
import { getAppDataStore } from "../core/stores/AppDataStore";
import { SettingsStore } from "../core/stores/SettingsStore";
import type { Language } from "../core/texts/Language";
import { App } from "./App";

export async function changeLanguage(language: Language): Promise<void> {
  if (language === SettingsStore.getState().general.language) return;
  SettingsStore.dispatch({ type: "SetValue", payload: { key: "language", value: language } });
  await App.getTranslationHelper().changeLanguage(language);
  // Only now: a title that was made while the texts were on their way would be kept in the old language.
  for (const app of allApps) getAppDataStore(app).dispatch({ type: "ClearAllCachedCustomProgramDrillTitlesAndDescs" });
}
