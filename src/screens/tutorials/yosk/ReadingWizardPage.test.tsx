// @vitest-environment jsdom
import { cleanup, render } from "@testing-library/react";
import i18next from "i18next";
import { afterEach, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { yosk } from "../../../../assets/texts/en/wizards.yosk.json";
import { audioEngines } from "../../../audio/audioEngines";
import type { ClassicAudioEngine } from "../../../audio/ClassicAudioEngine";
import { AudioStatus } from "../../../audio/mixer/AudioStatus";
import { AppId } from "../../../core/AppId";
import { NoteNaming } from "../../../core/choices/NoteNaming";
import { ClassicSoundBank } from "../../../core/ClassicSoundBank";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { WizardIds } from "../../../core/stores/WizardIds";
import { ThemeMode } from "../../../core/theme/ThemeMode";
import type { SmallStaffConfig } from "../../../music/noteStaff/layoutSmallStaff";
import type { Note } from "../../../music/pitch/Note";
import { NoteName } from "../../../music/pitch/NoteName";
import { buildWizardPages } from "../buildWizardPages";
import { ReadingWizardPageFactory } from "./ReadingWizardPageFactory";

/** The notes on each staff of the page, there being no canvas to draw them on. */
const staves = vi.hoisted((): number[][] => []);
vi.mock("../../../frame/canvas/WizardNoteStaffView", () => ({
  WizardNoteStaffView({ ref }: { ref: (view: object) => void }) {
    const index = staves.push([]) - 1;
    ref({
      addNote: (position: number) => staves[index]!.push(position),
      setConfig: ({ notes = [] }: SmallStaffConfig) => (staves[index] = [...notes]),
    });
    return null;
  },
}));

const app = AppId.YOSK;
const setSound = (value: boolean) =>
  SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "isSoundEnabled", value } });

beforeAll(() => i18next.init({ lng: "en", resources: { en: { "yosk-strings_wizards": yosk } } }));
beforeEach(() => {
  vi.useFakeTimers();
  setSound(true);
  staves.length = 0;
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

function arriveOn(id: string, number = 1, bank = ClassicSoundBank.Piano) {
  const heard: string[] = [];
  const engine = {
    getAudioStatus: () => AudioStatus.AudioStarted,
    setSoundBank: () => {},
    startAudio: () => {},
    getCurrentSoundBank: () => bank,
    playNotes: (notes: Note[]) =>
      heard.push(notes.map((note) => NoteName[note.getNote()] + note.getOctave()).join(" ")),
    stopAllAudioSessions: () => heard.push("stop"),
    stopAudioAtTheEndOfAudioSessions: () => heard.push("rest"),
  } as unknown as ClassicAudioEngine;
  audioEngines[app] = engine;
  const page = ReadingWizardPageFactory.get(`wizard_${id}`, number)!;
  render(page.getContent(ThemeMode.Light));
  page.onSelected(true);
  return { page, heard };
}

test.each([
  { id: "note_introduction_1_1_1", notes: "G4 C5" },
  { id: "note_introduction_1_1_2", notes: "B4" },
  { id: "note_introduction_1_2_4", notes: "A3" },
  { id: "note_introduction_1_1_1", bank: ClassicSoundBank.Guitar, notes: "G3 C4" },
  { id: "drill_1_5_1", bank: ClassicSoundBank.Guitar, notes: "F3" },
  { id: "drill_2_1_1", notes: "C4" },
  { id: "drill_2_5_1", notes: "C4" },
  { id: "drill_3_1_1", notes: "C4" },
  { id: "drill_3_4_1", notes: "C4" },
  { id: "drill_3_7_1", notes: "F3" },
])("$id lets hear $notes", ({ id, bank, notes }) => {
  const { heard } = arriveOn(id, 1, bank);
  vi.runAllTimers();
  expect(heard).toEqual([notes]);
});

test("without sound the notes still arrive one by one", () => {
  setSound(false);
  const { heard } = arriveOn("drill_1_1_1", 4);
  vi.advanceTimersByTime(5500);
  expect([staves, heard]).toEqual([
    [
      [2, 3, 4, 5, 6],
      [2, 1],
    ],
    [],
  ]);
});

test("who leaves early and comes back finds every note there, once and in silence", () => {
  const { page, heard } = arriveOn("drill_1_1_1", 4);
  vi.advanceTimersByTime(1500);
  page.onDeselected();
  page.onSelected(false);
  vi.runAllTimers();
  expect(staves.map(String)).toEqual(["2,3,4,5,6", "2,1,0,-1,-2"]);
  expect(heard).toEqual(["G4 A4 B4 C5 D5", "stop"]);
});

test("nothing sounds after the tutorial has closed, and the engine comes to rest", () => {
  const { page, heard } = arriveOn("drill_1_1_1", 3);
  page.onWizardStop();
  vi.runAllTimers();
  expect(heard).toEqual(["stop", "rest"]);
});

test("no page of any tutorial shows a key or a placeholder in place of its words", () => {
  // All further introductions of notes are worded like the first two.
  const ids = WizardIds.LIST[app].filter((id) => !/introduction(?!_1_1_[12])/.test(id));
  const pages = ids.flatMap((id) => buildWizardPages(app, id));
  const words = pages.map((page) => render(page.getContent(ThemeMode.Light)).container.textContent).join();
  expect(words).toContain("after G comes A again");
  expect(words).not.toMatch(/wizard_|[{[]/);
});

test("within a sentence sung note names are ordinary words", () => {
  SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "noteNames", value: NoteNaming.French } });
  arriveOn("drill_1_1_1", 4);
  expect(document.body.textContent).toContain("after si comes do again");
});
