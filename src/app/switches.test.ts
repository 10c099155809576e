import { expect, test } from "vitest";
import { AppId } from "../core/AppId";
import { NoteNaming } from "../core/choices/NoteNaming";
import { SettingsStore } from "../core/stores/SettingsStore";
import { Language } from "../core/texts/Language";
import { startAppForTests } from "./startAppForTests";
import { changeLanguage } from "./switches";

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
