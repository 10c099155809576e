import { describe, expect, test } from "vitest";
import { Clef } from "../../../music/pitch/Clef";
import { LowNotesAndAudio } from "../../custom/LowNotesAndAudio";
import { randomFirstClef, randomFirstKeySignature } from "../../custom/randomFirst";
import { arcadeDrill, classicDrill, customDrill } from "../drillsForTests";
import { getMinimumSpeed, getTimeoutValue } from "./arcadeDrills";
import { getNoteReadingDrillConfig } from "./getNoteReadingDrillConfig";
import type { NoteReadingDrillConfig } from "./NoteReadingDrillConfig";

const { G2, F4, C3, C4 } = Clef;
const classic = (place: string) => getNoteReadingDrillConfig(classicDrill(place));
const custom = (properties: string) => getNoteReadingDrillConfig(customDrill(properties));
const listNotes = ({ availableNotes }: NoteReadingDrillConfig) => [...availableNotes.values()][0]!.join(" ");

describe("classic drills", () => {
  test.each([
    ["1.1.1", "G4 C5"],
    ["1.1.8", "G4 C5 B4 A4 D5 E5 F5 F5 F5 F5 F5"],
    ["1.5.6", "C3 B2 D3 E3 F3 F3 F3"],
    ["2.1.5", "C4 G3 B3 A3 F3 D4 D4 D4"],
    ["2.5.9", "C4 G3 B3 A3 F3 E3 D3 D4 E4"],
    ["3.1.4", "G4 C4 F4 E4 D4 D4 D4"],
    ["3.4.7", "C4 F4 E4 D4 G4 A4 A4 A4"],
    ["3.7.5", "F3 C3 E3 D3 G3 B2 B2 B2"],
    ["1.2.2", "G4 F4 E4 D4 C4 C4 C4"],
    ["1.6.9", "B2 A2 G2 F2 E2 D2 C2 C3 D3 E3 F3 G3 A3 B3 C4 D4 E4"],
    ["1.4.5", "C5 B4 A4 G4 F4 E4 D4 C4 B3 A3 G3 F3 E3 D3"],
    ["1.4.11", "A5 B5 C6 D6 E6 F6 G6 A6 B6 B6 B6 B6 B6 B6 B6"],
    ["2.8.6", "F3 G3 A3 B3 C4 D4 E4 F4 G4 E3 D3 C3 B2 A4 B4 C5 D5"],
  ])("%s asks %s", (place, notes) => {
    expect(listNotes(classic(place))).toBe(notes);
  });

  test.each<[string, Partial<NoteReadingDrillConfig>]>([
    ["1.1.1", { totalNumberOfQuestions: 32, timeLimit: 2000, maxWrongAnswers: 6 }],
    ["1.1.2", { totalNumberOfQuestions: 48, firstClef: G2 }],
    ["1.2.9", { totalNumberOfQuestions: 64, timeLimit: 1800 }],
    ["1.3.5", { availableKeySignatures: [3], firstKeySignature: 3, multipleKeySignatures: false }],
    ["1.7.13", { availableKeySignatures: [1, -1, 2, -2, 3, -3], firstKeySignature: randomFirstKeySignature }],
    ["1.8.1", { availableClefs: [G2, F4], firstClef: randomFirstClef, startsWithAFixedClef: false }],
    ["2.8.4", { availableClefs: [C4, F4], totalNumberOfQuestions: 48 }],
    ["2.8.5", { availableClefs: [C3, C4, G2, F4], totalNumberOfQuestions: 64 }],
  ])("%s", (place, config) => {
    expect(classic(place)).toMatchObject(config);
  });

  test.each([
    ["1.1.8", { percentageOfForcedSeconds: 20 }],
    ["1.5.8", { percentageOfForcedSeconds: 0 }],
    ["1.3.16", { notesBeforeKeySignatureChange: [4, 6] }],
    ["2.8.6", { notesBeforeClefChange: [4, 6] }],
    ["2.8.7", { notesBeforeClefChange: [1, 3] }],
  ])("%s has %o", (place, difficulty) => {
    expect(classic(place).getDifficulty(1)).toMatchObject(difficulty);
  });
});

test.each([
  { note: 9, notes: 5, keys: 4, inAClef: [6, 8], seconds: 20, speed: 1.42, timeout: 3864 },
  { note: 20, notes: 9, keys: 6, inAClef: [5, 7], seconds: 15, speed: 1.55, timeout: 3676 },
  { note: 59, notes: 15, keys: 8, inAClef: [4, 6], seconds: 10, speed: 1.99, timeout: 3010 },
  { note: 200, notes: 45, keys: 24, inAClef: [1, 3], seconds: 0, speed: 3.6, timeout: 600 },
  { note: 236, notes: 51, keys: 26, inAClef: [1, 3], seconds: 0, speed: 4.01, timeout: 0 },
])("arcade drills at note $note", ({ note, notes, keys, inAClef, seconds, speed, timeout }) => {
  expect(getNoteReadingDrillConfig(arcadeDrill(19)).getDifficulty(note)).toMatchObject({
    numberOfNotes: notes,
    numberOfKeySignatures: keys,
    notesBeforeClefChange: inAClef,
    percentageOfForcedSeconds: seconds,
  });
  expect(getMinimumSpeed(note)).toBeCloseTo(speed);
  expect(getTimeoutValue(note)).toBe(timeout);
});

describe("custom drills", () => {
  const { NotSet, NoAudioForLowNotes, AddOctaveToAllNotes, AddOctaveToLowNotes } = LowNotesAndAudio;

  test.each<[string, Partial<NoteReadingDrillConfig>]>([
    ["clefs=2|notePositions_2=0", { isInfinite: true, timeLimit: 0, maxWrongAnswers: 0, startsWithAFixedClef: false }],
    ["clefs=2|notePositions_2=0|questions=9000", { totalNumberOfQuestions: 300, timeLimit: 2000 }],
    ["clefs=4,2|firstClef=8", { firstClef: F4 }],
    ["clefs=2|keySignatures=2|firstKeySignature=5", { startsWithAFixedClef: true, firstKeySignature: 2 }],
    ["clefs=2,2,77|keySignatures=9", { availableClefs: [G2], availableKeySignatures: [0], multipleClefs: false }],
    ["clefs=4|notePositions_4=-6,0", { lowNotesAndAudio: NoAudioForLowNotes }],
    ["clefs=4|notePositions_4=-4,0|lowNotesAndAudio=2", { lowNotesAndAudio: NotSet }],
    ["clefs=4|notePositions_4=-4,0|lowNotesAndAudio=2|keySignatures=-6", { lowNotesAndAudio: AddOctaveToAllNotes }],
    ["clefs=2,4|notePositions_2=12|notePositions_4=-6|lowNotesAndAudio=2", { lowNotesAndAudio: AddOctaveToLowNotes }],
  ])("%s", (properties, config) => {
    expect(custom(properties)).toMatchObject(config);
  });

  test("notes that cannot be written are left out of the run, and stay in the drill", () => {
    const props = customDrill("clefs=2|notePositions_2=-99,0,0,1,99");
    expect(listNotes(getNoteReadingDrillConfig(props))).toBe("E4 F4");
    expect("quickCustomDrill" in props && props.quickCustomDrill.getString()).toContain("=-99,0,0,1,99");
  });
});
