/*
 * Plays a short looping rhythm through LoopPlayer on a simulated clock and listens to the recorded
 * samples. One group of tests makes a step of the audio engine throw, before or during the music,
 * and expects a clean stop followed by a new start. The last test takes the sound device away and
 * gives it back while the player runs.
 */
import { afterEach, expect, test, vi } from "vitest";
import { getCurrentRhythmAudioEngine, getStartedRhythmAudioEngine } from "../../audio/getRhythmAudioEngine";
import { recordAudio } from "../../audio/mixer/audioForTests";
import { RhythmAudioEngine } from "../../audio/rhythm/RhythmAudioEngine";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { setSnackbarProvider } from "../../core/snacks";
import { parseBars, parseTimeSignature } from "../../music/rhythm/rhythmNotation";
import { LoopPlayer } from "./LoopPlayer";
import { simulateClockAndSound } from "./rhythmDrillsForTests";

simulateClockAndSound();
// The provider is shared by the whole module, so one test's list of snacks must not receive those
// of the next.
afterEach(() => setSnackbarProvider(undefined));

async function openPlayer(): Promise<LoopPlayer> {
  // One bar of two quarter notes. As isLooping stays true, the player keeps asking for further
  // cycles, which the failure of a later cycle depends on.
  const bars = parseBars("4 4", parseTimeSignature("2/4"));
  const player = new LoopPlayer(
    {
      getEngine: () => getStartedRhythmAudioEngine(false),
      addCycle: ({ engine, session }) => engine.addBars(session, bars, {}),
      isLooping: () => true,
    },
    () => {},
  );
  player.open();
  // Toggling is left to the tests, which do it only once the player is ready.
  await vi.waitUntil(() => player.isReady);
  return player;
}

async function isHeardWithin(seconds: number): Promise<boolean> {
  const { left } = await recordAudio(getCurrentRhythmAudioEngine()!, seconds);
  return left.some((sample) => sample !== 0);
}

test.each([
  { what: "the audio cannot be started", step: "startAudio", isUnderWay: false },
  { what: "the first cycle cannot be written", step: "addBars", isUnderWay: false },
  { what: "the session cannot be started", step: "startAudioSession", isUnderWay: false },
  { what: "a later cycle cannot be written", step: "addBars", isUnderWay: true },
] as const)("when $what it stops, says so once, and can play again", async ({ step, isUnderWay }) => {
  const snacks: string[] = [];
  setSnackbarProvider({ enqueue: ({ text }) => snacks.push(text), close() {} });
  // Replaces the real handler, so the error is counted without being processed further.
  const onError = vi.spyOn(ErrorHandler, "onError").mockReturnValue();
  const player = await openPlayer();

  // The order of toggle and spy makes the two cases. Toggled first, the player starts with a
  // working engine and fails at a later cycle; otherwise it meets the failure at the start.
  if (isUnderWay) player.toggle();
  // Set on the prototype, so it reaches whichever engine instance the player uses.
  const failure = vi.spyOn(RhythmAudioEngine.prototype, step).mockImplementation(() => expect.fail("No device"));
  if (!isUnderWay) player.toggle();
  // With music under way, the part written before the failure is still heard; otherwise there is
  // silence.
  expect(await isHeardWithin(3)).toBe(isUnderWay);
  expect([player.isPlaying, player.timing]).toEqual([false, undefined]);
  expect(snacks).toEqual(["error_processing_audio"]);
  expect(onError).toHaveBeenCalledOnce();

  failure.mockRestore();
  player.toggle();
  expect(await isHeardWithin(0.5)).toBe(true);
  player.close();
});

test("when the sound device is back, the music begins again by itself", async () => {
  const player = await openPlayer();
  player.toggle();
  // The result does not matter here: recording lets the music run before the device is lost.
  await isHeardWithin(3);
  const engine = getCurrentRhythmAudioEngine()!;
  engine.onAudioLost();
  vi.advanceTimersByTime(10_000);
  // While the device is away the player still counts as playing, but has no timing. This differs
  // from the failures above, after which isPlaying is false.
  expect([player.isPlaying, player.timing]).toEqual([true, undefined]);
  engine.onAudioStarted();
  expect(await isHeardWithin(0.5)).toBe(true);
  expect(player.timing).toBeDefined();
  player.close();
});
