import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { addWithWeight } from "../../../core/utils/chance";
import { Interval } from "../../../music/pitch/Interval";
import { IntervalNumber } from "../../../music/pitch/IntervalNumber";
import { IntervalQuality } from "../../../music/pitch/IntervalQuality";
import * as classicNumbering from "../../classicNumbering";
import type { CustomDrill } from "../../custom/CustomDrill";
import * as easyNumbering from "../../easyNumbering";
import type { ZAVDrillType } from "../../ZAVDrillType";
import { Direction } from "../Direction";
import { PlayMode } from "../PlayMode";
import { findRow, type ConfigBuilders, type TypeConfig } from "./ConfigBuilders";
import { readChoice, readFlag, readOctaves, readSpeed, readWeightedItems } from "./customProperties";

// "P4*3" is a fourth that is drawn three times as often as an interval without a number.

const allWrittenIntervals = "P5 P4 M3 m3 M2 m2 M6 m6 A4 d5 A5 m7 M7 d7";

interface IntervalDrills {
  readonly drills: readonly number[];
  readonly intervals: string;
  readonly questions?: number;
}

const spellingDrills: readonly IntervalDrills[] = [
  { drills: [111], intervals: "P5" },
  { drills: [112], intervals: "P4" },
  { drills: [121], intervals: "M3" },
  { drills: [122], intervals: "m3" },
  { drills: [141], intervals: "M2" },
  { drills: [142], intervals: "m2" },
  { drills: [161], intervals: "M6" },
  { drills: [162], intervals: "m6" },
  { drills: [211], intervals: "A4" },
  { drills: [212], intervals: "d5" },
  { drills: [213], intervals: "A5" },
  { drills: [231], intervals: "M7" },
  { drills: [232], intervals: "m7" },
  { drills: [233], intervals: "d7" },
  { drills: [281], intervals: allWrittenIntervals, questions: 48 },
];

/** Each pair is one drill played note by note and the same with both notes together. */
const classicRecognitionDrills: readonly IntervalDrills[] = [
  { drills: [113, 114], intervals: "P4*3 P5*3 P8" },
  { drills: [123, 124], intervals: "m3 M3" },
  { drills: [125, 126], intervals: "m3*4 M3*4 P4*3 P5*3 P8" },
  { drills: [143, 144], intervals: "m2 M2" },
  { drills: [145, 146], intervals: "m2*4 M2*4 m3*3 M3*3 P4*3 P5*3 P8*2" },
  { drills: [163, 164], intervals: "m6*3 M6*3" },
  { drills: [165, 166], intervals: "m2*3 M2*3 m3*3 M3*3 P4*3 P5*3 m6*4 M6*4 P8*2" },
  { drills: [214, 215], intervals: "P4 A4 P5" },
  { drills: [216, 217], intervals: "m2*3 M2*3 m3*3 M3*3 P4*3 A4*4 P5*3 m6*3 M6*3 P8*2" },
  { drills: [234, 235], intervals: "m7 M7" },
  { drills: [236, 237], intervals: "m2*3 M2*3 m3*3 M3*3 P4*3 A4*3 P5*3 m6*3 M6*3 m7*4 M7*4 P8*2" },
  { drills: [271, 272], intervals: "m9 M9" },
  {
    drills: [273, 274, 285, 286],
    intervals: "m2*3 M2*3 m3*3 M3*3 P4*3 A4*3 P5*3 m6*3 M6*3 m7*3 M7*3 P8*2 m9*4 M9*4",
  },
];

const easyRecognitionDrills: readonly IntervalDrills[] = [
  { drills: [11], intervals: "m3 P8" },
  { drills: [12], intervals: "M3 P8" },
  { drills: [13], intervals: "m3 M3 P8" },
  { drills: [21], intervals: "P4 P8" },
  { drills: [22], intervals: "P5 P8" },
  { drills: [23, 36], intervals: "m3 M3 P4 P5 P8" },
  { drills: [31], intervals: "m3 M3" },
  { drills: [32], intervals: "P4 P5" },
  { drills: [33], intervals: "m3 M3 P4" },
  { drills: [34], intervals: "m3 M3 P4 P5" },
  { drills: [35], intervals: "P4 P5 P8" },
  { drills: [51, 61], intervals: "m2 M2" },
  { drills: [52, 62], intervals: "m2*4 M2*4 m3*3 M3*3" },
  { drills: [53, 63], intervals: "P4 A4 P5" },
  { drills: [54, 64], intervals: "m2*3 M2*3 m3*3 M3*3 P4*3 A4*3 P5*3 P8*2" },
  { drills: [81, 91], intervals: "m6 M6" },
  { drills: [82, 92], intervals: "m7 M7" },
  { drills: [83, 93], intervals: "m2*3 M2*3 m3*3 M3*3 P4*3 A4*3 P5*3 m6*4 M6*4 m7*4 M7*4 P8*2" },
];

/** Played note by note, and in the second drill of each pair with both notes together. */
const arcadeRecognitionDrills: readonly IntervalDrills[] = [
  { drills: [1, 2], intervals: "m2*3 M2*3 m3*3 M3*3 P4*3 P5*3 m6*3 M6*3 P8*2" },
  { drills: [3, 4], intervals: "m2*3 M2*3 m3*3 M3*3 P4*3 A4*3 P5*3 m6*3 M6*3 m7*3 M7*3 P8*2 m9*3 M9*3" },
];

const usualOctaves = { octave1: 3, octave2: 4 };

export const intervalSpellingConfigs: ConfigBuilders<ZAVDrillType.IntervalSpelling> = {
  classic(drill) {
    const { intervals, questions } = findRow(spellingDrills, drill.number);
    return { ...readIntervals(intervals), direction: Direction.Both, totalNumberOfQuestions: questions };
  },
  custom: (drill) => ({
    ...readCustomIntervals(drill),
    direction: readChoice(drill, "direction", Direction, Direction.Both),
  }),
};

export const intervalSpellingRecognitionConfigs: ConfigBuilders<ZAVDrillType.IntervalSpellingRecognition> = {
  classic: () => readIntervals(allWrittenIntervals),
  custom: (drill) => readCustomIntervals(drill),
};

export const intervalRecognitionConfigs: ConfigBuilders<ZAVDrillType.IntervalRecognition> = {
  classic: ({ app, number }) =>
    createRecognitionConfig(
      findRow(classicRecognitionDrills, number),
      classicNumbering.isHarmonic(app, number),
      Direction.Both,
    ),
  easy: ({ number }) =>
    createRecognitionConfig(findRow(easyRecognitionDrills, number), easyNumbering.isHarmonic(number), Direction.Up),
  arcade: ({ number }) =>
    createRecognitionConfig(findRow(arcadeRecognitionDrills, number), number % 2 === 0, Direction.Both),
  custom(drill) {
    const mode = readChoice(drill, "mode", PlayMode, PlayMode.Melodic);
    return {
      // An octave is found soonest.
      ...readCustomIntervals(drill, (interval) => (interval.getNumber() === IntervalNumber.Octave ? 1 : 2)),
      ...readOctaves(drill, usualOctaves, 6, 1),
      mode,
      direction: readChoice(drill, "direction", Direction, Direction.Both),
      speed: mode === PlayMode.Harmonic ? 0 : readSpeed(drill),
      compound: readFlag(drill, "compound"),
      fixedRoot: readFlag(drill, "fixedRoot"),
    };
  },
};

function createRecognitionConfig(
  { intervals, questions }: IntervalDrills,
  isHarmonic: boolean,
  direction: Direction,
): TypeConfig<ZAVDrillType.IntervalRecognition> {
  return {
    ...readIntervals(intervals),
    ...usualOctaves,
    mode: isHarmonic ? PlayMode.Harmonic : PlayMode.Melodic,
    direction,
    speed: isHarmonic ? 0 : AppConfig[AppId.ZAV].arpeggiationSpeed,
    compound: false,
    fixedRoot: false,
    totalNumberOfQuestions: questions,
  };
}

type Intervals = TypeConfig<ZAVDrillType.IntervalSpellingRecognition>;

function readIntervals(text: string): Intervals {
  const intervals: Interval[] = [];
  const intervalsWithWeight: Interval[] = [];
  for (const entry of text.split(" ")) {
    const [name, weight = "1"] = entry.split("*");
    addWithWeight(intervals, intervalsWithWeight, Interval.parse(name!), Number(weight));
  }
  return { intervals, intervalsWithWeight };
}

function readCustomIntervals(drill: CustomDrill, getUsualWeight?: (interval: Interval) => number): Intervals {
  const qualities = drill.getPropertyArray("qualities") ?? [];
  const readInterval = (number: number, place: number) => {
    const quality = qualities[place] ?? -1;
    const isOffered = number >= IntervalNumber.Second && number <= IntervalNumber.Ninth && quality in IntervalQuality;
    return isOffered && Interval.isValid(number, quality) ? new Interval(number, quality) : undefined;
  };
  const { items, pool } = readWeightedItems(drill, "numbers", readInterval, getUsualWeight);
  return { intervals: items, intervalsWithWeight: pool };
}
