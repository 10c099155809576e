import { expect, test } from "vitest";
import { Alteration } from "../../../music/pitch/Alteration";
import { Chord } from "../../../music/pitch/Chord";
import { ChordType } from "../../../music/pitch/ChordType";
import { readNote } from "../../../music/pitch/notesForTests";
import { ZAVDrillType } from "../../ZAVDrillType";
import { chordSpellingRecognition, isWrittenChord } from "./chordSpellingRecognition";
import { createChance } from "../../../core/utils/chance";
import { getTestConfigs } from "../configsForTests";
import { writeChord } from "./writtenChord";

const { classic, custom } = getTestConfigs(ZAVDrillType.ChordSpellingRecognition);
const { Major, Minor, Augmented, MinorSeventh, Sixth } = ChordType;

test.each([
  { answered: 7, mayBeAltered: false },
  { answered: 8, mayBeAltered: true },
])("after $answered answers roots may be altered: $mayBeAltered", ({ answered, mayBeAltered }) => {
  const config = classic(2, 8, 4);
  const randomInt = createChance(1);
  const state = chordSpellingRecognition.createState(config);
  state.stats.numberOfQuestions = answered;
  const questions = Array.from({ length: 1000 }, () => {
    chordSpellingRecognition.drawQuestion(state, config, randomInt);
    return state.asked!;
  });
  expect(questions.some(({ root }) => root.getAlteration() !== Alteration.Natural)).toBe(mayBeAltered);
  const notes = questions.map((question) => question.notes.join(" "));
  expect(notes.some((chord, place) => chord === notes[place - 1])).toBe(false);
});

const positions = custom("chords=0,1,2,6,19|inversions=0,1,2,6");
const types = custom("chords=19,6");
const oneChord = custom("chords=0|inversions=0");

test.each([
  { notes: "E G C", config: positions, asked: [Major, 1], answer: [Major, 1], isRight: true },
  { notes: "E G C", config: positions, asked: [Major, 1], answer: [Major, 0], isRight: false },
  { notes: "E G C", config: positions, asked: [Major, 1], answer: [Minor, 1], isRight: false },
  { notes: "E G C", config: oneChord, asked: [Major, 1], answer: [Major, 1], isRight: true },
  { notes: "E G C", config: oneChord, asked: [Major, 1], answer: [Major, 2], isRight: false },
  { notes: "C E G A", config: positions, asked: [Sixth, 0], answer: [MinorSeventh, 1], isRight: true },
  { notes: "C E G A", config: positions, asked: [Sixth, 0], answer: [MinorSeventh, 0], isRight: false },
  { notes: "C E G A", config: types, asked: [Sixth, 0], answer: [MinorSeventh, 0], isRight: false },
  // It would sound the same, but begin with B sharp.
  { notes: "C E G#", config: positions, asked: [Augmented, 0], answer: [Augmented, 1], isRight: false },
] as const)("$notes called type and inversion $answer: $isRight", ({ notes, config, asked, answer, isRight }) => {
  const written = writeChord({ chord: new Chord(asked[0]), inversion: asked[1], root: readNote("C") })!;
  expect(written.notes.map((note) => note.getName()).join(" ")).toBe(notes);
  const state = { ...chordSpellingRecognition.createState(config), asked: written };
  expect(isWrittenChord(state, config, { type: answer[0], inversion: answer[1] })).toBe(isRight);
});
