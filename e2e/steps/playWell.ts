import type { Page } from "playwright-core";
import type { Calibration } from "../../src/drills/kiv/calibration/Calibration";
import { CalibrationStep } from "../../src/drills/kiv/calibration/CalibrationStep";
import { beatNanos, countHeardClicks } from "../../src/drills/kiv/calibration/Clicks";
import type { ReadingRun } from "../../src/drills/kiv/tapping/reading/ReadingRun";
import type { NoteReadingRun } from "../../src/drills/yosk/NoteReadingRun";
import type { ChordRecognitionDrillState } from "../../src/drills/zav/chords/chordRecognition";
import type { ZAVDrillConfigs } from "../../src/drills/zav/ZAVDrillConfig";
import type { ZAVDrillRun } from "../../src/drills/zav/ZAVDrillRun";
import type { ZAVDrillType } from "../../src/drills/ZAVDrillType";
import { Alteration } from "../../src/music/pitch/Alteration";
import { KeySignatures } from "../../src/music/pitch/KeySignatures";
import { NoteName } from "../../src/music/pitch/NoteName";
import { findProp } from "./findProp";
import { button } from "./navigation";

// A script neither hears nor reads music. To play well it looks into the running drill, and then answers with keys.

/** Sound that has stood still for less than that goes on. */
const standstillMs = 2000;

type ChordRun = ZAVDrillRun<ZAVDrillConfigs[ZAVDrillType.ChordRecognition], ChordRecognitionDrillState>;

/** Leaves the last answer on the screen. For a wheel of up to ten chords without positions. */
export async function nameChords(page: Page, count: number): Promise<void> {
  const drill = await findProp<{ run: ChordRun }>(page, ".DrillBottomNavigation", "drill");
  await button(page, "Start").click();
  for (let question = 1; question <= count; question++) {
    if (question > 1) await page.keyboard.press("Enter");
    await page.getByText(`Question: ${question}/`).waitFor();
    const place = await drill.evaluate(({ run: { config, state } }) =>
      config.chords.findIndex((chord) => chord.getType() === state.asked!.chord.getType()),
    );
    await page.keyboard.press(String((place + 1) % 10));
  }
}

export async function readNotes(page: Page, count: number): Promise<void> {
  const drill = await findProp<{ run: NoteReadingRun }>(page, ".NoteReading__InputZone", "drill");
  while (await drill.evaluate(({ run }, count) => run.stats.numberOfQuestions < count, count)) {
    await page.waitForFunction(({ run }) => run["question"] && run.staff.isCursorDisplayed(), drill);
    const { letter, keySignature } = await drill.evaluate(({ run }) => {
      const written = run["getCursorNote"]()!;
      return { letter: written.note.getNote(), keySignature: written.keySignature };
    });
    const isAltered = KeySignatures.getAlteration(keySignature, letter) !== Alteration.Natural;
    // At a player's pace, which the drill shows and scores.
    await page.keyboard.press(`${isAltered ? "Shift+" : ""}Key${NoteName[letter]}`, { delay: 400 });
  }
}

/** Taps together with the next clicks of the calibration. False when that begins anew because the machine stood still. */
export async function tapWithClicks(page: Page, count: number): Promise<boolean> {
  const calibration = await findProp<Calibration>(page, ".DrillBottomNavigation", "calibration");
  const clicks = await calibration.evaluate((calibration) => calibration["pulse"].getClicks()!);
  const first = countHeardClicks(clicks, await page.evaluate(() => performance.now() * 1e6)) + 1;
  const firstNanos = clicks.startNanos + clicks.soundLatencyNanos + first * beatNanos;
  const timesNanos = Array.from({ length: count }, (_, click) => firstNanos + click * beatNanos);
  const delayMs = await tapAt(page, timesNanos);
  const isMeasured = await calibration.evaluate(({ step }, done) => step >= done, CalibrationStep.Done);
  return isMeasured || delayMs < standstillMs;
}

/** Taps the first staves of a reading in one voice, and of the last of them only the given share of its notes. */
export async function tapStaves(page: Page, count: number, lastShare: number): Promise<void> {
  const drill = await findProp<{ run: ReadingRun }>(page, ".ReadingStaves", "drill");
  for (let staff = 0; staff < count; staff++) {
    await page.waitForFunction(([{ run }, staff]) => run.attempts[staff], [drill, staff] as const);
    const timesNanos = await drill.evaluate(
      ({ run }, staff) => run.attempts[staff]![0]!.nonSilentTimecodes.map((time) => time + run.playing!.latencyNanos),
      staff,
    );
    await tapAt(page, staff < count - 1 ? timesNanos : timesNanos.slice(0, Math.ceil(lastShare * timesNanos.length)));
  }
}

/**
 * Each key carries the moment for which it was meant, as one of a real keyboard does however busy the page is. Resolves to
 * the longest delay with which one came.
 */
function tapAt(page: Page, timesNanos: readonly number[]): Promise<number> {
  // No hand is exact.
  const timesMs = timesNanos.map((timeNanos) => timeNanos / 1e6 + 40 * (Math.random() - 0.5));
  return page.evaluate(async (timesMs) => {
    let delayMs = 0;
    for (const timeMs of timesMs) {
      await new Promise((resolve) => setTimeout(resolve, timeMs - performance.now()));
      delayMs = Math.max(delayMs, performance.now() - timeMs);
      const key = new KeyboardEvent("keydown", { key: " ", code: "Space", bubbles: true });
      document.activeElement!.dispatchEvent(Object.defineProperty(key, "timeStamp", { value: timeMs }));
    }
    return delayMs;
  }, timesMs);
}
