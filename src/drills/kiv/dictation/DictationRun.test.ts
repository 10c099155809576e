import { afterEach, expect, test, vi } from "vitest";
import { InstrumentSoundBank } from "../../../audio/banks/InstrumentSoundBank";
import { getCurrentRhythmAudioEngine } from "../../../audio/getRhythmAudioEngine";
import { recordAudio } from "../../../audio/mixer/audioForTests";
import { AppId } from "../../../core/AppId";
import { defaultAudioLatencyNs } from "../../../core/build";
import { KIVDrillType } from "../../../core/KIVDrillType";
import { SettingsStore, type SettingValue } from "../../../core/stores/SettingsStore";
import { NoteValue } from "../../../music/rhythm/NoteValue";
import { parseItems } from "../../../music/rhythm/rhythmNotation";
import type { DrillContentProps } from "../../DrillProps";
import { arcadeDrills, customDrillOf, simulateClockAndSound } from "../rhythmDrillsForTests";
import { RhythmDrillStatus } from "../RhythmDrillStatus";
import { DictationRun } from "./DictationRun";

const app = AppId.KIV;
const settings = SettingsStore.getState()[app];
const set = (values: Partial<typeof settings>) =>
  SettingsStore.dispatch({
    type: "SetValues",
    payload: Object.entries(values).map(([key, value]) => ({ app, key, value }) as SettingValue),
  });
const legato = InstrumentSoundBank.getLegatoSoundBankList()[0]!.getCodeName();
const percussive = InstrumentSoundBank.getPercussiveSoundBankList()[0]!.getCodeName();

simulateClockAndSound();
afterEach(() => set(settings));

/** Starts a run and opens its first question. Unless another drill is given, all questions are "2 4 4" at tempo 60. */
async function start(props: DrillContentProps = customDrillOf(KIVDrillType.RhythmDictations, Array(4).fill("2 4 4"))) {
  const run = new DictationRun(props, { updateUI() {}, leave() {} });
  run.open();
  await vi.waitUntil(() => run.state.sound.isReady);
  run.goOn();
  return run;
}

function write(run: DictationRun, rhythm: string): void {
  for (const item of parseItems(rhythm)) {
    if (item instanceof NoteValue) run.input.onNoteValueInput(item);
    else run.input.onTieInput();
  }
}

function goOnAfter(run: DictationRun, delayMs: number): void {
  vi.advanceTimersByTime(delayMs);
  run.goOn();
}

test.each([
  { answer: "4 ~ 4 4 4", instrumentSoundBank: legato, checkForDurationInDictations: true, isRight: true },
  { answer: "4 4r 4 4", instrumentSoundBank: legato, checkForDurationInDictations: true, isRight: false },
  { answer: "4 4r 4 4", instrumentSoundBank: legato, checkForDurationInDictations: false, isRight: true },
  { answer: "4 4r 4 4", instrumentSoundBank: percussive, checkForDurationInDictations: true, isRight: true },
  { answer: "2 4 8", instrumentSoundBank: percussive, checkForDurationInDictations: true, isRight: false },
  { answer: "4 4 2", instrumentSoundBank: percussive, checkForDurationInDictations: true, isRight: false },
])("$answer for 2 4 4 on $instrumentSoundBank is right: $isRight", async ({ answer, isRight, ...values }) => {
  set(values);
  const run = await start();
  write(run, answer);
  goOnAfter(run, 1000);
  expect(run.question).toMatchObject({ answered: true, correct: isRight });
});

test("the time to answer starts when count-off and rhythm have been heard, and can be none", async () => {
  set({ countOffInDictations: true, abbreviatedCountOff: true });
  const run = await start();
  goOnAfter(run, 5000);
  goOnAfter(run, 1000);
  goOnAfter(run, defaultAudioLatencyNs / 1_000_000 + 2000 + 4000 + 3000);
  expect(run.state.stats).toMatchObject({ averageResponseTime: 1500, maximumResponseTime: 3000 });
});

test("a double press hands in no empty staff, and a judged answer cannot be changed", async () => {
  const run = await start();
  goOnAfter(run, 300);
  expect(run.isInAQuestion()).toBe(true);
  goOnAfter(run, 300);
  goOnAfter(run, 300);
  write(run, "2");
  expect(run.state.status).toBe(RhythmDrillStatus.Answered);
  expect(run.question!.userStaff.isOnlyBlanksOrEmpty()).toBe(true);
});

test("a replay sounds like the question, and a cursor follows only what has been judged", async () => {
  const run = await start();
  const listen = async () => {
    const { left } = await recordAudio(getCurrentRhythmAudioEngine()!, 6);
    return [...left.keys()].filter((frame) => left[frame] !== 0).map((frame) => [frame, left[frame]]);
  };
  const heard = await listen();
  expect(heard.length).toBeGreaterThanOrEqual(5);
  expect(run.followed).toBeUndefined();
  goOnAfter(run, 0);
  run.replay();
  expect(await listen()).toEqual(heard);
  expect(run.followed?.staff).toBe(run.question!.questionStaff);
  run.playUserAnswer();
  expect(await listen()).not.toEqual(heard);
  expect(run.followed?.staff).toBe(run.question!.userStaff);
});

test("a rhythm is judged only if it could be heard, and is played again when the sound device is back", async () => {
  const run = await start(arcadeDrills[1]);
  const engine = getCurrentRhythmAudioEngine()!;
  const playings = vi.spyOn(engine, "startAudioSession");
  await recordAudio(engine, 0.1);
  engine.onAudioLost();
  expect(playings).toHaveBeenCalledTimes(1);
  goOnAfter(run, 60_000);
  expect([run.isInAQuestion(), run.state.stats.numberOfQuestions, run.countdown]).toEqual([true, 0, undefined]);

  engine.onAudioStarted();
  await recordAudio(engine, 0.1);
  vi.advanceTimersByTime(run.countdown!.durationMs);
  expect(run.question).toMatchObject({ answered: true, isAnArcadeTimeout: true });
});

test("the time of an arcade question does not run out after the user has left", async () => {
  const run = await start(arcadeDrills[1]);
  run.close();
  vi.advanceTimersByTime(2 * run.countdown!.durationMs);
  expect(run.state.stats.numberOfQuestions).toBe(0);
});
