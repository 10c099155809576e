import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { Chord } from "../../../music/pitch/Chord";
import { ChordType } from "../../../music/pitch/ChordType";
import * as classicNumbering from "../../classicNumbering";
import type { CustomDrill } from "../../custom/CustomDrill";
import * as easyNumbering from "../../easyNumbering";
import type { ZAVDrillType } from "../../ZAVDrillType";
import { ChordPosition } from "../ChordPosition";
import { isInTriadFamily } from "../questions/chordQuestion";
import { Direction } from "../Direction";
import { PlayMode } from "../PlayMode";
import { findRow, type ConfigBuilders, type TypeConfig } from "./ConfigBuilders";
import { readChoice, readFlag, readOctaves, readSpeed, readWeightedItems } from "./customProperties";

const { Major, Minor, Augmented, Diminished } = ChordType;
const { MajorSeventh, DominantSeventh, MinorSeventh, MinorMajorSeventh } = ChordType;
const { HalfDiminishedSeventh, DiminishedSeventh, AugmentedSeventh, DominantSeventhFlatFive } = ChordType;
const { SuspendedSecond, AddedSecond, MinorAddedSecond, SuspendedFourth, AddedFourth, MinorAddedFourth } = ChordType;
const { Sixth, SixNine, MinorSixth, MinorSixNine } = ChordType;
const { MajorNinth, DominantNinth, MinorNinth, DominantSharpNinth, DominantFlatNinth } = ChordType;
const { MajorEleventh, DominantEleventh, MinorEleventh, MajorSharpEleventh, DominantSharpEleventh } = ChordType;
const { MajorThirteenth, DominantThirteenth, MinorThirteenth } = ChordType;

// Chords that are taught together, in the order of the wheel
const triads = [Major, Minor, Augmented, Diminished];
const sevenths = [MajorSeventh, DominantSeventh, MinorSeventh, MinorMajorSeventh];
const diminishedSevenths = [HalfDiminishedSeventh, DiminishedSeventh];
const sixths = [Sixth, SixNine, MinorSixth, MinorSixNine];
const elevenths = [MajorEleventh, DominantEleventh, MinorEleventh, MajorSharpEleventh, DominantSharpEleventh];
const thirteenths = [MajorThirteenth, DominantThirteenth, MinorThirteenth];
const allWrittenChords = [
  ...triads,
  DominantSeventh,
  MajorSeventh,
  MinorSeventh,
  MinorMajorSeventh,
  ...diminishedSevenths,
];

/** The only chords whose positions the suite's own drills ask for. */
const invertedChords: ReadonlySet<ChordType> = new Set([Major, Minor, DominantSeventh]);

interface ChordDrills {
  readonly drills: readonly number[];
  readonly chords: readonly ChordType[];
  readonly withInversions?: boolean;
  readonly questions?: number;
}

const spellingDrills: readonly ChordDrills[] = [
  { drills: [131], chords: [Major] },
  { drills: [132], chords: [Minor] },
  { drills: [151], chords: [Major], withInversions: true },
  { drills: [152], chords: [Minor], withInversions: true },
  { drills: [221], chords: [Augmented] },
  { drills: [222], chords: [Diminished] },
  { drills: [241], chords: [DominantSeventh] },
  { drills: [242], chords: [MajorSeventh] },
  { drills: [243], chords: [MinorSeventh] },
  { drills: [244], chords: [MinorMajorSeventh] },
  { drills: [251], chords: [DominantSeventh], withInversions: true },
  { drills: [261], chords: [HalfDiminishedSeventh] },
  { drills: [262], chords: [DiminishedSeventh] },
  { drills: [283], chords: allWrittenChords, withInversions: true, questions: 32 },
];

const classicRecognitionDrills: readonly ChordDrills[] = [
  { drills: [133, 134, 171, 172], chords: [Major, Minor] },
  { drills: [153, 154], chords: [Major], withInversions: true },
  { drills: [155, 156], chords: [Minor], withInversions: true },
  { drills: [157, 158, 173, 174], chords: [Major, Minor], withInversions: true },
  { drills: [223, 224], chords: triads },
  { drills: [245, 246], chords: sevenths },
  { drills: [247, 248], chords: [...triads, ...sevenths] },
  { drills: [252, 253], chords: [DominantSeventh], withInversions: true },
  { drills: [254, 255], chords: [...triads, ...sevenths], withInversions: true },
  { drills: [263, 264], chords: diminishedSevenths },
  { drills: [265, 266], chords: [DominantSeventh, ...diminishedSevenths] },
  { drills: [267, 268, 287, 288], chords: [...triads, ...sevenths, ...diminishedSevenths], withInversions: true },
  { drills: [411, 412], chords: [DominantSeventh, AugmentedSeventh, DominantSeventhFlatFive] },
  {
    drills: [413, 414, 461, 462],
    chords: [
      MajorSeventh,
      DominantSeventh,
      AugmentedSeventh,
      DominantSeventhFlatFive,
      MinorSeventh,
      MinorMajorSeventh,
      ...diminishedSevenths,
    ],
  },
  { drills: [421, 422], chords: [Major, Minor, SuspendedSecond, AddedSecond, MinorAddedSecond] },
  { drills: [423, 424], chords: [Major, Minor, SuspendedFourth, AddedFourth, MinorAddedFourth] },
  {
    drills: [425, 426, 463, 464],
    chords: [
      Major,
      Minor,
      SuspendedSecond,
      SuspendedFourth,
      AddedSecond,
      MinorAddedSecond,
      AddedFourth,
      MinorAddedFourth,
    ],
  },
  { drills: [431, 432], chords: [Sixth, SixNine] },
  { drills: [433, 434], chords: [MinorSixth, MinorSixNine] },
  { drills: [435, 436], chords: sixths },
  { drills: [441, 442], chords: [MajorNinth, DominantNinth, MinorNinth] },
  { drills: [443, 444], chords: [DominantNinth, DominantSharpNinth, DominantFlatNinth] },
  { drills: [445, 446], chords: [MajorNinth, DominantNinth, MinorNinth, DominantSharpNinth, DominantFlatNinth] },
  { drills: [451, 452], chords: elevenths },
  { drills: [453, 454], chords: thirteenths },
  { drills: [455, 456, 467, 468], chords: [...elevenths, ...thirteenths] },
  {
    drills: [465, 466],
    chords: [...sixths, MajorNinth, DominantNinth, DominantSharpNinth, DominantFlatNinth, MinorNinth],
  },
];

const easyRecognitionDrills: readonly ChordDrills[] = [
  { drills: [41, 42, 43], chords: [Major, Minor] },
  { drills: [71], chords: [Major, Augmented] },
  { drills: [72], chords: [Minor, Diminished] },
  { drills: [73, 74, 75], chords: triads },
  { drills: [101, 102, 103], chords: [MajorSeventh, DominantSeventh, MinorSeventh] },
  { drills: [104, 105, 106], chords: [...triads, MajorSeventh, DominantSeventh, MinorSeventh] },
  { drills: [111, 112, 113], chords: [MinorSeventh, ...diminishedSevenths] },
  {
    drills: [114, 115, 116],
    chords: [...triads, MajorSeventh, DominantSeventh, MinorSeventh, ...diminishedSevenths],
  },
];

/** Played note by note, and in the second drill of each pair with all notes together. */
const arcadeRecognitionDrills: readonly ChordDrills[] = [
  { drills: [5, 6], chords: triads },
  { drills: [7, 8], chords: [Major, Minor], withInversions: true },
  { drills: [9, 10], chords: [...triads, ...sevenths, ...diminishedSevenths] },
];

const usualOctaves = { octave1: 3, octave2: 4 };

/** To write a chord takes longer than to name it. */
const chordSpellingNumberOfQuestions = 16;

export const chordSpellingConfigs: ConfigBuilders<ZAVDrillType.ChordSpelling> = {
  classic({ number }) {
    const row = findRow(spellingDrills, number);
    return { ...createChords(row), totalNumberOfQuestions: row.questions ?? chordSpellingNumberOfQuestions };
  },
  custom: readCustomChords,
};

export const chordSpellingRecognitionConfigs: ConfigBuilders<ZAVDrillType.ChordSpellingRecognition> = {
  classic: () => createChords({ chords: allWrittenChords, withInversions: true }),
  custom: readCustomChords,
};

export const chordRecognitionConfigs: ConfigBuilders<ZAVDrillType.ChordRecognition> = {
  classic: ({ app, number }) =>
    createRecognitionConfig(findRow(classicRecognitionDrills, number), classicNumbering.isHarmonic(app, number)),
  easy: ({ number }) =>
    createRecognitionConfig(findRow(easyRecognitionDrills, number), easyNumbering.isHarmonic(number)),
  arcade: ({ number }) => createRecognitionConfig(findRow(arcadeRecognitionDrills, number), number % 2 === 0),
  custom(drill) {
    const mode = readChoice(drill, "mode", PlayMode, PlayMode.Melodic);
    const chords = readCustomChords(drill);
    return {
      ...chords,
      ...readOctaves(drill, usualOctaves, 5),
      mode,
      direction: readChoice(drill, "direction", Direction, Direction.Up),
      speed: mode === PlayMode.Harmonic ? 0 : readSpeed(drill),
      fixedRoot: readFlag(drill, "fixedRoot"),
      chordPositions: readChoice(drill, "chordPositions", ChordPosition, ChordPosition.Close),
      has3And4NoteChords: has3And4NoteChords(chords.chords),
    };
  },
};

function createRecognitionConfig(row: ChordDrills, isHarmonic: boolean): TypeConfig<ZAVDrillType.ChordRecognition> {
  const chords = createChords(row);
  return {
    ...chords,
    ...usualOctaves,
    mode: isHarmonic ? PlayMode.Harmonic : PlayMode.Melodic,
    direction: Direction.Up,
    speed: isHarmonic ? 0 : AppConfig[AppId.ZAV].arpeggiationSpeed,
    fixedRoot: false,
    chordPositions: ChordPosition.Close,
    has3And4NoteChords: has3And4NoteChords(chords.chords),
    totalNumberOfQuestions: row.questions,
  };
}

type Chords = TypeConfig<ZAVDrillType.ChordSpellingRecognition>;

function createChords({ chords: types, withInversions = false }: Omit<ChordDrills, "drills">): Chords {
  const chords = types.map((type) => new Chord(type));
  const inversions = new Set(withInversions ? types.filter((type) => invertedChords.has(type)) : []);
  return {
    chords,
    chordsWithWeight: chords,
    inversions,
    excludedInversions: new Set(),
    maxInversion: getMaxInversion(inversions),
  };
}

function readCustomChords(drill: CustomDrill): Chords {
  const readChord = (type: number) => (type in ChordType ? new Chord(type) : undefined);
  const { items: chords, pool } = readWeightedItems(drill, "chords", readChord);
  const excluded = drill.getPropertyArray("excludedInversions") ?? [];
  // The editor offers the positions of chords with three or four notes. One of them has to be left to ask for.
  const hasInversions = (type: ChordType) =>
    type < SuspendedSecond && [0, 1, 2, 3].slice(0, isTriad(type) ? 3 : 4).some((place) => !excluded.includes(place));
  const inversions = new Set((drill.getPropertyArray("inversions") ?? []).filter(hasInversions));
  return {
    chords,
    chordsWithWeight: pool,
    inversions,
    excludedInversions: new Set(inversions.size > 0 ? excluded : []),
    maxInversion: getMaxInversion(inversions),
  };
}

function getMaxInversion(inversions: ReadonlySet<ChordType>): number {
  if (inversions.size === 0) return 0;
  return [...inversions].every(isTriad) ? 2 : 3;
}

const isTriad = (type: ChordType) => type < MajorSeventh;

/** Whether chords of the triad family are mixed with fuller ones. */
function has3And4NoteChords(chords: readonly Chord[]): boolean {
  return new Set(chords.map((chord) => isInTriadFamily(chord.getType()))).size === 2;
}
