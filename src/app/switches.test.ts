import { expect, test } from "vitest";
import { AppId } from "../core/AppId";
import { NoteNaming } from "../core/choices/NoteNaming";
import { DataStore } from "../core/stores/DataStore";
import { SettingsStore } from "../core/stores/SettingsStore";
import { changeSyncStatus, getSyncStatus } from "../core/stores/syncMarks";
import { User } from "../core/stores/User";
import { SyncType } from "../core/SyncType";
import { Language } from "../core/texts/Language";
import { startAppForTests } from "./startAppForTests";
import { changeLanguage, switchEditMode } from "./switches";

const { ZAV, YOSK } = AppId;

const getNames = () => {
  const settings = SettingsStore.getState();
  return [settings[ZAV].noteNames, settings[ZAV].chordNoteNames, settings[YOSK].noteNames];
};

test("notes and chords are named as in the chosen language, except where the user has chosen their names", async () => {
  startAppForTests();
  const { English, German, GermanFull, DutchFull, French, Portuguese } = NoteNaming;
  expect(getNames()).toEqual([English, English, English]);
  await changeLanguage(Language.Norwegian);
  expect(getNames()).toEqual([German, German, GermanFull]);
  await changeLanguage(Language.Dutch);
  expect(getNames()).toEqual([English, English, DutchFull]);
  await changeLanguage(Language.PortugueseBrazil);
  expect(getNames()).toEqual([Portuguese, English, Portuguese]);

  SettingsStore.dispatch({ type: "SetValue", payload: { app: ZAV, key: "noteNames", value: French } });
  await changeLanguage(Language.Polish);
  expect(getNames()).toEqual([French, German, GermanFull]);
  SettingsStore.dispatch({ type: "SetValue", payload: { app: ZAV, key: "chordNoteNames", value: English } });
  SettingsStore.dispatch({ type: "SetValue", payload: { app: YOSK, key: "noteNames", value: DutchFull } });
  await changeLanguage(Language.Italian);
  expect(getNames()).toEqual([French, English, DutchFull]);
});

test("chosen names outlast a visit to the language whose usual names they are", async () => {
  startAppForTests();
  const { English, German, GermanFull } = NoteNaming;
  await changeLanguage(Language.Norwegian);
  SettingsStore.dispatch({
    type: "SetValues",
    payload: [
      { app: ZAV, key: "noteNames", value: English },
      { app: ZAV, key: "chordNoteNames", value: German },
      { app: YOSK, key: "noteNames", value: GermanFull },
    ],
  });
  await changeLanguage(Language.English);
  await changeLanguage(Language.EnglishGB);
  await changeLanguage(Language.Norwegian);
  expect(getNames()).toEqual([English, German, GermanFull]);

  // Back to the usual names, they follow the language again.
  SettingsStore.dispatch({ type: "SetValue", payload: { app: ZAV, key: "noteNames", value: German } });
  await changeLanguage(Language.English);
  expect(getNames()).toEqual([English, English, English]);
});

test("edit mode begins with what other devices have changed, also shortly after a sync", () => {
  startAppForTests();
  DataStore.dispatch({ type: "SetUser", payload: { user: { ...User.nobody, uid: 7 } } });
  changeSyncStatus({ lastSuccessfulSync: { [SyncType.Full]: Date.now() } });
  switchEditMode(ZAV);
  expect(getSyncStatus()).toMatchObject({ isSyncingData: true, currentSyncType: SyncType.Full_ZAV, isAwaited: false });
});
