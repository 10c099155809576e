/*
 * Plays a reading drill in a test the way a user would. `sitDown` fills the settings, builds a run
 * with a seeded chance and a staff of fixed size, and opens it. The functions it returns build on
 * each other: `answer` calls `read` for the note at the cursor, `read` calls `wait`, and `wait`
 * moves the fake clock and the run on together, frame by frame.
 */
import { vi } from "vitest";
import { AppId } from "../../core/AppId";
import { yoskSettingsDefaults } from "../../core/stores/settingsDefaults";
import { SettingsStore, type SettingValue } from "../../core/stores/SettingsStore";
import { createChance } from "../../core/utils/chance";
import { nanoTime } from "../../core/utils/time";
import { NotesDisplayStyle } from "../../music/notation/NotesDisplayStyle";
import { readCursorNote } from "../../music/noteStaff/readStaffForTests";
import type { Note } from "../../music/pitch/Note";
import type { DrillContentProps } from "../DrillProps";
import { NoteReadingRun } from "./NoteReadingRun";

const app = AppId.YOSK;
export const frameMs = 25;

export type Settings = Partial<typeof yoskSettingsDefaults>;
export type Input = (run: NoteReadingRun, note: Note) => boolean;

/** Someone in front of the staff, who knows nothing of the run but what its frames show. Needs fake timers. */
export function sitDown(props: DrillContentProps, settings: Settings = {}, seed = 1) {
  // Every default is written along with the overrides, so no reading setting of an earlier test
  // lives on in the shared store.
  const values = Object.entries({ ...yoskSettingsDefaults, ...settings }).map(([key, value]) => ({ app, key, value }));
  SettingsStore.dispatch({ type: "SetValues", payload: values as SettingValue[] });
  const screen = { updateUI: vi.fn(), leave: vi.fn() };
  const run = new NoteReadingRun(props, screen, createChance(seed));
  run.staff.setDimensionsAndStyle(600, 240, 1, new NotesDisplayStyle("modern"));
  run.open();

  const wait = (ms: number) => {
    // Time passes in whole frames, rounded up: `wait(110)` runs five frames, which is 125 ms.
    for (let passed = 0; passed < ms; passed += frameMs) {
      vi.advanceTimersByTime(frameMs);
      run.advance(nanoTime(), frameMs * 1e6);
    }
  };
  const read = (): Note => {
    // At least one frame passes before the first look, and after 200 frames without a note the
    // test fails instead of hanging.
    for (let waited = 0; waited < 5000; waited += frameMs) {
      wait(frameMs);
      const note = readCursorNote(run.staff.marks);
      if (note) return note;
    }
    throw new Error("No note comes");
  };
  const answer = (input: Input, times = 1, thinkingMs = 100): string[] =>
    Array.from({ length: times }, () => {
      const note = read();
      wait(thinkingMs);
      if (!input(run, note)) throw new Error(`${note.toString()} was not taken`);
      return note.toString();
    });
  return { run, screen, wait, read, answer };
}
