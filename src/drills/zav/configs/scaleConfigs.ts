import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { Scale } from "../../../music/pitch/Scale";
import { ScaleType } from "../../../music/pitch/ScaleType";
import type { CustomDrill } from "../../custom/CustomDrill";
import type { ZAVDrillType } from "../../ZAVDrillType";
import { Direction } from "../Direction";
import { findRow, type ConfigBuilders, type TypeConfig } from "./ConfigBuilders";
import { readChoice, readFlag, readOctaves, readSpeed } from "./customProperties";

const { Major, NaturalMinor, HarmonicMinor, MelodicMinor } = ScaleType;
const { MajorPentatonic, MinorPentatonic, Blues } = ScaleType;
const { Ionian, Dorian, Phrygian, Lydian, Mixolydian, Aeolian, Locrian } = ScaleType;
const { WholeTone, Diminished } = ScaleType;

// Scales that are taught together, in the order of the list of answers
const majorAndMinor = [Major, NaturalMinor, HarmonicMinor, MelodicMinor];
const pentatonics = [MajorPentatonic, MinorPentatonic, Blues];
const modes = [Ionian, Dorian, Phrygian, Lydian, Mixolydian, Aeolian, Locrian];
/** Without those that are major and natural minor by another name. */
const newModes = [Dorian, Phrygian, Lydian, Mixolydian, Locrian];
const symmetricScales = [Diminished, WholeTone];

interface ScaleDrills {
  readonly drills: readonly number[];
  readonly scales: readonly ScaleType[];
  readonly questions?: number;
}

const spellingDrills: readonly ScaleDrills[] = [
  { drills: [311], scales: [Major] },
  { drills: [312], scales: [NaturalMinor] },
  { drills: [313], scales: [HarmonicMinor] },
  { drills: [314], scales: [MelodicMinor] },
  { drills: [321], scales: [MajorPentatonic] },
  { drills: [322], scales: [MinorPentatonic] },
  { drills: [331], scales: [Lydian, Mixolydian], questions: 16 },
  { drills: [332], scales: [Dorian, Phrygian, Locrian], questions: 16 },
  { drills: [341], scales: [WholeTone, Diminished] },
  {
    drills: [342],
    scales: [...majorAndMinor, ...pentatonics, Lydian, Mixolydian, Dorian, Phrygian, Locrian, WholeTone, Diminished],
    questions: 24,
  },
];

const classicRecognitionDrills: readonly ScaleDrills[] = [
  { drills: [315], scales: majorAndMinor },
  { drills: [323], scales: pentatonics },
  { drills: [324], scales: [...majorAndMinor, ...pentatonics] },
  { drills: [333], scales: modes },
  { drills: [334], scales: [...majorAndMinor, ...pentatonics, ...newModes] },
  { drills: [344], scales: [...majorAndMinor, ...pentatonics, ...newModes, ...symmetricScales], questions: 32 },
];

const easyRecognitionDrills: readonly ScaleDrills[] = [
  { drills: [121], scales: [Major, NaturalMinor] },
  { drills: [122], scales: [NaturalMinor, HarmonicMinor, MelodicMinor] },
  { drills: [123], scales: majorAndMinor },
  { drills: [124], scales: pentatonics },
  { drills: [125], scales: [...majorAndMinor, ...pentatonics] },
];

const arcadeRecognitionDrills: readonly ScaleDrills[] = [
  { drills: [11], scales: [...majorAndMinor, ...pentatonics] },
  { drills: [12], scales: modes },
  { drills: [13], scales: [...majorAndMinor, ...pentatonics, ...newModes, ...symmetricScales] },
];

// A scale takes longer than an interval, to write and to hear.
const scaleSpellingNumberOfQuestions = 12;
const scaleRecognitionNumberOfQuestions = 24;

/** The list of answers has no room for more, nor keys. */
const maximumNumberOfAnswers = 14;

export const scaleSpellingConfigs: ConfigBuilders<ZAVDrillType.ScaleSpelling> = {
  classic({ number }) {
    const { scales, questions = scaleSpellingNumberOfQuestions } = findRow(spellingDrills, number);
    return { scales: scales.map(createScale), totalNumberOfQuestions: questions };
  },
  custom: (drill) => ({ scales: readCustomScales(drill) }),
};

export const scaleSpellingRecognitionConfigs: ConfigBuilders<ZAVDrillType.ScaleSpellingRecognition> = {
  classic: () => ({
    scales: [...majorAndMinor, ...pentatonics, ...newModes, ...symmetricScales].map(createScale),
  }),
  custom: (drill) => ({ scales: readCustomScales(drill, maximumNumberOfAnswers) }),
};

export const scaleRecognitionConfigs: ConfigBuilders<ZAVDrillType.ScaleRecognition> = {
  classic: ({ number }) => createRecognitionConfig(findRow(classicRecognitionDrills, number)),
  easy: ({ number }) => createRecognitionConfig(findRow(easyRecognitionDrills, number)),
  arcade: ({ number }) => createRecognitionConfig(findRow(arcadeRecognitionDrills, number)),
  custom: (drill) => ({
    scales: readCustomScales(drill, maximumNumberOfAnswers),
    ...readOctaves(drill, { octave1: 3, octave2: 3 }, 5),
    direction: readChoice(drill, "direction", Direction, Direction.Up),
    speed: readSpeed(drill),
    fixedRoot: readFlag(drill, "fixedRoot"),
  }),
};

function createRecognitionConfig({
  scales,
  questions = scaleRecognitionNumberOfQuestions,
}: ScaleDrills): TypeConfig<ZAVDrillType.ScaleRecognition> {
  return {
    scales: scales.map(createScale),
    octave1: 3,
    octave2: 4,
    direction: Direction.Up,
    speed: AppConfig[AppId.ZAV].arpeggiationSpeed,
    fixedRoot: false,
    totalNumberOfQuestions: questions,
  };
}

const createScale = (type: ScaleType) => new Scale(type);

function readCustomScales(drill: CustomDrill, maximum?: number): Scale[] {
  const types = (drill.getPropertyArray("scales") ?? []).filter((type) => type in ScaleType);
  return [...new Set(types)].slice(0, maximum).map(createScale);
}
