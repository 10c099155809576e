/*
 * Drives a `ZAVDrillRun` through questions, answers, interludes and failures of the sound device,
 * on a fake clock. The sound is replaced by a mock that reports its start after a fixed delay, and
 * the rules by ones that ask the same phrase each time, so the times can be worked out to the
 * millisecond. `start` opens a run on the real configuration of a drill, and the tests then act as
 * user and as sound device. The mock `play` and the flag `isWaiting` are shared and set anew
 * before each test.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { Alteration } from "../../music/pitch/Alteration";
import { NoteName } from "../../music/pitch/NoteName";
import { readNotes } from "../../music/pitch/notesForTests";
import type { DrillProps } from "../DrillProps";
import { ZAVDrillType } from "../ZAVDrillType";
import { DrillSound } from "./DrillSound";
import { getZAVDrillConfig } from "./configs/getZAVDrillConfig";
import type { ZAVDrillRules } from "./ZAVDrillRules";
import { ZAVDrillRun } from "./ZAVDrillRun";
import { createZAVDrillState } from "./ZAVDrillState";
import { ZAVDrillStatus } from "./ZAVDrillStatus";

const app = AppId.ZAV;
const { NotStarted, WaitingForAnswer, Answered, AboutToBeFinished, Finished } = ZAVDrillStatus;
const { IntervalRecognition, MelodicDictation } = ZAVDrillType;
const firstDrill: DrillProps = { app, type: DrillMode.Classic, level: 1, chapter: 1, drill: 3 };

/** How long after it was asked for a sound begins, in ms. */
const soundDelay = 50;

/**
 * Two notes, so the last one begins 435 ms after the first. The times below build on this.
 */
const phrase = { notes: readNotes("C3 G3"), speed: 435 };
const rules: ZAVDrillRules<never, ReturnType<typeof createZAVDrillState>> = {
  createState: createZAVDrillState,
  // Puts nothing into the state; whether an answer is right comes from the `isRight` that a test
  // passes.
  drawQuestion: () => true,
  getQuestionPhrase: () => phrase,
  countAnswer: () => {},
};

let play: ReturnType<typeof mockSound>;
/** For the sound device. */
let isWaiting: boolean;

function mockSound() {
  for (const other of ["open", "stop", "close"] as const) {
    vi.spyOn(DrillSound.prototype, other).mockImplementation(() => {});
  }
  vi.spyOn(DrillSound.prototype, "isWaiting").mockImplementation(() => isWaiting);
  // Reports like the real sound: 50 ms after the call it names the moment of the last note, which
  // still lies 435 ms ahead.
  return vi.spyOn(DrillSound.prototype, "play").mockImplementation(({ notes, speed }, onStarted) => {
    setTimeout(() => onStarted?.(Math.round(performance.now()) + speed * (notes.length - 1)), soundDelay);
  });
}

beforeEach(() => {
  vi.useFakeTimers();
  // The pictures of achievements.
  vi.stubGlobal("fetch", async () => new Response(""));
  isWaiting = false;
  play = mockSound();
});
afterEach(() => {
  // The settings store outlives a test, and questions that come by themselves would upset the
  // tests that call `next`.
  SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "autoGoToNextQuestion", value: false } });
  vi.useRealTimers();
});

function start(props = firstDrill, drillType = IntervalRecognition, ownRules: Partial<typeof rules> = {}) {
  const screen = { updateUI: vi.fn(), leave: vi.fn() };
  const drillProps = { ...props, drillType };
  const config = getZAVDrillConfig(drillType, drillProps);
  // A rule given as undefined in `ownRules` replaces the default one too, which is how a test gets
  // a drill without a question to hear.
  const run = new ZAVDrillRun(drillProps, config as never, { ...rules, ...ownRules }, screen);
  run.open();
  /** Answers after a time that counts from the last note. */
  const answer = (isRight: boolean, afterMs = 1000) => {
    // Passes the delay and the 435 ms up to the last note first, so `afterMs` is exactly the
    // response time.
    vi.advanceTimersByTime(soundDelay + phrase.speed + afterMs);
    run.choose({ isRight: () => isRight });
  };
  // The state is one object that the run goes on changing, so a test can take it once and read it
  // after each step.
  return { run, screen, answer, state: run.state };
}

test("the time to answer begins with the last note", () => {
  const { run, answer, state } = start();
  // The average is (1000 + 1500 + 1001) / 3 = 1167.
  for (const time of [1000, 1500, 1001]) {
    run.next();
    answer(true, time);
  }
  expect(state.stats).toMatchObject({
    averageResponseTime: 1167,
    minimumResponseTime: 1000,
    maximumResponseTime: 1500,
  });
  run.next();
  // Answered before anything has sounded: the time is 0 and not negative.
  run.choose({ isRight: () => true });
  expect(state.question!.responseTime).toBe(0);
});

test("a run of 32 questions is scored and kept, and shows its results after three seconds", () => {
  const { run, answer, state } = start();
  for (let question = 1; question <= 32; question++) {
    run.next();
    // The first answer is wrong and the other 31 are right, which gives the score of 31 * 150
    // below.
    answer(question > 1, 3000);
  }
  expect(state).toMatchObject({ status: AboutToBeFinished, finishCountdown: 3 });
  // This needs a drill that has not been completed before. `beforeEach` does not empty the store,
  // so a test that completes the same drill must not be put above this one.
  expect(run.outcome).toMatchObject({ firstTimeCompleted: true, highScore: true });
  const { classicModeState, lastDrill } = getAppDataStore(app).getState();
  expect(classicModeState.drills[113]).toMatchObject({ stars: 4, score: 31 * 150, numberOfCorrectQuestions: 31 });
  expect(lastDrill).toBe(113);
  // The countdown still shows 1 in its last millisecond, and the run finishes when the full 3000
  // ms are over.
  vi.advanceTimersByTime(2999);
  expect(state).toMatchObject({ status: AboutToBeFinished, finishCountdown: 1 });
  vi.advanceTimersByTime(1);
  expect(state.status).toBe(Finished);
});

test("who still listens to the last question is left alone", () => {
  const { run, answer, state } = start();
  for (let question = 1; question <= 32; question++) {
    run.next();
    answer(true);
  }
  // Asking for the question again ends the countdown, so even ten seconds later the results wait
  // for `next`.
  run.replay();
  vi.advanceTimersByTime(10_000);
  expect(state).toMatchObject({ status: AboutToBeFinished, finishCountdown: 0 });
  run.next();
  expect(state.status).toBe(Finished);
});

describe("with the next question coming by itself", () => {
  beforeEach(() => {
    SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "autoGoToNextQuestion", value: true } });
  });

  // The first question is part of the count. With Next it must stay at 2: the question that would
  // have come by itself may not follow as a third.
  test.each([
    { after: "a right answer", isRight: true, then: undefined, asked: 2 },
    { after: "a wrong answer", isRight: false, then: undefined, asked: 1 },
    { after: "a right answer and Next", isRight: true, then: "next", asked: 2 },
    { after: "a right answer and Pause", isRight: true, then: "pause", asked: 1 },
    { after: "leaving", isRight: true, then: "close", asked: 1 },
  ] as const)("$asked questions have been asked a moment after $after", ({ isRight, then, asked }) => {
    const { run, answer } = start();
    run.next();
    answer(isRight);
    if (then) run[then]();
    // Long enough for the next question to come, and as that one stays unanswered, no further one
    // follows.
    vi.advanceTimersByTime(2000);
    expect(play).toHaveBeenCalledTimes(asked);
  });
});

describe("an arcade drill", () => {
  const arcade: DrillProps = { app, type: DrillMode.Arcade, drill: 1 };

  test("counts what takes too long as wrong, and ends with the third wrong answer", () => {
    const { run, answer, state } = start(arcade);
    run.next();
    vi.advanceTimersByTime(soundDelay);
    // The time limit of 8000 ms begins with the last note, so the countdown, which starts with the
    // sound, also covers the 435 ms before it.
    expect(run.countdown).toEqual({ durationMs: 435 + 8000 });
    // One millisecond short of 8435.
    vi.advanceTimersByTime(8434);
    expect(state.status).toBe(WaitingForAnswer);
    vi.advanceTimersByTime(1);
    expect(state.question).toMatchObject({ answered: true, correct: false, isAnArcadeTimeout: true });
    // The timeout was the first wrong answer, and the two in this list make three. The run ends
    // after five questions, two of them right.
    for (const isRight of [true, false, true, false]) {
      run.next();
      answer(isRight);
    }
    expect(state).toMatchObject({ status: AboutToBeFinished, stats: { numberOfQuestions: 5, stars: 0, score: 750 } });
  });

  test("counts down also when the question is silenced before it sounds", () => {
    const { run, state } = start(arcade);
    // The start of the sound is not reported here, so the countdown has to begin without it.
    play.mockImplementation(() => {});
    run.next();
    run.hush();
    vi.advanceTimersByTime(435 + 8000);
    expect(state.question).toMatchObject({ isAnArcadeTimeout: true });
  });

  test("does not go on counting when the user has left", () => {
    const { run, state } = start(arcade);
    run.next();
    run.close();
    // Well past the 50 + 435 + 8000 ms after which the question would have counted as wrong.
    vi.advanceTimersByTime(20_000);
    expect(state.stats.numberOfQuestions).toBe(0);
  });
});

describe("while the sound device does not work", () => {
  test("nothing is judged, no time runs out, and a question that was cut off is asked again", () => {
    const { run, state } = start({ app, type: DrillMode.Arcade, drill: 1 });
    // A wrong choice and a full minute, far more than the time limit, must leave the question open
    // and uncounted.
    const answerInVain = () => {
      run.choose({ isRight: () => false });
      vi.advanceTimersByTime(60_000);
      expect(state).toMatchObject({ status: WaitingForAnswer, stats: { numberOfQuestions: 0 } });
      expect(run.countdown).toBeUndefined();
    };
    isWaiting = true;
    // The mock no longer answers by itself; the test calls the callbacks in its place and so
    // decides when the device starts and fails.
    play.mockImplementation(() => {});
    run.next();
    answerInVain();

    const [, onStarted, onLost] = play.mock.lastCall!;
    isWaiting = false;
    onStarted!(performance.now());
    expect(run.countdown).toBeDefined();
    // Set before `onLost`, so that the run finds the device out of order when it asks the question
    // again.
    isWaiting = true;
    onLost!();
    expect(play).toHaveBeenCalledTimes(2);
    answerInVain();

    isWaiting = false;
    // The callback of the second call, since the question was played anew. The response time
    // counts from here, so the minutes spent waiting do not enter into the 700 ms.
    play.mock.lastCall![1]!(performance.now());
    vi.advanceTimersByTime(700);
    run.choose({ isRight: () => true });
    expect(state.question).toMatchObject({ correct: true, responseTime: 700 });
  });

  test("a drill that is read goes on", () => {
    // Without a phrase there is nothing to wait for, so the answer counts although the device is
    // not working.
    const { run, state } = start({ ...firstDrill, drill: 1 }, ZAVDrillType.IntervalSpelling, {
      getQuestionPhrase: undefined,
    });
    isWaiting = true;
    run.next();
    run.choose({ isRight: () => true });
    expect(state.stats.numberOfCorrectQuestions).toBe(1);
  });

  test("the key of the next questions is played until it can be heard", () => {
    // `getInterlude` takes from this list. A repeat has to use the part already in hand: asking
    // again would yield undefined and go on to the question.
    const parts = [{ durationMs: 2000, phrase }, undefined];
    const { run, state } = start(firstDrill, IntervalRecognition, { getInterlude: () => parts.shift() });
    isWaiting = true;
    run.next();
    vi.advanceTimersByTime(5000);
    // The part of 2000 ms was played at 0, 2000 and 4000. The device works again at 5000, and the
    // third playing ends at 6000.
    expect([play.mock.calls.length, state.status]).toEqual([3, ZAVDrillStatus.Interlude]);
    isWaiting = false;
    vi.advanceTimersByTime(1000);
    expect(state.status).toBe(WaitingForAnswer);
  });
});

test("a drill that asks for what cannot be is left", () => {
  const { run, screen, state } = start(firstDrill, IntervalRecognition, { drawQuestion: () => false });
  run.next();
  expect(screen.leave).toHaveBeenCalledOnce();
  expect(state.status).toBe(NotStarted);
});

test("what comes before a question is shown part by part, and nothing can be answered meanwhile", () => {
  // The first part is silent, so after 1500 ms the only sound is that of the second.
  const parts = [{ durationMs: 1500 }, { durationMs: 2000, phrase }, undefined];
  const { run, state } = start(firstDrill, IntervalRecognition, { getInterlude: () => parts.shift() });
  const stop = vi.spyOn(DrillSound.prototype, "stop");
  run.next();
  vi.advanceTimersByTime(1500);
  expect(play).toHaveBeenCalledTimes(1);
  // `compare` and `preview` offer something to hear as well, but the count of `play` below stays
  // at 1.
  run.choose({ isRight: () => true, compare: () => phrase, preview: () => phrase });
  // Silencing is for questions; the part that sounds now may not be cut off.
  run.hush();
  expect(stop).not.toHaveBeenCalled();
  expect([run.next(), run.replay(), play.mock.calls.length, state.stats.numberOfQuestions]).toEqual([
    false,
    false,
    1,
    0,
  ]);
  vi.advanceTimersByTime(2000);
  expect(state.status).toBe(WaitingForAnswer);
});

describe("an answer in two halves", () => {
  interface Interval {
    number: number;
    quality: number;
  }
  // Only one pair exists, so the tests can tell a real interval from one that is merely complete.
  const exists = ({ number, quality }: Interval) => number === 4 && quality === 0;

  test("is whole in either order, and the last word counts", () => {
    const { run, state } = start();
    run.next();
    expect(run.chooseHalf({ number: 3 }, exists)).toBeUndefined();
    // A second number replaces the first and does not complete the answer.
    expect(run.chooseHalf({ number: 4 }, exists)).toBeUndefined();
    expect(state.half).toEqual({ number: 4 });
    // No such interval, but an answer.
    expect(run.chooseHalf({ quality: 2 }, exists)).toEqual({ number: 4, quality: 2 });
    // The halves are used up, so the next choice starts from nothing.
    expect(state.half).toEqual({});
  });

  test("forgets a half when the next question is asked", () => {
    const { run, state } = start();
    // Chosen before the first question, and dropped by `next`.
    run.chooseHalf({ number: 3 }, exists);
    run.next();
    expect(state.half).toEqual({});
  });

  test("begins again with the last half where there is nothing to hear", () => {
    const { run } = start();
    run.chooseHalf({ number: 4 }, exists);
    // No question is open here, so a pair that does not exist is no answer. The 4 is dropped and
    // the quality stays as the new half.
    expect(run.chooseHalf({ quality: 2 }, exists)).toBeUndefined();
    // Had the 4 been kept, this quality would have completed it.
    expect(run.chooseHalf({ quality: 0 }, exists)).toBeUndefined();
    expect(run.chooseHalf({ number: 4 }, exists)).toEqual({ number: 4, quality: 0 });
  });
});

describe("a written answer", () => {
  const { C, E, G, A } = NoteName;
  const { Natural, Flat } = Alteration;
  const dictation: DrillProps = { app, type: DrillMode.Classic, level: 3, chapter: 5, drill: 1 };
  const expected = "C3 Eb3 G3";
  // Begins at the moment of the last note, so the response times in these tests count from here.
  const write = (numberOfNotes = 3) => {
    const played = start(dictation, MelodicDictation, {
      getNumberOfNotes: () => numberOfNotes,
      isWrittenRight: ({ answeredNotes }) => answeredNotes.join(" ") === expected,
    });
    played.run.next();
    vi.advanceTimersByTime(soundDelay + phrase.speed);
    return played;
  };

  test("waits a moment for the last accidental, and takes the time of the last letter", () => {
    const { run, state } = write();
    run.enterLetter(C);
    run.enterLetter(E);
    run.enterAlteration(Flat);
    // Two of three notes are written, so even a long pause does not close the answer.
    vi.advanceTimersByTime(5000);
    run.enterLetter(G);
    // The wait after the last letter is 1600 ms. It is not part of the response time, which stays
    // at the 5000 ms of the G.
    vi.advanceTimersByTime(1599);
    expect(state.status).toBe(WaitingForAnswer);
    vi.advanceTimersByTime(1);
    expect(state.question).toMatchObject({ answered: true, correct: true, responseTime: 5000 });
  });

  // A natural leaves the G as it was and keeps the time of its letter, 0. A flat changes the note,
  // so the answer is wrong and takes the time of the accidental, 700.
  test.each([
    { last: Natural, isRight: true, responseTime: 0 },
    { last: Flat, isRight: false, responseTime: 700 },
  ])("is done with the accidental $last of its last note", ({ last, isRight, responseTime }) => {
    const { run, state } = write();
    run.enterLetter(C);
    run.enterLetter(E);
    run.enterAlteration(Flat);
    run.enterLetter(G);
    vi.advanceTimersByTime(700);
    run.enterAlteration(last);
    expect(state.question).toMatchObject({ answered: true, correct: isRight, responseTime });
  });

  test("can be taken back, also when it has a note too many", () => {
    const { run, state } = write();
    expect(run.eraseNote()).toBe(false);
    // One note more than asked is taken, a second one is refused.
    expect([C, E, G, A, C].map((letter) => run.enterLetter(letter))).toEqual([true, true, true, true, false]);
    run.eraseNote();
    // Erasing brings the answer back to three notes but does not start the wait that a letter
    // starts, so nothing is judged until the user acts.
    vi.advanceTimersByTime(5000);
    expect([state.status, state.answeredNotes.join(" ")]).toEqual([WaitingForAnswer, "C3 E3 G3"]);
    run.enterAlteration(Natural);
    expect(state.status).toBe(Answered);
  });

  test("of a single note is replaced by the next letter", () => {
    const { run, state } = write(1);
    run.enterLetter(E);
    vi.advanceTimersByTime(1000);
    run.enterLetter(A);
    // 2000 ms after the E but 1000 after the A: the new letter has started the wait of 1600 ms
    // again.
    vi.advanceTimersByTime(1000);
    expect([state.status, state.answeredNotes.join(" ")]).toEqual([WaitingForAnswer, "A3"]);
  });
});
