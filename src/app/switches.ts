import type { ClassicApp } from "../audio/currentSoundBank";
import { AppId } from "../core/AppId";
import type { NoteNaming } from "../core/choices/NoteNaming";
import { ClassicSoundBank } from "../core/ClassicSoundBank";
import { SettingsStore, type SettingValue } from "../core/stores/SettingsStore";
import { setShouldSyncData } from "../core/stores/syncMarks";
import { getFullSyncTypeForApp, SyncType } from "../core/SyncType";
import {
  getDefaultChordNamesFromLanguage,
  getDefaultNoteNamesFromLanguage,
  type Language,
} from "../core/texts/Language";
import { isInEditMode, setEditMode } from "../training/programs/editMode";
import { App } from "./App";

// What the user switches, and the background has to follow.

type NamesSetting = { app: AppId.ZAV; key: "noteNames" | "chordNoteNames" } | { app: AppId.YOSK; key: "noteNames" };

/** Also names notes and chords as readers of that language do, except where the user has chosen other names. */
export async function changeLanguage(language: Language): Promise<void> {
  const { general, zav, yosk } = SettingsStore.getState();
  const previous = general.language;
  if (language === previous) return;
  const values: SettingValue[] = [{ key: "language", value: language }];
  const chosenNames: Record<string, NoteNaming> = {};
  const follow = (setting: NamesSetting, names: NoteNaming, getDefault: (language: Language) => NoteNaming) => {
    const id = `${setting.app}.${setting.key}`;
    // In some other language the chosen names are the usual ones. They are still chosen when the user comes back from it.
    const isChosen = names !== getDefault(previous) || names === general.chosenNames[id];
    if (isChosen) chosenNames[id] = names;
    else values.push({ ...setting, value: getDefault(language) });
  };
  const noteNamesIn = (app: AppId) => (of: Language) => getDefaultNoteNamesFromLanguage(app, of);
  follow({ app: AppId.ZAV, key: "noteNames" }, zav.noteNames, noteNamesIn(AppId.ZAV));
  follow({ app: AppId.ZAV, key: "chordNoteNames" }, zav.chordNoteNames, getDefaultChordNamesFromLanguage);
  follow({ app: AppId.YOSK, key: "noteNames" }, yosk.noteNames, noteNamesIn(AppId.YOSK));
  values.push({ key: "chosenNames", value: chosenNames });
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
  if (isInEditMode(app)) return App.endEditMode(app, syncDelayMs);
  setEditMode(app, true);
  // The window may have stood open for days while another computer has changed the programs.
  setShouldSyncData(SyncType.Full, app);
  App.getAPIHelper().launchBackgroundSyncIfNeeded(getFullSyncTypeForApp(app));
}
