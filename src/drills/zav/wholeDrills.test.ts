/*
 * Plays classic drills from the first question to the last and checks the result that the store
 * keeps. playDrill drives a ZAVDrillRun with the rules under test, while the hooks put fake timers
 * and a silent DrillSound in place beforehand. At each question a callback plays the user: it
 * works out the answer from the notes that sounded or from the question in the state, then writes
 * notes or makes a choice. A mistake anywhere between rules, run and store shows as a result that
 * is not all right.
 */
import { afterEach, beforeEach, expect, test, vi, type Mock } from "vitest";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { Chord } from "../../music/pitch/Chord";
import { Interval } from "../../music/pitch/Interval";
import { Key } from "../../music/pitch/Key";
import { Note } from "../../music/pitch/Note";
import type { Scale } from "../../music/pitch/Scale";
import { ZAVDrillType } from "../ZAVDrillType";
import { chordDegreeRecognition, isHeardDegree } from "./chords/chordDegreeRecognition";
import { buildChord } from "./questions/chordQuestion";
import { chordRecognition, isHeardChord } from "./chords/chordRecognition";
import { chordSpelling } from "./chords/chordSpelling";
import { chordSpellingRecognition, isWrittenChord } from "./chords/chordSpellingRecognition";
import { DrillSound } from "./DrillSound";
import { getZAVDrillConfig } from "./configs/getZAVDrillConfig";
import { intervalSpelling } from "./intervals/intervalSpelling";
import { intervalSpellingRecognition, isWrittenInterval } from "./intervals/intervalSpellingRecognition";
import { melodicDictation } from "./scales/melodicDictation";
import { buildScale, isRightScale } from "./questions/scaleQuestion";
import { scaleRecognition } from "./scales/scaleRecognition";
import { scaleSpelling } from "./scales/scaleSpelling";
import { scaleSpellingRecognition } from "./scales/scaleSpellingRecognition";
import type { ZAVDrillConfigs } from "./ZAVDrillConfig";
import type { ZAVDrillRules } from "./ZAVDrillRules";
import { ZAVDrillRun } from "./ZAVDrillRun";
import type { ZAVDrillState } from "./ZAVDrillState";
import { ZAVDrillStatus } from "./ZAVDrillStatus";

const app = AppId.ZAV;
/**
 * Shared by the hooks and the tests, because the arguments of its last call are what the user has
 * heard.
 */
let play: Mock<DrillSound["play"]>;

beforeEach(() => {
  // The pauses of a drill pass at once, as playDrill moves the clock itself.
  vi.useFakeTimers();
  // The pictures of achievements.
  vi.stubGlobal("fetch", async () => new Response());
  // The methods are replaced on the prototype, so the tests need no hold on the instance that is
  // used.
  for (const method of ["open", "stop", "close"] as const) {
    vi.spyOn(DrillSound.prototype, method).mockImplementation(() => {});
  }
  play = vi.spyOn(DrillSound.prototype, "play").mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
});

/** Plays a classic drill to its end and gives the result that is kept. `answer` gets what was heard last. */
function playDrill<Type extends ZAVDrillType, State extends ZAVDrillState>(
  drillType: Type,
  rules: ZAVDrillRules<ZAVDrillConfigs[Type], State>,
  [level, chapter, drill]: readonly [number, number, number],
  answer: (run: ZAVDrillRun<ZAVDrillConfigs[Type], State>, heard: readonly Note[]) => void,
) {
  const props = { app, type: DrillMode.Classic, level, chapter, drill, drillType } as const;
  const screen = { updateUI() {}, leave() {} };
  const run = new ZAVDrillRun(props, getZAVDrillConfig(drillType, props), rules, screen);
  run.open();
  while (run.next()) {
    // At least one second passes before each look at the status, and more as long as the interlude
    // lasts. A run that never left its interlude would keep the test here for good.
    do vi.advanceTimersByTime(1000);
    while (run.state.status === ZAVDrillStatus.Interlude);
    // Where nothing has been played yet, the callback gets an empty list; drills whose question is
    // read do not need it.
    if (run.isInAQuestion()) answer(run, play.mock.lastCall?.[0].notes ?? []);
  }
  // Level 3, chapter 4, drill 2 is kept under 342. The tests each play a different drill, so none
  // reads the result of another.
  return getAppDataStore(app).getState().classicModeState.drills[level * 100 + chapter * 10 + drill];
}

const allRight = (count: number) => ({ stars: 5, numberOfQuestions: count, numberOfCorrectQuestions: count });

/**
 * The letter comes first, since the alteration belongs to the note just entered. It is entered for
 * plain notes too.
 */
function write(run: Pick<ZAVDrillRun, "enterLetter" | "enterAlteration">, notes: readonly Note[]): void {
  for (const note of notes) {
    run.enterLetter(note.getNote());
    run.enterAlteration(note.getAlteration());
  }
}

/** As who knows the scales would name them. */
function recognize(scales: readonly Scale[], notes: readonly Note[], withOctave: boolean): Scale {
  // The first note is taken as the tonic and each scale is built on it, into a new list, until one
  // reads the same as the notes. If none does, the result is undefined in spite of its type.
  return scales.find((scale) => scale.getNotes(notes[0]!, [], withOctave).join() === notes.join())!;
}

/** The notes of a chord, each once, however it is laid out. */
const spell = (notes: readonly Note[]) => [...new Set(notes.map((note) => note.getName()))].toSorted().join(" ");

test("who hears which chord it is, and in which position, has all stars", () => {
  const result = playDrill(ZAVDrillType.ChordRecognition, chordRecognition, [2, 8, 7], (run, heard) => {
    // In an inversion the lowest note is not the root, so each chord of the drill is tried on each
    // note heard: two chords and three notes make six candidates. A chord that cannot be built has
    // no notes and so matches nothing.
    const chords = run.config.chords.flatMap((chord) =>
      heard.map((root) => ({ type: chord.getType(), notes: buildChord((notes) => chord.getNotes(root, notes)) ?? [] })),
    );
    const { type, notes } = chords.find((chord) => spell(chord.notes) === spell(heard))!;
    // The place of the lowest note within the chord in root position is the inversion: when E G C
    // is heard, E stands at 1 in C E G.
    const inversion = notes.findIndex((note) => note.equals(heard[0]!));
    run.choose({ isRight: () => isHeardChord(run.state, run.config, { type, inversion }) });
  });
  expect(result).toMatchObject(allRight(32));
});

test("who hears on which degree of the key a chord stands has all stars", () => {
  const result = playDrill(ZAVDrillType.ChordDegreeRecognition, chordDegreeRecognition, [3, 7, 4], (run, heard) => {
    const key = new Key(run.config.keyMode);
    // The chords of the key are built in the order of their degrees, on the tonic that came last,
    // so the place of the matching chord is the degree itself.
    const chords = Array.from({ length: key.getNumberOfChordDegrees() }, (_, degree) => {
      const root = key.getRootNote(degree, run.state.tonics.at(-1)!, new Note());
      return key.getChord(degree, true, new Chord()).getNotes(root, []);
    });
    const degree = chords.findIndex((notes) => spell(notes) === spell(heard));
    run.choose({ isRight: () => isHeardDegree(run.state, { degree, inversion: 0 }) });
  });
  expect(result).toMatchObject(allRight(36));
});

test("who knows the notes of the scales has all stars", () => {
  // The notes heard are not used here: the user knows the scale from its name and tonic.
  const result = playDrill(ZAVDrillType.ScaleSpelling, scaleSpelling, [3, 4, 2], (run) =>
    write(run, buildScale(run.state.asked!)),
  );
  expect(result).toMatchObject(allRight(24));
});

test("who hears which scale it is has all stars", () => {
  // The scale sounds up to its octave, so the candidates have to be built with it; without it no
  // text would match.
  const result = playDrill(ZAVDrillType.ScaleRecognition, scaleRecognition, [3, 4, 4], (run, heard) =>
    run.choose({ isRight: () => isRightScale(run.state.asked, recognize(run.config.scales, heard, true)) }),
  );
  expect(result).toMatchObject(allRight(32));
});

test("who reads which scale it is has all stars", () => {
  const result = playDrill(ZAVDrillType.ScaleSpellingRecognition, scaleSpellingRecognition, [3, 4, 3], (run) => {
    // Here the notes come from the question, without the octave, and are compared without it.
    const notes = buildScale(run.state.asked!);
    run.choose({ isRight: () => isRightScale(run.state.asked, recognize(run.config.scales, notes, false)) });
  });
  expect(result).toMatchObject(allRight(32));
});

test("who writes down what sounds has all stars", () => {
  // The function write takes the run and the notes heard, so it can serve as the callback itself.
  const result = playDrill(ZAVDrillType.MelodicDictation, melodicDictation, [3, 6, 4], write);
  expect(result).toMatchObject(allRight(12));
});

test("who writes the right note above or below another one has all stars and hears both", () => {
  const result = playDrill(ZAVDrillType.IntervalSpelling, intervalSpelling, [2, 8, 1], (run) => {
    const { start, answer } = run.state.asked!;
    write(run, [answer]);
    // This has to be checked within the callback, as the next question may replace the last call.
    // The given note comes first, even if the answer lies below it.
    expect(play).toHaveBeenLastCalledWith({ notes: [start, answer], speed: 435 });
  });
  expect(result).toMatchObject(allRight(48));
});

test("who reads which interval it is has all stars", () => {
  const type = ZAVDrillType.IntervalSpellingRecognition;
  const result = playDrill(type, intervalSpellingRecognition, [2, 8, 2], (run) => {
    const { root, top } = run.state.asked!;
    const interval = new Interval();
    // The interval is not returned but filled in, so it must exist beforehand.
    Interval.getInterval(root, top, interval);
    const halves = { number: interval.getNumber(), quality: interval.getQuality() };
    run.choose({ isRight: () => isWrittenInterval(run.state, halves) });
  });
  expect(result).toMatchObject(allRight(32));
});

test("who knows the notes of the chords has all stars", () => {
  const result = playDrill(ZAVDrillType.ChordSpelling, chordSpelling, [2, 8, 3], (run) => {
    const { chord, root, inversion } = run.state.asked!;
    const notes = chord.getNotes(root, []);
    // The lowest notes move to the end: C E G becomes E G C for inversion 1 and G C E for
    // inversion 2. With 0 nothing is taken out and the order stays.
    notes.push(...notes.splice(0, inversion));
    write(run, notes);
  });
  expect(result).toMatchObject(allRight(32));
});

test("who reads which chord it is, and in which position, has all stars", () => {
  const result = playDrill(ZAVDrillType.ChordSpellingRecognition, chordSpellingRecognition, [2, 8, 4], (run) => {
    const { notes: written } = run.state.asked!;
    // The same search as for a chord that is heard, but over the notes written in the question.
    const chords = run.config.chords.flatMap((chord) =>
      written.map((root) => ({
        type: chord.getType(),
        notes: buildChord((notes) => chord.getNotes(root, notes)) ?? [],
      })),
    );
    const { type, notes } = chords.find((chord) => spell(chord.notes) === spell(written))!;
    const inversion = notes.findIndex((note) => note.equals(written[0]!));
    run.choose({ isRight: () => isWrittenChord(run.state, run.config, { type, inversion }) });
  });
  expect(result).toMatchObject(allRight(32));
});
