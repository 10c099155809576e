/*
 * Plays the part of the drill around the melodicDictation rules: it draws melodies, writes answers
 * into the state, has them judged and counts them. The first tests draw many questions in a row on
 * one state, since each draw looks at the tonic before it and at the statistics. The later ones
 * put a known melody into the state by hand, so that spelling, counting and the note for
 * comparison can be checked without chance.
 */
import { describe, expect, test } from "vitest";
import { Alteration } from "../../../music/pitch/Alteration";
import { NoteName } from "../../../music/pitch/NoteName";
import type { Note } from "../../../music/pitch/Note";
import { readNotes } from "../../../music/pitch/notesForTests";
import { noScale, ScaleType } from "../../../music/pitch/ScaleType";
import { ZAVDrillType } from "../../ZAVDrillType";
import { chooseComparedLetter, compareNote, getRightNotes, melodicDictation } from "./melodicDictation";
import { createChance } from "../../../core/utils/chance";
import { getTestConfigs } from "../configsForTests";

const { classic, arcade, custom } = getTestConfigs(ZAVDrillType.MelodicDictation);
const { createState, drawQuestion, isWrittenRight, countAnswer } = melodicDictation;

/**
 * A numeric enum also holds its names as values, for the way back from number to name. Only the
 * numbers are scale types.
 */
const allScales = Object.values(ScaleType).filter((type) => typeof type === "number");
/**
 * These settings follow a scale number and ask for thirteen notes over octaves 2 to 6, so that
 * every scale has to cope with long melodies at both ends of the instruments.
 */
const farAndWide = "moves=2|lowestNote=5|highestNote=10|octave1=2|octave2=6|numberOfNotes=13";

test.each([
  { drill: "the first classic one", config: classic(3, 5, 1), length: 5 },
  { drill: "the last classic one", config: classic(3, 6, 4), length: 7 },
  ...[noScale, ...allScales].map((scale) => ({
    drill: `a wide one in scale ${scale}`,
    config: custom(`scale=${scale}|${farAndWide}`),
    length: 13,
  })),
  // Above a high tonic there is little room.
  { drill: "a high one", config: custom("scale=0|lowestNote=1|octave1=6|octave2=6"), length: 5 },
  // In other people's drills the tonic can be anything: this is G double sharp, whose seventh nobody can write.
  { drill: "one on an impossible tonic", config: custom("scale=0|fixedRoot=1|tonic=354"), length: 5 },
  { drill: "one on F sharp", config: custom("scale=1|fixedRoot=1|tonic=343|octave1=2|octave2=6"), length: 5 },
])("$drill always finds another melody", ({ config, length }) => {
  const randomInt = createChance(8);
  // One state serves all thirty questions, because a draw compares its tonic with the one of the
  // melody before.
  const state = createState(config);
  for (let question = 0; question < 30; question++) {
    expect(drawQuestion(state, config, randomInt)).toBe(true);
    const { notes } = state.melody!;
    expect(notes).toHaveLength(length);
    const octaves = notes.map((note) => note.getSoundingOctave());
    expect(Math.min(...octaves)).toBeGreaterThanOrEqual(2);
    expect(Math.max(...octaves)).toBeLessThanOrEqual(6);

    // Also proves that every step has a name for the statistics.
    state.answeredNotes.splice(0, Infinity, ...notes);
    // An answer with the very spelling of the melody is right in any scale, even where other
    // spellings would also do.
    expect(isWrittenRight!(state, config)).toBe(true);
    countAnswer(state, config, true);
    state.stats.numberOfQuestions++;
  }
  const counted = Object.values(state.items).reduce((sum, item) => sum + item.right, 0);
  // The first note has no step leading to it, so a melody of 5 notes counts 4 intervals and thirty
  // of them count 120.
  expect(counted).toBe(30 * (length - 1));
});

// At the start melodies rise at most 7 semitones above the tonic, later up to 19, which is an
// octave and a fifth.
test.each([
  { answered: 0, correct: 0, length: 5, speed: 800, highest: 7 },
  { answered: 45, correct: 41, length: 7, speed: 350, highest: 19 },
])("the chromatic arcade drill after $answered answers", ({ answered, correct, length, speed, highest }) => {
  const config = arcade(17);
  const state = createState(config);
  // Length and reach follow from both counts, so they are set directly instead of playing 45
  // questions.
  Object.assign(state.stats, { numberOfQuestions: answered, numberOfCorrectQuestions: correct });
  const randomInt = createChance(9);
  // The sounding octave belongs with the note number: Cb3 sounds as a B in octave 2, and its
  // written octave would put it twelve semitones too high.
  const pitchOf = (note: Note) => note.getSoundingOctave() * 12 + note.getNumber();
  const heights = Array.from({ length: 300 }, () => {
    drawQuestion(state, config, randomInt);
    const { notes } = state.melody!;
    expect([notes.length, state.melody!.speed]).toEqual([length, speed]);
    return Math.max(...notes.map(pitchOf)) - pitchOf(notes[0]!);
  });
  // The highest note must be reached and never passed, which is why there are 300 draws.
  expect(Math.max(...heights)).toBe(highest);
});

test("a tonic that leaves no room for a melody is taken an octave lower", () => {
  const config = custom("scale=0|lowestNote=1|fixedRoot=1|tonic=372|octave1=6|octave2=6");
  const state = createState(config);
  // In octave 6 no melody can be found, so the draw goes through its second round, with both
  // octaves lowered by one, and still succeeds.
  expect(drawQuestion(state, config, createChance(1))).toBe(true);
  expect(state.melody!.notes[0]).toEqual(readNotes("B5")[0]);
});

describe("a written melody", () => {
  // Sets up a question that has been answered, without drawing it.
  const write = (scale: number, melody: string, written: string) => {
    const config = custom(`scale=${scale}`);
    const state = createState(config);
    state.melody = { notes: readNotes(melody), speed: 800 };
    state.answeredNotes.push(...readNotes(written));
    return { config, state };
  };
  const { Major, Blues, WholeTone } = ScaleType;

  // In major Fb is wrong for E although it sounds the same. Blues lets only its blue note be
  // respelled, so Gb passes for F# but D# does not pass for Eb. Whole tone and no scale at all
  // accept any spelling of the right pitch. The corrected melody keeps what was written right, so
  // a right Gb stays, and respells the misses plainly where spelling is free: Fb turns into E.
  test.each([
    { scale: Major, melody: "C3 E3 D3", written: "C E D", isRight: true, right: "C E D" },
    { scale: Major, melody: "C3 E3 D3", written: "C Fb D", isRight: false, right: "C E D" },
    { scale: Major, melody: "C3 E3 D3", written: "C E D C", isRight: false, right: "C E D" },
    { scale: Major, melody: "C3 E3 D3", written: "C E", isRight: false, right: "C E D" },
    { scale: Blues, melody: "C3 F#3 Eb3", written: "C Gb Eb", isRight: true, right: "C Gb Eb" },
    { scale: Blues, melody: "C3 F#3 Eb3", written: "C Gb D#", isRight: false, right: "C Gb Eb" },
    { scale: WholeTone, melody: "C3 F#3 Ab3", written: "C Gb G#", isRight: true, right: "C Gb G#" },
    { scale: WholeTone, melody: "Gb3 Ebb4 Fb4", written: "Gb D F", isRight: false, right: "Gb D E" },
    { scale: noScale, melody: "Gb3 Bbb3 Cb4", written: "F# A B", isRight: true, right: "F# A B" },
    // Nobody would write it like that without a key.
    { scale: noScale, melody: "Gb3 Bbb3 Cb4", written: "Gb Ab Bb", isRight: false, right: "Gb A B" },
  ])("$written for $melody in scale $scale", ({ scale, melody, written, isRight, right }) => {
    const { config, state } = write(scale, melody, written);
    expect(isWrittenRight!(state, config)).toBe(isRight);
    // The corrected melody is as long as the one heard. A fourth note written after three is
    // dropped, and a missing third one is filled in.
    expect(
      getRightNotes(state, config)
        .map((note) => note.getName())
        .join(" "),
    ).toBe(right);
  });

  // C to E is right and E to D is wrong. D to G is skipped because the D was misheard, and the
  // last F was never answered. The fourth from D to G must therefore not turn up among the items
  // at all.
  test("counts the intervals that follow a right note", () => {
    const { config, state } = write(Major, "C3 E3 D3 G3 F3", "C E E G");
    countAnswer(state, config, false);
    expect(state.items).toEqual({
      M3: expect.objectContaining({ right: 1, wrong: 0, asc_right: 1 }),
      M2: expect.objectContaining({ right: 0, wrong: 1, desc_wrong: 1 }),
    });
  });

  // A letter below the tonic's goes into the next octave, so C sharp lies above A3. Then the
  // result is kept on the instruments: C above B6 would be C7 and comes down to C6, while Cb2
  // sounds below C2 and goes up to Cb3.
  test.each([
    { tonic: "C4", letter: NoteName.B, alteration: Alteration.Flat, heard: "Bb4" },
    { tonic: "A3", letter: NoteName.C, alteration: Alteration.Sharp, heard: "C#4" },
    { tonic: "B6", letter: NoteName.C, alteration: Alteration.Natural, heard: "C6" },
    { tonic: "C2", letter: NoteName.C, alteration: Alteration.Flat, heard: "Cb3" },
  ])("lets hear $heard near $tonic", ({ tonic, letter, alteration, heard }) => {
    const { state } = write(Major, tonic, "C");
    // The letter has to be chosen before the accidental, which makes the phrase from it.
    chooseComparedLetter(state, letter);
    expect(compareNote(state, alteration)!.notes.join(" ")).toBe(heard);
  });
});
