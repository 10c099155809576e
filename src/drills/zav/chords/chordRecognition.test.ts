/*
 * Checks the chord recognition drill by running its rules on ready-made configurations: which
 * questions are drawn, how far their roots reach, which answers are right and how another chord
 * sounds beside the asked one. Tests on drawing go through ask, which collects the questions of a
 * single run. Tests on answers and comparisons go through hear, which puts a chosen chord into the
 * state as if it had been asked. The chance generator gets a fixed seed, so that a failure can be
 * repeated.
 */
import { describe, expect, test } from "vitest";
import { Chord } from "../../../music/pitch/Chord";
import { ChordType } from "../../../music/pitch/ChordType";
import { readNote, pitchOf } from "../../../music/pitch/notesForTests";
import { ZAVDrillType } from "../../ZAVDrillType";
import { chordRecognition, compareChord, isHeardChord, previewChord } from "./chordRecognition";
import { Direction } from "../Direction";
import { voiceChord } from "./heardChord";
import { createChance } from "../../../core/utils/chance";
import { getTestConfigs } from "../configsForTests";
import type { ChordRecognitionConfig } from "../ZAVDrillConfig";

const { classic, easy, arcade, custom } = getTestConfigs(ZAVDrillType.ChordRecognition);
const { Major, Minor, Augmented, MajorSeventh, DominantSeventh, MinorSeventh, Sixth, SixNine } = ChordType;
const { HalfDiminishedSeventh, DominantSeventhFlatFive: FlatFive } = ChordType;

/** The questions that a run would ask after so many answers. */
function ask(config: ChordRecognitionConfig, count: number, answered = 0) {
  // A fixed seed gives the same questions each time, so a failing case fails again on the next
  // run.
  const randomInt = createChance(11);
  const state = chordRecognition.createState(config);
  // Has to be set before the first draw, since the range of the roots and the voicing depend on
  // it. Nothing here counts answers, so it holds for all questions of the series.
  state.stats.numberOfQuestions = answered;
  return Array.from({ length: count }, () => {
    // One state serves all draws, so each question is chosen with the one before it in view. A
    // drill that runs out of questions fails here.
    expect(chordRecognition.drawQuestion(state, config, randomInt)).toBe(true);
    return state.asked!;
  });
}

/**
 * A numeric enum holds its names as well as its numbers among its values. The filter keeps the
 * numbers, which the settings expect.
 */
const allChords = `chords=${Object.values(ChordType).filter(Number.isInteger).join(",")}`;

// Cases give roots or inversions only where the drill limits them; without these fields the
// matching checks are skipped. The last case excludes position 0, so just 1, 2 and 3 may turn up.
test.each([
  { drill: "two chords", config: classic(1, 3, 3) },
  { drill: "one chord in its positions", config: classic(1, 5, 3) },
  { drill: "all chords, far apart", config: custom(`${allChords}|octave1=5|octave2=5|chordPositions=2`) },
  { drill: "all chords on one root", config: custom(`${allChords}|octave1=5|octave2=5|fixedRoot=1`), roots: 1 },
  { drill: "two chords on one root", config: custom("chords=0,1|fixedRoot=1"), roots: 1 },
  {
    drill: "all positions but the first",
    config: custom("chords=0,5|inversions=0,5|excludedInversions=0"),
    inversions: [1, 2, 3],
  },
])("$drill: there is always another question, and it can be played", ({ config, roots, inversions }) => {
  const questions = ask(config, 400);
  // Looks at every note and not only at the root, since a wide voicing can reach far above it.
  const octaves = questions.flatMap(({ notes }) => notes.map((note) => note.getSoundingOctave()));
  expect(Math.min(...octaves)).toBeGreaterThanOrEqual(2);
  expect(Math.max(...octaves)).toBeLessThanOrEqual(6);
  const names = questions.map(({ chord, inversion, root }) => `${root.getName()} ${chord.toString()} ${inversion}`);
  if (roots) expect(new Set(questions.map(({ root }) => root.getName())).size).toBe(roots);
  // Only neighbours are compared: a chord may return later, but not at once. The first name is
  // compared with undefined and so passes. Drills on one or two chords are left out, because two
  // chords on a fixed root may repeat.
  if (config.chords.length > 2) expect(names.some((name, place) => name === names[place - 1])).toBe(false);
  if (inversions)
    expect([...new Set(questions.map((it) => it.inversion))].toSorted((a, b) => a - b)).toEqual(inversions);
});

// Neighbouring counts mark the borders at which a drill gets harder. The first classic drill keeps
// its roots within C3 to F4 after 24 answers and spreads them over C2 to F5 after 25. The arcade
// drill widens between 23 and 24 answers, and after 32 its voicings are open too.
test.each([
  { config: classic(1, 3, 3), answered: 24, lowest: "C3", highest: "F4" },
  { config: classic(1, 3, 3), answered: 25, lowest: "C2", highest: "F5" },
  { config: easy(4, 1), answered: 31, lowest: "C3", highest: "F4" },
  { config: easy(4, 2), answered: 31, lowest: "C3", highest: "B3", isOpen: true },
  { config: easy(7, 2), answered: 31, lowest: "C3", highest: "F4" },
  { config: classic(2, 8, 7), answered: 24, lowest: "C3", highest: "B3", isOpen: true },
  { config: classic(2, 8, 7), answered: 25, lowest: "C2", highest: "B4", isOpen: true },
  { config: arcade(5), answered: 23, lowest: "C3", highest: "F4" },
  { config: arcade(5), answered: 24, lowest: "C2", highest: "F5" },
  { config: arcade(5), answered: 32, lowest: "C2", highest: "B4", isOpen: true },
])(
  "after $answered answers roots lie from $lowest to $highest",
  ({ config, answered, lowest, highest, isOpen = false }) => {
    // The exact ends of the range are expected, not just limits, so there must be enough draws for
    // both the lowest and the highest root to turn up.
    const questions = ask(config, 600, answered);
    const roots = questions.map(({ root }) => root).toSorted((a, b) => pitchOf(a) - pitchOf(b));
    expect([roots[0], roots.at(-1)].join(" ")).toBe(`${lowest} ${highest}`);
    // The comparison with 0 comes first, then its result is compared with isOpen. Either all
    // voicings are open or none is; a mixture fails.
    expect(questions.every(({ position }) => position > 0 === isOpen)).toBe(true);
  },
);

/** A run in which a chord was heard. */
function hear(config: ChordRecognitionConfig, root: string, type: ChordType, inversion = 0, position = 0) {
  const state = chordRecognition.createState(config);
  // Voiced directly instead of drawn, so that root, inversion and position are just those of the
  // case. The chord must be playable there, or the state would get no notes.
  const voiced = voiceChord({ chord: new Chord(type), root: readNote(root), inversion }, position)!;
  // Speed 0 goes with notes that sound together. Any other speed plays them one after another,
  // here from the bass up.
  state.asked = { ...voiced, isHarmonic: config.speed === 0, direction: Direction.Up, speed: config.speed };
  // Turns the phrase into text such as "Eb3 Gb3 Bb3 at 435", so that notes and speed are checked
  // together. It stays undefined if the other chord cannot be played.
  const compare = (other: ChordType, otherInversion = 0) => {
    const phrase = compareChord(state, config, { type: other, inversion: otherInversion });
    return phrase && `${phrase.notes.join(" ")} at ${phrase.speed}`;
  };
  return { state, config, compare };
}

// Three notes are enough while all chords are triads. Once sevenths join them, a major triad has
// to sound with four notes as well, or the user could count instead of listen.
describe("chords do not give themselves away by their number of notes", () => {
  test.each([
    { drill: "triads", config: classic(2, 2, 4), type: Major, numberOfNotes: 3 },
    { drill: "triads and sevenths", config: classic(2, 4, 8), type: Major, numberOfNotes: 4 },
    { drill: "triads and sevenths", config: classic(2, 4, 8), type: MajorSeventh, numberOfNotes: 4 },
    { drill: "sixths and ninths", config: classic(4, 3, 1), type: Sixth, numberOfNotes: 5 },
    { drill: "sixths and ninths", config: classic(4, 3, 1), type: SixNine, numberOfNotes: 5 },
  ])("in a drill on $drill, type $type has $numberOfNotes", ({ config, type, numberOfNotes }) => {
    // If the type never came up, the set of lengths would be empty and the test would fail, so
    // this also shows that the type is asked.
    const questions = ask(config, 50).filter(({ chord }) => chord.getType() === type);
    expect(new Set(questions.map(({ notes }) => notes.length))).toEqual(new Set([numberOfNotes]));
  });
});

describe("an answer", () => {
  // The inversions setting lists chord types whose positions are asked, not the positions
  // themselves.
  const sixthsAndSevenths = custom("chords=19,6,0|inversions=6,0");
  const oneChord = custom("chords=0|inversions=0");
  const flatFive = custom(`chords=${FlatFive}|inversions=${FlatFive}`);
  const triads = custom("chords=0,1,2|inversions=0,1,2");

  // C E G A is a sixth chord on C and also a minor seventh on A in first inversion, so each is
  // right for the other where positions are asked. The bass has to agree: the minor seventh in
  // root position is wrong. A seventh with a flat five has the steps 0 2 6 8 above its bass in
  // positions 1 and 3, but 0 4 6 10 in position 2.
  test.each([
    { what: "the chord", config: triads, asked: [Minor, 1], answer: [Minor, 1], isRight: true },
    { what: "another position", config: triads, asked: [Minor, 1], answer: [Minor, 2], isRight: false },
    { what: "a position that the chord lacks", config: triads, asked: [Minor, 0], answer: [Minor, 3], isRight: false },
    { what: "the same notes", config: sixthsAndSevenths, asked: [Sixth, 0], answer: [MinorSeventh, 1], isRight: true },
    { what: "the same notes", config: sixthsAndSevenths, asked: [MinorSeventh, 1], answer: [Sixth, 0], isRight: true },
    {
      what: "the same notes on another bass",
      config: sixthsAndSevenths,
      asked: [Sixth, 0],
      answer: [MinorSeventh, 0],
      isRight: false,
    },
    { what: "any augmented triad", config: triads, asked: [Augmented, 0], answer: [Augmented, 2], isRight: true },
    { what: "the position of the only chord", config: oneChord, asked: [Major, 2], answer: [Major, 2], isRight: true },
    { what: "another one of its positions", config: oneChord, asked: [Major, 2], answer: [Major, 1], isRight: false },
    {
      what: "a position that sounds alike",
      config: flatFive,
      asked: [FlatFive, 1],
      answer: [FlatFive, 3],
      isRight: true,
    },
    { what: "a position that does not", config: flatFive, asked: [FlatFive, 1], answer: [FlatFive, 2], isRight: false },
    {
      what: "the same notes, with no position asked",
      config: custom("chords=19,6"),
      asked: [Sixth, 0],
      answer: [MinorSeventh, 1],
      isRight: false,
    },
  ])("with $what is right: $isRight", ({ config, asked, answer, isRight }) => {
    // The table loses the fixed length of its pairs, which the spread needs, so the cast brings it
    // back.
    const { state } = hear(config, "C3", ...(asked as [ChordType, number]));
    const [type, inversion] = answer as [ChordType, number];
    expect(isHeardChord(state, config, { type, inversion })).toBe(isRight);
  });
});

// Cases without an inversion ask for position 0. In the drill on one bass note the bass stays and
// the root moves: beside a half-diminished chord on Eb, the dominant seventh is the one on Cb,
// with its third Eb in the bass.
test.each([
  { what: "a triad", run: hear(classic(1, 3, 3), "Eb3", Major), other: Minor, heard: "Eb3 Gb3 Bb3 at 435" },
  { what: "a position", run: hear(classic(1, 5, 6), "C3", Minor), other: Minor, inversion: 1, heard: "Eb3 G3 C4 at 0" },
  {
    what: "a wide voicing",
    run: hear(classic(1, 7, 2), "C3", Major, 0, 6),
    other: Minor,
    heard: "C3 G3 C4 Eb4 G4 at 0",
  },
  // On one bass note
  {
    what: "a diminished one",
    run: hear(classic(2, 6, 5), "Eb4", HalfDiminishedSeventh),
    other: DominantSeventh,
    heard: "Eb4 Gb4 Bbb4 Cb5 at 435",
  },
  {
    what: "a dominant",
    run: hear(classic(2, 6, 5), "G#3", DominantSeventh, 1),
    other: HalfDiminishedSeventh,
    heard: "B#3 D#4 F#4 A#4 at 435",
  },
  {
    what: "a dominant",
    run: hear(classic(2, 6, 5), "G#3", DominantSeventh, 1),
    other: DominantSeventh,
    heard: "B#3 D#4 F#4 G#4 at 435",
  },
  // A triad has no third inversion.
  {
    what: "a seventh chord",
    run: hear(classic(2, 5, 4), "C3", DominantSeventh, 3),
    other: Major,
    inversion: 3,
    heard: undefined,
  },
  // The ninth of C6 would lie beyond the instruments.
  {
    what: "a high chord",
    run: hear(custom("chords=21,0|octave1=5"), "C6", SixNine),
    other: Major,
    heard: "C5 E5 G5 C6 at 435",
  },
])("beside $what, another chord is heard as $heard", ({ run, other, inversion, heard }) => {
  // Kept as text, because a reference to the same array would change along with it and hide the
  // damage.
  const notes = run.state.asked!.notes.join();
  expect(run.compare(other, inversion)).toBe(heard);
  // What was asked can still be heard again.
  expect(run.state.asked!.notes.join()).toBe(notes);
});

test("before the start a chord is heard as the drill plays it", () => {
  const config = custom("chords=0,1|inversions=0,1|direction=2|octave1=4|octave2=4");
  const state = chordRecognition.createState(config);
  const { notes, speed } = previewChord(state, config, { type: Minor, inversion: 1 }, createChance(1))!;
  // This drill plays downwards, so the first note is the highest. Eb G C has 4 semitones at the
  // bottom and 5 at the top.
  const [top, middle, bass] = notes.map(pitchOf) as [number, number, number];
  expect([top - middle, middle - bass, speed]).toEqual([5, 4, 435]);
  // A preview must not count as a question that was asked.
  expect(state.asked).toBeUndefined();
  expect(previewChord(state, config, { type: Minor, inversion: 3 }, createChance(1))).toBeUndefined();
});
