/*
 * Plays whole imitation runs against a simulated clock and checks status, statistics and stored
 * results. `start` opens a run of four equal questions, asks the first and returns helpers whose
 * times count from the beginning of the question that `listen` last let sound. A question that is
 * asked or replayed later therefore needs a new `listen` before its taps, or they are placed by
 * the old beginning. Waiting and tapping both move the one clock forward, and the run's timers
 * fire on the way.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { getCurrentRhythmAudioEngine } from "../../../../audio/getRhythmAudioEngine";
import { RhythmAudioEngine } from "../../../../audio/rhythm/RhythmAudioEngine";
import { RhythmTrack } from "../../../../audio/rhythm/RhythmTrack";
import { AppId } from "../../../../core/AppId";
import { ErrorHandler } from "../../../../core/errors/ErrorHandler";
import { Log } from "../../../../core/errors/Log";
import { KIVDrillType } from "../../../../core/KIVDrillType";
import { setSnackbarProvider } from "../../../../core/snacks";
import { getAppDataStore } from "../../../../core/stores/AppDataStore";
import { DataStore } from "../../../../core/stores/DataStore";
import { parseBars, parseTimeSignature } from "../../../../music/rhythm/rhythmNotation";
import { CustomDrill } from "../../../custom/CustomDrill";
import { QuickCustomDrillsHelper } from "../../../custom/QuickCustomDrillsHelper";
import type { QuickCustomDrillProps } from "../../../DrillProps";
import type { DrillConfig } from "../../../rhythm/DrillConfig";
import { classicDrills, customDrillOf, simulateClockAndSound } from "../../rhythmDrillsForTests";
import { RhythmDrillStatus } from "../../RhythmDrillStatus";
import { Player } from "../playerForTests";
import { AnsweredStep } from "./AnsweredStep";
import { ImitationRun } from "./ImitationRun";

const { ReadingQuestion, WaitingForAnswer, Answered } = RhythmDrillStatus;
const store = getAppDataStore(AppId.KIV);
let snacks: string[];

simulateClockAndSound();
beforeEach(() => {
  snacks = [];
  setSnackbarProvider({ enqueue: ({ text }) => snacks.push(text), close() {} });
  for (const level of ["I", "E"] as const) vi.spyOn(Log, level).mockImplementation(() => {});
});
// The store outlives a test. Without this, the right answers in a row of one test would still be
// there when a wrong answer expects that count to be 0.
afterEach(() => store.dispatch({ type: "ClearAllData" }));

/** Four times the same question, at tempo 60 unless told otherwise. Each bar names its meter: "3/4 2 4 | 2/4 2". */
async function start(question = "4/4 2 4 4", options: Partial<DrillConfig> = {}) {
  // The meter is cut out by position: three characters, a space, then the notes. "3/4 2 4" gives
  // "3/4" and "2 4", while a meter such as 12/8 would be torn apart.
  const bars = question.split(" | ").flatMap((bar) => parseBars(bar.slice(4), parseTimeSignature(bar.slice(0, 3))));
  const props = customDrillOf(KIVDrillType.RhythmImitation, [], { ...options, questions: Array(4).fill(bars) });
  const leave = vi.fn<() => void>();
  const run = new ImitationRun(props, { updateUI() {}, leave });
  const player = new Player();
  await player.open(run);
  let startMs = 0;
  const game = {
    ...{ run, player, leave },
    listen: () => void (startMs = player.listen()),
    /** These count in milliseconds from the first beat of the question. */
    waitUntil: (timeMs: number) => player.waitUntil(startMs + timeMs),
    // `meet` moves the clock to each tap before `run.tap` gets its time stamp, so the times have
    // to ascend: the clock does not go back for an earlier one.
    tap: (...timesMs: number[]) => timesMs.forEach((timeMs) => run.tap(player.meet(startMs + timeMs))),
    getClicks: () => player.hear(RhythmTrack.Metronome).map((clickMs) => Math.round(clickMs - startMs)),
  };
  // A question without a note ends inside `goOn` and leaves `run.question` unset. No session has
  // been made then, and `listen` would fail on it.
  run.goOn();
  if (run.question) game.listen();
  return game;
}

// At tempo 60 the notes sound at 0, 2000 and 3000 in a bar of 4000 ms, so a first answer is due at
// 4000, 6000 and 7000. Being 140 ms early is still right, 200 ms late is not. Someone who lets two
// bars of clicks pass starts at 4000 + 2 * 4000 = 12,000.
test.each([
  { what: "at once", taps: [4000, 6000, 7000], end: 8000, isRight: true },
  { what: "a little early", taps: [3860, 5860, 6860], end: 8000, isRight: true },
  { what: "after two bars of clicks", taps: [12_000, 14_000, 15_000], end: 16_000, isRight: true },
  { what: "along with the question first", taps: [0, 2000, 3000, 4000, 6000, 7000], end: 8000, isRight: true },
  { what: "200 ms late", taps: [4200, 6200, 7200], end: 8000, isRight: false },
  { what: "without its last note", taps: [4000, 6000], end: 8000, isRight: false },
  { what: "with a note too many", taps: [4000, 5000, 6000, 7000], end: 8000, isRight: false },
  { what: "as another rhythm", taps: [4000, 5000, 7000], end: 8000, isRight: false },
])("2 4 4 tapped $what is right: $isRight", async ({ taps, end, isRight }) => {
  const { run, tap, waitUntil } = await start();
  tap(...taps);
  waitUntil(end);
  // All taps are in by now, but an attempt is judged only once its bar is over, since one more tap
  // could still spoil it.
  expect(run.state.status).toBe(WaitingForAnswer);
  waitUntil(end + 100);
  expect(run.state.status).toBe(isRight ? Answered : WaitingForAnswer);
  expect(run.playing!.attempts.hasOneFailed).toBe(!isRight);
  expect(run.canGoOn()).toBe(isRight);
  expect(store.getState().questionsAnsweredCorrectlyInARow > 0).toBe(isRight);
});

test("a question whose clicks the sound device has cut off is played again, and no tap in between counts", async () => {
  const { run, player, listen, waitUntil, tap } = await start();
  const engine = getCurrentRhythmAudioEngine()!;
  waitUntil(3000);
  engine.onAudioLost();
  // Losing the sound calls `play` again, which has removed `playing`, so these taps reach no
  // attempt. The question waits in ReadingQuestion until the device is back.
  tap(4000, 6000, 7500);
  waitUntil(20_000);
  expect([run.state.status, run.playing]).toEqual([ReadingQuestion, undefined]);
  engine.onAudioStarted();
  listen();
  tap(4000, 6000, 7000);
  waitUntil(8100);
  expect([run.state.status, player.session.getStartTime() > 0]).toEqual([Answered, true]);
});

test("attempts follow each other without a pause, and only the best one of a question counts", async () => {
  const { run, tap, waitUntil, listen } = await start();
  tap(4040, 6040, 7040);
  waitUntil(8100);
  run.goOn();
  listen();
  // The first attempt lacks its last note and fails. The tap at 7900 already belongs to the next
  // one, which begins at 8000, and all three of its taps are 100 ms early.
  tap(4000, 6000, 7900, 9900, 10_900);
  tap(11_988, 14_020, 14_993);
  // The third attempt is not over yet, so the second one counts: (40 + 100) / 2 = 70. The third is
  // off by 12, 20 and 7 ms, which makes 13, and the average becomes (40 + 13) / 2, cut to 26. The
  // maximum falls back to 40 because each better attempt is added to the statistics from before
  // the question. The last one, 60 ms late, changes nothing.
  expect(run.state.stats).toMatchObject({ numberOfQuestions: 2, averageResponseTime: 70, maximumResponseTime: 100 });
  expect(run.subStatus).toBe(AnsweredStep.KeepPracticing);
  tap(16_060, 18_060, 19_060);
  waitUntil(20_100);
  expect(run.subStatus).toBe(AnsweredStep.GoOn);
  expect(run.state.stats).toMatchObject({
    numberOfQuestions: 2,
    numberOfCorrectQuestions: 2,
    averageResponseTime: 26,
    minimumResponseTime: 13,
    maximumResponseTime: 40,
  });
});

// The taps meet a later round than the first one possible. At tempo 200 a 2/4 bar lasts 600 ms:
// the first question ends at 1200, its first bar is clicked once more, and the round from 1800 has
// its notes at 2100 and 2400. The third question ends its answer at 1200, and its last note, due
// at 1125, is tapped at 1265. In the last row the question lasts 1600 + 2400 = 4000 ms, and the
// taps belong to a round that begins at 8000.
test.each([
  { what: "bars too short to wait for a tap", question: "2/4 4r 4 | 2/4 2", tempo: 200, taps: [2100, 2400] },
  { what: "a first note at the end of its bar", question: "2/4 4.r 8 | 2/4 2", tempo: 60, taps: [7640, 8140] },
  { what: "a short last note that is tapped late", question: "2/4 4.. 16", tempo: 200, taps: [740, 1265] },
  { what: "a change of meter", question: "2/4 2 | 3/4 2.", tempo: 60, taps: [7000, 9000] },
  { what: "a change of meter behind a late note", question: "2/4 4.r 8 | 3/4 2.", tempo: 75, taps: [9200, 9600] },
])("a question with $what can be answered", async ({ question, tempo, taps }) => {
  const { run, tap, waitUntil } = await start(question, { tempo });
  tap(...taps);
  waitUntil(20_000);
  expect(run.state.status).toBe(Answered);
  // Rounds of clicks that pass without a tap are not failed attempts.
  expect(run.playing!.attempts.hasOneFailed).toBe(false);
});

test("the clicks repeat the first bar until a tap asks for the rest, and are always ahead of the mixer", async () => {
  const { run, player, tap, waitUntil } = await start("2/4 2 | 3/4 2.", { falloutNote: true });
  for (let timeMs = 0; timeMs < 18_000; timeMs += 20) {
    waitUntil(timeMs);
    if ([8000, 10_000, 13_000].includes(timeMs)) tap(timeMs);
    // This is the moment on the clock at which the queued clicks run out. It has to stay more than
    // 300 ms ahead at every step, also right after a tap has changed what comes next.
    const queuedNanos = player.session.getStartTime() + player.session.getLastAddedBarEndTimecode();
    expect(queuedNanos / 1_000_000 - performance.now()).toBeGreaterThan(300);
  }
  expect(run.state.status).toBe(Answered);
  const clicks = player.session.getTrack(RhythmTrack.Metronome)!.getItems();
  const downbeats = clicks.filter(({ audioSource }) => audioSource === clicks[0]!.audioSource);
  // The question takes 2 + 3 seconds and one beat more for the fallout note, which is the downbeat
  // at 5. The first bar repeats at 6, the taps at 8, 10 and 13 make the round from 8 to 14, and
  // then the first bar repeats again.
  expect(downbeats.map(({ timecode }) => timecode / 1e9)).toEqual([0, 2, 5, 6, 8, 10, 13, 14, 16, 18]);
});

test("a replay sounds the same and forgets the taps, but not a right answer", async () => {
  const { run, player, tap, waitUntil, listen } = await start();
  const getSamples = () => player.session.getTrack(RhythmTrack.Instrument)!.getItems();
  const samples = getSamples();
  // The fourth tap opens a second attempt, so that the replay has something to forget. The right
  // answer survives because its precision is kept with the question and not with what is playing.
  tap(4000, 6000, 7000, 8000);
  waitUntil(8100);
  run.replay();
  listen();
  // Two different lists show that a new session was filled, and their equal content that the
  // samples of the first playing were used again.
  expect(getSamples()).not.toBe(samples);
  expect(getSamples()).toEqual(samples);
  waitUntil(9000);
  expect(run.playing!.attempts.latest).toBeUndefined();
  expect(run.canGoOn()).toBe(true);
});

test("the tempo dialog stops the question, which then starts over: at the new tempo or at the old one", async () => {
  const { run, tap, waitUntil, listen, getClicks } = await start();
  tap(4000);
  run.onBeforeShowingChangeTempoPopup();
  waitUntil(20_000);
  expect(run.state.status).toBe(ReadingQuestion);
  run.onTempoChangeCancelled();
  listen();
  expect(getClicks()[1]).toBe(1000);
  run.onBeforeShowingChangeTempoPopup();
  // The tempo has to be changed before `onTempoChanged`, which asks the same question anew, with a
  // new staff but under its old number.
  run.state.changeTempo(120);
  run.onTempoChanged();
  listen();
  expect(getClicks()[1]).toBe(500);
  expect(run.question!.number).toBe(1);
});

test("the last answer stores the result, and a better attempt improves it without becoming its own rival", async () => {
  const { run, tap, waitUntil, listen } = await start();
  const { quickCustomDrill } = run.state.props as QuickCustomDrillProps;
  const storedDrill = new CustomDrill(AppId.KIV, quickCustomDrill.getString());
  const stored: number[] = [];
  // Applies each change to a drill made from the run's own and notes the score. The body runs
  // during the call itself, so `stored` can be read without waiting.
  vi.spyOn(QuickCustomDrillsHelper, "change").mockImplementation(async (_app, _uid, change) => {
    stored.push(change(storedDrill)!.getProperty("score", -1));
  });
  for (let question = 1; question <= 3; question++) {
    tap(4000, 6000, 7000);
    waitUntil(8100);
    run.goOn();
    listen();
  }
  expect(stored).toEqual([]);
  tap(4080, 6080, 7080);
  waitUntil(8100);
  expect(stored).toEqual([run.state.stats.score]);
  // The attempt 120 ms late is worse than the stored one with 80 ms and adds no entry; the exact
  // one does. The outcome is still measured against the score of 0 from before the run, not
  // against the run's own first result.
  tap(8120, 10_120, 11_120, 12_000, 14_000, 15_000);
  waitUntil(16_100);
  expect(stored).toEqual([expect.any(Number), run.state.stats.score]);
  run.goOn();
  expect(stored).toHaveLength(2);
  expect(run.state.outcome).toMatchObject({ firstTimeCompleted: true, highScore: true, previousStats: { score: 0 } });
});

test("a school hears of a run once more when it has improved, and not after every further attempt", async () => {
  const run = new ImitationRun(classicDrills[0]!, { updateUI() {}, leave() {} });
  const player = new Player();
  await player.open(run);
  // The snapshot has to come after `open`, which dispatches the latency. From here on the mock
  // returns this state, and later changes to the store would not show in it.
  const data = DataStore.getState();
  vi.spyOn(DataStore, "getState").mockReturnValue({ ...data, user: { ...data.user, schoolUid: "school" } });
  // Answers in the given round after the question, where 1 is the first. The notes are read from
  // the instrument track, as this drill brings its own rhythms, and the wait ends 40 ms into the
  // following round, when the attempt has been judged.
  const tapBack = (attempt: number, lateMs: number) => {
    const staffMs = run.question!.staff.getDuration() / 1_000_000;
    const notesMs = player.hear(RhythmTrack.Instrument);
    for (const noteMs of notesMs) run.tap(player.meet(noteMs + attempt * staffMs + lateMs));
    player.waitUntil(notesMs[0]! + (attempt + 1) * staffMs + 40);
  };
  const getReportedScores = () => store.getState().userScoreEventsToUpload?.map(({ score }) => score);
  while (!run.state.isOver()) {
    run.goOn();
    player.listen();
    tapBack(1, 80);
  }
  const first = run.state.stats.score;
  tapBack(2, 100);
  expect(getReportedScores()).toEqual([first]);
  tapBack(3, 40);
  run.goOn();
  expect(run.state.stats.score).toBeGreaterThan(first);
  expect(getReportedScores()).toEqual([first, run.state.stats.score]);
});

test("leaving in the middle of an attempt ends every timer", async () => {
  const { run, tap } = await start();
  tap(4000);
  run.close();
  // One-off timers run out during this minute, so whatever is left would be a loop that `close`
  // has not ended.
  vi.advanceTimersByTime(60_000);
  expect(vi.getTimerCount()).toBe(0);
});

test("when the sound fails the question starts over, but not for ever", async () => {
  vi.spyOn(ErrorHandler, "onError").mockImplementation(() => {});
  const { run, waitUntil, listen } = await start();
  const addBars = vi.spyOn(RhythmAudioEngine.prototype, "addBars").mockImplementation(() => expect.fail("Too late"));
  // The running question fails when its clicks need more bars, and is played again. That fails
  // too, and a second failure in a row does not start a third try, hence two messages.
  waitUntil(20_000);
  expect(snacks).toEqual(Array(2).fill("error_processing_audio_imitation"));
  addBars.mockRestore();
  run.replay();
  listen();
  waitUntil(4100);
  expect(run.state.status).toBe(WaitingForAnswer);
});

test("a question without a note leads back", async () => {
  const { leave } = await start("4/4 1r");
  expect(leave).toHaveBeenCalledOnce();
  expect(snacks).toEqual(["error_custom_drill_config"]);
});
