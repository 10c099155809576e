import { afterEach, expect, test, vi } from "vitest";
import { InstrumentSoundBank } from "../../../audio/banks/InstrumentSoundBank";
import { getCurrentRhythmAudioEngine } from "../../../audio/getRhythmAudioEngine";
import { recordAudio } from "../../../audio/mixer/audioForTests";
import { RhythmTrack } from "../../../audio/rhythm/RhythmTrack";
import { ErrorHandler } from "../../../core/errors/ErrorHandler";
import type { FreePracticeConfig } from "../../../core/stores/FreePracticeConfig";
import { NoteValue } from "../../../music/rhythm/NoteValue";
import { parseItems } from "../../../music/rhythm/rhythmNotation";
import { simulateClockAndSound } from "../rhythmDrillsForTests";
import { restoreFreePracticeConfig } from "./FreePracticeConfiguration";
import { storedStavesOf, visit } from "./freePracticeForTests";
import type { FreePracticeRun } from "./FreePracticeRun";

simulateClockAndSound();
let run: FreePracticeRun;
afterEach(() => run.player.close());

const getEngine = () => getCurrentRhythmAudioEngine()!;

/** Unless something else is given: two staves of 2/4 at tempo 60 with a note on beat 1, 3 and 3½, and no metronome. */
async function play(stored: Partial<FreePracticeConfig> = {}): Promise<void> {
  run = visit({ staves: storedStavesOf("2/4: 2", "2/4: 8 4."), metronomeVolume: 0, ...stored });
  run.player.open();
  await vi.waitUntil(() => run.player.isReady);
  run.player.toggle();
}

/** When something is heard in the next seconds, to the millisecond. */
async function listen(seconds: number): Promise<number[]> {
  const { left } = await recordAudio(getEngine(), seconds);
  const onsets: number[] = [];
  for (const [frame, sample] of left.entries()) {
    if (sample !== 0) onsets.push(Math.round((frame * 1000) / getEngine().getOutputSampleRate()) / 1000);
  }
  return onsets;
}

test("a loop is counted off once, and goes round without a seam", async () => {
  await play({ countOff: true });
  expect(await listen(11)).toEqual([0, 1, 2, 4, 4.5, 6, 8, 8.5, 10]);
  const { session } = run.player.playback!;
  const cursorSeconds = run.configuration.staves.map(
    (staff) => (staff.getBeatDataForBeat(1)!.timecode - session.getStartTime()) / 1e9,
  );
  expect(cursorSeconds).toEqual([2, 4]);
});

test("a cycle that is shorter than the time written ahead has no gaps", async () => {
  await play({ tempo: 300, staves: storedStavesOf("2/16: 8") });
  expect(await listen(1.9)).toEqual([0, 0.4, 0.8, 1.2, 1.6]);
});

test("without the loop it plays until count-off and staves have been heard", async () => {
  await play({ countOff: true, loop: false });
  await listen(6.04);
  expect(run.player.isPlaying).toBe(true);
  expect(await listen(0.3)).toEqual([]);
  expect([run.player.isPlaying, run.player.timing]).toEqual([false, undefined]);
});

// After 3.8 s the second cycle has been written already.
test.each([3.8, 5])("a loop of 4 s that is switched off after %d s ends with its second cycle", async (seconds) => {
  await play();
  await listen(seconds);
  run.setSwitch("loop", false);
  await listen(8 - seconds);
  expect(run.player.timing).toMatchObject({
    startNanos: run.player.playback!.session.getStartTime() + 4e9,
    isCycling: false,
  });
  expect(await listen(2)).toEqual([]);
  expect(run.player.isPlaying).toBe(false);
});

test.each([3.8, 4.04])("a loop switched on after %d of 4 s goes on", async (seconds) => {
  await play({ loop: false });
  await listen(seconds);
  run.setSwitch("loop", true);
  expect(await listen(4)).toHaveLength(3);
  expect(run.player.isPlaying).toBe(true);
});

test("a stop before the sound has begun is a stop", async () => {
  await play();
  run.player.toggle();
  expect(await listen(3)).toEqual([]);
  expect(run.player.isPlaying).toBe(false);
});

test("a new tempo begins again in place of the old one", async () => {
  await play();
  await listen(1);
  run.setTempo(120);
  expect(await listen(2.5)).toEqual([0, 1, 1.25, 2]);
});

test("a volume is heard at once, in its own voice only", async () => {
  await play({ twoVoices: true, staves: storedStavesOf("2/4: 4r 4 | 4. 8") });
  await listen(0.4);
  run.setVolume("instrument1", 0);
  expect(await listen(1.4)).toEqual([1.1]);
});

test("a note that is tied through several staves is held to its end", async () => {
  const instrument = InstrumentSoundBank.getLegatoSoundBankList()[0]!.getCodeName();
  await play({ instrument, staves: storedStavesOf("2/4: 2 ~", "2/4: ~ 2 ~", "2/4: ~ 4 4r") });
  const notes = run.player.playback!.session.getTrack(RhythmTrack.Instrument)!.getItems();
  const rate = getEngine().getOutputSampleRate();
  expect(notes.map(({ fadeOutStartFrame }) => Math.round(fadeOutStartFrame / rate))).toEqual([5]);
});

test("it does not call itself playing when the start fails, or when it is silenced from outside", async () => {
  await play();
  await listen(1);
  getEngine().stopAllAudioSessions();
  await listen(0.1);
  expect(run.player.isPlaying).toBe(false);

  const onError = vi.spyOn(ErrorHandler, "onError").mockReturnValue();
  vi.spyOn(getEngine(), "startAudioSession").mockImplementation(() => {
    throw new Error("No device");
  });
  run.player.toggle();
  expect(run.player.isPlaying).toBe(false);
  expect(onError).toHaveBeenCalledOnce();
});

test("removed staves return to their places, also after a change of the voices", () => {
  const rhythms = ["4 4", "2", "8 4."];
  run = visit({ staves: storedStavesOf(...rhythms.map((rhythm) => `2/4: ${rhythm}`)) });
  const undo = rhythms.map(() => run.removeStaff()!);
  run.setTwoVoices(true);
  for (const returnStaff of undo.reverse()) returnStaff();
  const atNextVisit = restoreFreePracticeConfig().staves.map((staff) => staff.getBar(0, 0).elements);
  expect(atNextVisit).toEqual(rhythms.map(parseItems));
});

test("what is being written stays when a staff returns, and a blank staff goes for good", () => {
  run = visit({ staves: storedStavesOf("2/4: 4 4") });
  const undo = run.removeStaff()!;
  run.editStaff(0, () => {});
  run.edit!.input.onNoteValueInput(NoteValue.HALF);
  undo();
  expect(run.edit).toBeUndefined();
  expect(run.configuration.staves.map((staff) => staff.isOnlyBlanksOrEmpty())).toEqual([false, false]);
  run.addStaff();
  expect(run.removeStaff()).toBeUndefined();
});
