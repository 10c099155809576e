// @vitest-environment jsdom
import { afterEach, expect, test, vi } from "vitest";
import { InstrumentSoundBank } from "../../../audio/banks/InstrumentSoundBank";
import { getRhythmAudioEngine, getStartedRhythmAudioEngine } from "../../../audio/getRhythmAudioEngine";
import { recordAudio } from "../../../audio/mixer/audioForTests";
import { AppId } from "../../../core/AppId";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { ThemeMode } from "../../../core/theme/ThemeMode";
import { simulateClockAndSound } from "../../../drills/kiv/rhythmDrillsForTests";
import type { StaffViewHandle } from "../../../frame/canvas/StaffView";
import type { BeatData } from "../../../music/staff/BeatData";
import { StaffRenderer } from "../../../music/staff/StaffRenderer";
import type { RhythmExample } from "./RhythmExample";
import { RhythmStaffWizardPage } from "./RhythmStaffWizardPage";

const app = AppId.KIV;
/**
 * Read before a test changes it, so that the value found at the start can be put back after each
 * test.
 */
const { metronomeVolumeModifier } = SettingsStore.getState()[app];
const setMetronomeVolume = (value: number) =>
  SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "metronomeVolumeModifier", value } });

simulateClockAndSound();
// A drum makes one sound for each note. A piano makes another when the note ends.
const drum = InstrumentSoundBank.getPercussiveSoundBankList()[0]!.getCodeName();
// With one sound for each note, the counts and times below are those of the note starts alone.
SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "instrumentSoundBank", value: drum } });
afterEach(() => setMetronomeVolume(metronomeVolumeModifier));

/** A page of one bar that lasts two seconds. Its staff is drawn only when the test says so. */
async function openPage(sound: RhythmExample["sound"] = "rhythm") {
  // The flag is polled before the page is made, so that no test plays into an engine that is still
  // loading.
  let isReady = false;
  getStartedRhythmAudioEngine().executeWhenReady(() => (isReady = true));
  await vi.waitUntil(() => isReady);
  // The replacement does nothing but record its arguments. The third one is the callback that
  // renders the staff, and holding it back lets a test act between selecting a page and drawing
  // it.
  const setDimensions = vi.spyOn(StaffRenderer.prototype, "setDimensions").mockImplementation(() => {});
  // Holds what the page last gave the cursor. Hushing the page sets it to undefined again.
  const cursor: { beats?: readonly BeatData[] } = {};
  const view = {
    getCanvasContext: () => ({ canvas: {} }),
    getStaffCursorViewController: () => ({ setBeatData: (beats?: BeatData[]) => (cursor.beats = beats) }),
  } as unknown as StaffViewHandle;
  // At 60 quarters a minute the notes start at 0, 500 and 1000 ms, and the bar has two beats.
  const page = new RhythmStaffWizardPage("", { sound, passages: [["2/4", 60, "8 8 4"]] });
  const draw = (theme = ThemeMode.Light) => {
    page.setStaffViewControllerRef(view, theme, () => {});
    setDimensions.mock.lastCall![2]!();
  };
  return { page, cursor, draw };
}

/** Every sound of the next seconds: its time since the first one, and its level, which tells the take. */
async function listen(seconds = 2.5) {
  // Counts each frame that is not zero as one sound. Times are relative to the first, so a delay
  // before the playing starts does not matter. In silence the list of frames is empty and the
  // first frame is never read.
  const engine = getRhythmAudioEngine();
  const { left } = await recordAudio(engine, seconds);
  const frames = [...left.keys()].filter((frame) => left[frame] !== 0);
  const toMs = (frame: number) => Math.round(((frame - frames[0]!) * 1000) / engine.getOutputSampleRate());
  return frames.map((frame) => ({ ms: toMs(frame), level: left[frame] }));
}

// Swing moves the second eighth from half of its beat to two thirds of it, 667 ms. The metronome
// row hears the two beats and not the notes.
test.each([
  { sound: "rhythm", heardMs: [0, 500, 1000] },
  { sound: "swing", heardMs: [0, 667, 1000] },
  { sound: "metronome", heardMs: [0, 1000] },
  { sound: "silent", heardMs: [] },
] as const)("$sound: a page plays once it is drawn, also for those who muted the metronome", async (row) => {
  // The metronome row is still heard because its clicks go to the count-off track.
  setMetronomeVolume(0);
  const { page, draw } = await openPage(row.sound);
  page.onSelected(true);
  // Selecting a page that is not drawn yet leaves a note to play later, which the drawing then
  // picks up.
  expect(await listen(0.5)).toEqual([]);
  draw();
  expect((await listen()).map(({ ms }) => ms)).toEqual(row.heardMs);
});

test.each(["onDeselected", "onWizardStop"] as const)("%s ends sound and cursor", async (leave) => {
  const { page, cursor, draw } = await openPage();
  draw();
  page.onSelected(true);
  // A quarter of a second holds the first note but not the second, so the example is left in the
  // middle.
  expect(await listen(0.25)).toHaveLength(1);
  expect(cursor.beats).toHaveLength(2);
  page[leave]();
  expect(await listen()).toEqual([]);
  expect(cursor.beats).toBeUndefined();
});

test.each(["onDeselected", "onWizardStop"] as const)(
  "after %s, a staff that is drawn late is silent",
  async (leave) => {
    const { page, draw } = await openPage();
    page.onSelected(true);
    // Leaving has to drop the playing that still waits for the drawing, or a hidden page would
    // start to sound.
    page[leave]();
    draw();
    page.replayBars();
    expect(await listen()).toEqual([]);
  },
);

test("a page that is returned to waits for a click, and every click starts the same sound anew", async () => {
  const { page, draw } = await openPage();
  draw();
  page.onSelected(true);
  const first = await listen();
  page.onDeselected();
  // False means that the page was reached before, so nothing starts by itself.
  page.onSelected(false);
  expect(await listen()).toEqual([]);
  page.replayBars();
  await listen(0.25);
  // This click comes while the last playing still sounds. Equal times and levels show that the old
  // one was stopped and that the takes of the first were used again.
  page.replayBars();
  expect(await listen()).toEqual(first);
});

test("another theme neither stops the example nor starts it again", async () => {
  const { page, draw } = await openPage();
  page.onSelected(true);
  draw();
  await listen(0.25);
  draw(ThemeMode.Dark);
  // The notes at 500 and 1000 ms are left. A restart would give three sounds, a stop none.
  expect(await listen()).toHaveLength(2);
});
