/*
 * Reads whole staves of rhythm against a simulated clock and checks how they are judged, stored,
 * interrupted and restarted. `start` opens a run, begins it and lets it sound; its helpers count
 * milliseconds from the first click of the count-off. With the usual half notes at tempo 60 the
 * count-off lasts 4000 ms, and the four staves follow without a pause from 4000 to 20,000. The run
 * goes on by itself, so a test moves the clock and then looks at the state or at the mocked
 * `leave` and `restartDrill`.
 */
import i18next from "i18next";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import customDrillTexts from "../../../../../assets/texts/en/custom_drills.json";
import levelTexts from "../../../../../assets/texts/en/drills_level1.json";
import { getCurrentRhythmAudioEngine } from "../../../../audio/getRhythmAudioEngine";
import { SharedAudioContext } from "../../../../audio/mixer/SharedAudioContext";
import { RhythmAudioEngine } from "../../../../audio/rhythm/RhythmAudioEngine";
import { RhythmTrack } from "../../../../audio/rhythm/RhythmTrack";
import { AppId } from "../../../../core/AppId";
import { ErrorHandler } from "../../../../core/errors/ErrorHandler";
import { Log } from "../../../../core/errors/Log";
import { KIVDrillType } from "../../../../core/KIVDrillType";
import { setSnackbarProvider } from "../../../../core/snacks";
import { SettingsStore, type SettingValue } from "../../../../core/stores/SettingsStore";
import { createChance } from "../../../../core/utils/chance";
import { QuickCustomDrillsHelper } from "../../../custom/QuickCustomDrillsHelper";
import type { DrillContentProps } from "../../../DrillProps";
import { DrillStaffGenerator } from "../../../rhythm/generator/DrillStaffGenerator";
import { arcadeDrills, classicDrills, customDrillOf, simulateClockAndSound } from "../../rhythmDrillsForTests";
import { RhythmDrillStatus } from "../../RhythmDrillStatus";
import { Player } from "../playerForTests";
import { createCarbonCopy } from "./createCarbonCopy";
import { ReadingRun } from "./ReadingRun";
import { setSilentMode } from "./silentMode";

const app = AppId.KIV;
const { RhythmReading, TwoVoiceRhythmReading } = KIVDrillType;
const { Finished } = RhythmDrillStatus;
/**
 * Taken once, before a test has changed anything, and put back after each one.
 */
const settings = SettingsStore.getState()[app];
const set = (values: Partial<typeof settings>) =>
  SettingsStore.dispatch({
    type: "SetValues",
    payload: Object.entries(values).map(([key, value]) => ({ app, key, value }) as SettingValue),
  });
let snacks: string[];

simulateClockAndSound();
beforeEach(() => {
  snacks = [];
  setSnackbarProvider({ enqueue: ({ text }) => snacks.push(text), close() {} });
  for (const level of ["I", "E"] as const) vi.spyOn(Log, level).mockImplementation(() => {});
  vi.spyOn(QuickCustomDrillsHelper, "change").mockResolvedValue();
});
// Settings and silent mode both outlive a run, so that a test which changes them would alter the
// volumes or the count-off of the next.
afterEach(() => {
  set(settings);
  setSilentMode(false);
});

const halfNotes = () => customDrillOf(RhythmReading, Array(4).fill("2 2"));

/** Up to the first click of the count-off. */
async function start(props: DrillContentProps = halfNotes()) {
  const screen = { updateUI() {}, leave: vi.fn<() => void>(), restartDrill: vi.fn<() => void>() };
  // The fixed seed gives drills with random staves the same ones each time.
  const run = new ReadingRun(props, screen, createChance(7));
  const player = new Player();
  await player.open(run);
  run.begin();
  const startMs = player.listen();
  return {
    ...{ run, player, ...screen },
    /** These count in milliseconds from that click. */
    waitUntil: (timeMs: number) => player.waitUntil(startMs + timeMs),
    // Each tap moves the clock to its own time first. Taps of two voices therefore have to be
    // given in the order of time, not voice by voice.
    tap: (timesMs: readonly number[], voice = 0) =>
      timesMs.forEach((timeMs) => run.tap(player.meet(startMs + timeMs), voice)),
  };
}

// The notes are due at 4000, 6000, 8000 and 10,000. A tap at 7860 falls into the first staff but
// is meant for the second, and must neither spoil the one nor be missing in the other. A missing
// or extra tap costs only its own staff.
test.each([
  { what: "faultlessly", taps: [4000, 6000, 8000, 10_000], correct: 2 },
  { what: "with the count-off too", taps: [2000, 3000, 4000, 6000, 8000, 10_000], correct: 2 },
  { what: "early on both downbeats", taps: [3860, 6000, 7860, 10_000], correct: 2 },
  { what: "with a missing tap", taps: [4000, 8000, 10_000], correct: 1 },
  { what: "with an extra tap", taps: [4000, 6000, 7000, 8000, 10_000], correct: 1 },
  { what: "200 ms late", taps: [4200, 6200, 8200, 10_200], correct: 0 },
])("of two staves of half notes tapped $what, $correct are right", async ({ taps, correct }) => {
  const { run, tap, waitUntil } = await start();
  tap(taps);
  // The second staff ends at 12,000. The 200 ms more leave time for late taps, after which it is
  // judged.
  waitUntil(12_200);
  expect(run.state.stats).toMatchObject({ numberOfQuestions: 2, numberOfCorrectQuestions: correct });
  expect(run.currentStaffNumber).toBe(3);
});

test("the precision is that of the good taps, and the last staff ends the run", async () => {
  const { run, tap, waitUntil } = await start();
  // The taps are off by 12, 20, 7 and 400 ms. The last is wrong and does not count, but the good
  // one before it in the same staff does: (12 + 20 + 7) / 3 = 13.
  tap([3988, 6020, 7993, 10_400]);
  // The last staff ends at 20,000, yet the run is not finished 100 ms later, because a late tap
  // could still be good.
  waitUntil(20_100);
  expect(run.state.status).not.toBe(Finished);
  waitUntil(20_200);
  expect(run.state.status).toBe(Finished);
  expect(run.state.stats).toMatchObject({ minimumResponseTime: 7, averageResponseTime: 13, maximumResponseTime: 20 });
  vi.advanceTimersByTime(60_000);
  expect(vi.getTimerCount()).toBe(0);
});

test("a staff waits for a tap that is late but good, also beyond its end", async () => {
  // At tempo 150 a bar lasts 1600 ms, so the fourth staff runs from 6400 to 8000 with notes at
  // 6400 and 7800. Both taps are 350 ms late, within the limit of 400, and the second comes after
  // the end of the staff. The three staves before it get no tap and are wrong.
  const props = customDrillOf(RhythmReading, Array(4).fill("2.. 8"), { tempo: 150, timeLimit: 400 });
  const { run, tap, waitUntil } = await start(props);
  tap([6750, 8150]);
  waitUntil(9000);
  expect(run.state.stats).toMatchObject({ numberOfQuestions: 4, numberOfCorrectQuestions: 1 });
});

test("a staff of two voices is right only when both are", async () => {
  const { run, tap, waitUntil } = await start(customDrillOf(TwoVoiceRhythmReading, Array(4).fill("1 | 2r 2")));
  // The first staff is right. In the second the lower voice's note at 10,000 is missing. In the
  // third both moments are met, but with the voices swapped.
  for (const [timeMs, voice] of [
    [4000, 0],
    [6000, 1],
    [8000, 0],
    [12_000, 1],
    [14_000, 0],
  ] as const) {
    tap([timeMs], voice);
  }
  waitUntil(16_200);
  expect(run.state.stats).toMatchObject({ numberOfQuestions: 3, numberOfCorrectQuestions: 1 });
});

// The full count-off has reached 3 after two seconds. The abbreviated one consists of beats 3 and
// 4 only, so the staff has begun by 2020 and the count stays at 4. Just before the first click is
// heard there is no count yet.
test.each([
  { abbreviatedCountOff: false, counts: [undefined, 1, 1, 2, 2, 3] },
  { abbreviatedCountOff: true, counts: [undefined, 3, 3, 4, 4, 4] },
])("each beat of the count-off is counted when it is heard: $counts", async ({ abbreviatedCountOff, counts }) => {
  set({ abbreviatedCountOff });
  const { run, waitUntil } = await start();
  const seen = [-1, 20, 999, 1020, 1999, 2020].map((timeMs) => {
    waitUntil(timeMs);
    return run.countedBeat;
  });
  expect(seen).toEqual(counts);
});

test("a note that is tied into the next staff sounds on there, and is not tapped again", async () => {
  const { run, player, tap, waitUntil } = await start(customDrillOf(RhythmReading, ["1 ~", "~ 4 2.", "1", "1"]));
  // The whole note at 4000 is tied to the quarter at 8000, so the next tap is due at 9000. The
  // sound is released after 4000 + 1000 = 5000 ms.
  tap([4000, 9000]);
  waitUntil(12_200);
  expect(run.state.stats.numberOfCorrectQuestions).toBe(2);
  expect(player.hear(RhythmTrack.Releases)[0]! - player.hear(RhythmTrack.Instrument)[0]!).toBeCloseTo(5000);
});

test("silent mode mutes the instruments at once, lasts into the next run, and gives the volumes back", async () => {
  set({ instrument1VolumeModifier: 0.5, instrument2VolumeModifier: 0.25 });
  const getVolumes = ({ session }: Player) => session.getTracks().map((track) => track.getVolume());
  const first = await start();
  first.run.toggleSilentMode();
  // The four tracks in the middle follow the two instrument settings in turn. The first and the
  // last two keep their volume, so there is still something to hear in silent mode.
  expect(getVolumes(first.player)).toEqual([1, 0, 0, 0, 0, 1, 1]);
  first.run.close();
  const second = await start(customDrillOf(TwoVoiceRhythmReading, Array(4).fill("1 | 2 2")));
  expect(getVolumes(second.player)).toEqual([1, 0, 0, 0, 0, 1, 1]);
  second.run.toggleSilentMode();
  expect(getVolumes(second.player)).toEqual([1, 0.5, 0.25, 0.5, 0.25, 1, 1]);
});

test.each([
  { leaves: false, status: Finished },
  { leaves: true, status: RhythmDrillStatus.WaitingForAnswer },
])(
  "an arcade run is stored at once, and shows its results after a pause unless left: $leaves",
  async ({ leaves, status }) => {
    const { run } = await start(arcadeDrills[0]);
    // Small steps stop the clock at most 10 ms after the run is over, so that the pause before the
    // results can be measured from there.
    while (!run.state.isOver()) vi.advanceTimersByTime(10);
    expect(run.state.outcome).toBeDefined();
    vi.advanceTimersByTime(580);
    expect(run.state.status).not.toBe(Finished);
    // Closing during the pause must also cancel the step to the results: the status stays as it
    // was, and no timer remains.
    if (leaves) run.close();
    vi.advanceTimersByTime(60_000);
    expect(run.state.status).toBe(status);
    expect(vi.getTimerCount()).toBe(0);
  },
);

test("no staff is judged behind the tempo dialog, and after it the run starts over, unless it is finished", async () => {
  const halted = await start();
  halted.run.onBeforeShowingChangeTempoPopup();
  // The dialog stays open for longer than the whole run would take, and still no staff is judged.
  halted.waitUntil(60_000);
  halted.run.onTempoChangeCancelled();
  expect(halted.run.state.stats.numberOfQuestions).toBe(0);
  expect(halted.restartDrill).toHaveBeenCalledOnce();

  const finished = await start();
  finished.waitUntil(60_000);
  finished.run.onBeforeShowingChangeTempoPopup();
  finished.run.onTempoChangeCancelled();
  expect(finished.restartDrill).not.toHaveBeenCalled();
});

test.each([
  { answer: "OK", close: (run: ReadingRun) => run.onTempoChanged(), leadsOn: 1 },
  { answer: "Cancel", close: (run: ReadingRun) => run.onTempoChangeCancelled(), leadsOn: 0 },
])("$answer in the tempo dialog ends an arcade drill with the points so far", async ({ close, leadsOn }) => {
  const { run, restartDrill } = await start(arcadeDrills[0]);
  // Points are put in by hand, since without a tap the score would not show that the result is
  // kept.
  Object.assign(run.state.stats, { numberOfQuestions: 21, numberOfCorrectQuestions: 20 });
  run.onBeforeShowingChangeTempoPopup();
  close(run);
  expect([run.state.status, run.state.stats.score > 0]).toEqual([Finished, true]);
  expect(restartDrill).not.toHaveBeenCalled();

  // The drill is finished by now, and the same dialog opens over its results. Here OK starts a new
  // run at the new tempo, while Cancel leaves the results as they are.
  run.onBeforeShowingChangeTempoPopup();
  close(run);
  expect(restartDrill).toHaveBeenCalledTimes(leadsOn);
});

test("when the sound device fails, no staff is judged and the run starts over", async () => {
  const { run, waitUntil, restartDrill } = await start();
  // The device is lost during the count-off, before the first staff. The minute after it shows
  // that the halted run does not go on judging.
  waitUntil(3000);
  getCurrentRhythmAudioEngine()!.onAudioLost();
  expect(restartDrill).toHaveBeenCalledOnce();
  waitUntil(60_000);
  expect(run.state.stats.numberOfQuestions).toBe(0);
});

test.each([
  { what: "device", fail: () => getCurrentRhythmAudioEngine()!.onAudioLost() },
  {
    what: "engine",
    fail: () => {
      vi.spyOn(ErrorHandler, "onError").mockImplementation(() => {});
      vi.spyOn(RhythmAudioEngine.prototype, "addBars").mockImplementation(() => expect.fail("Too late"));
      // The engine fails only when the run next adds bars, so the clock has to move on until then.
      // Losing the device is noticed at once.
      vi.advanceTimersByTime(30_000);
    },
  },
])("when the sound $what fails in an arcade drill, the points so far are the result", async ({ fail }) => {
  const { run, restartDrill } = await start(arcadeDrills[0]);
  Object.assign(run.state.stats, { numberOfQuestions: 21, numberOfCorrectQuestions: 20 });
  fail();
  // Starting over would throw the points away, so an arcade drill ends here where other drills
  // restart.
  expect(restartDrill).not.toHaveBeenCalled();
  expect([run.state.status, run.state.stats.score > 0]).toEqual([Finished, true]);
  vi.advanceTimersByTime(60_000);
  expect(vi.getTimerCount()).toBe(0);
});

test("without a sound device a rhythm is read in silence, and with the first sound the run starts over", async () => {
  vi.spyOn(SharedAudioContext, "hasDevice").mockReturnValue(false);
  const restartDrill = vi.fn<() => void>();
  // `start` cannot be used, because its `listen` would already render the first sound.
  const run = new ReadingRun(halfNotes(), { updateUI() {}, leave() {}, restartDrill }, createChance(7));
  const player = new Player();
  await player.open(run);
  run.begin();
  // Without sound the run keeps time from the clock alone: a count-off of 4000 ms and two staves
  // of 4000 are over at 12,000, and the third is being read.
  vi.advanceTimersByTime(12_500);
  expect([run.currentStaffNumber, run.state.stats.numberOfQuestions, restartDrill.mock.calls]).toEqual([3, 2, []]);
  player.listen();
  expect(restartDrill).toHaveBeenCalledOnce();
});

test("a failure of the sound starts the run over, once", async () => {
  vi.spyOn(ErrorHandler, "onError").mockImplementation(() => {});
  const { waitUntil, restartDrill } = await start();
  // Replaced only after `start`, so that the run begins normally and fails while it is under way.
  // A minute of further ticks must not bring a second restart or message.
  vi.spyOn(RhythmAudioEngine.prototype, "addBars").mockImplementation(() => expect.fail("Too late"));
  waitUntil(60_000);
  expect(restartDrill).toHaveBeenCalledOnce();
  expect(snacks).toEqual(["error_processing_audio_reading"]);
});

test("a drill that runs out of staves leads back, and keeps no result", async () => {
  const { run, waitUntil, leave } = await start();
  // The run already has what it needed to begin, and runs dry when it asks for a further staff.
  vi.spyOn(DrillStaffGenerator, "getStaff").mockReturnValue(undefined);
  waitUntil(60_000);
  expect(leave).toHaveBeenCalledOnce();
  expect(run.state.outcome).toBeUndefined();
});

test("a carbon copy says where it comes from", async () => {
  const texts = { "kiv-strings_custom_drills": customDrillTexts.kiv, "kiv-strings_drills_level1": levelTexts.kiv };
  await i18next.init({ lng: "en-GB", resources: { "en-GB": texts } });
  const { config } = (await start()).run.state;
  // Months count from 0, so 2 is March. The drill passed in gives the description and the number
  // 1.1.2, and the texts have to be loaded before the copy is made.
  const copy = createCarbonCopy(classicDrills[1]!, config, [], new Date(2031, 2, 9, 17, 5))!;
  expect(copy.getCustomDescription()).toBe(
    `${levelTexts.kiv.level1_chapter1_drill1} Based on drill 1.1.2 played on 9 Mar 2031 17:05.`,
  );
});
