import { AppConfig } from "../../core/AppConfig";
import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { ZAVDrillType } from "../ZAVDrillType";
import type { PlayConfig, ZAVDrillConfig } from "./ZAVDrillConfig";

/** How an arcade drill gets faster from question to question. All times are ms. */
interface Pace {
  /** By how much the time from note to note shrinks with every question. */
  readonly speedStep: number;
  /** The time to answer the first question, from its last note on. */
  readonly time: number;
  /** By how much the time to answer shrinks with every question. */
  readonly timeStep: number;
  /** The number of questions after which it shrinks no further. */
  readonly maxTimeSteps: number;
}

/** Only what is heard is asked in arcade drills. */
const paces: Readonly<Record<ZAVDrillType, Pace | undefined>> = {
  [ZAVDrillType.IntervalSpelling]: undefined,
  [ZAVDrillType.IntervalRecognition]: { speedStep: 6, time: 8000, timeStep: 100, maxTimeSteps: 60 },
  [ZAVDrillType.IntervalSpellingRecognition]: undefined,
  [ZAVDrillType.ChordSpelling]: undefined,
  [ZAVDrillType.ChordRecognition]: { speedStep: 6, time: 8000, timeStep: 100, maxTimeSteps: 60 },
  [ZAVDrillType.ChordSpellingRecognition]: undefined,
  [ZAVDrillType.ScaleSpelling]: undefined,
  [ZAVDrillType.ScaleRecognition]: { speedStep: 8, time: 8000, timeStep: 120, maxTimeSteps: 50 },
  [ZAVDrillType.ScaleSpellingRecognition]: undefined,
  [ZAVDrillType.MelodicDictation]: { speedStep: 10, time: 36_000, timeStep: 500, maxTimeSteps: 48 },
  [ZAVDrillType.ChordDegreeRecognition]: { speedStep: 0, time: 8000, timeStep: 100, maxTimeSteps: 60 },
};

/** Drills with more intervals, or with positions to tell apart. A larger choice needs more time. */
const longerDrills: ReadonlySet<number> = new Set([3, 4, 7, 8]);
const longerDrillsExtra = 1000;

/** The longest melody that can be written down in the usual time. Every further note gets extra time. */
const usualMelodyLength = 5;
const extraNote = { time: 12_000, timeStep: 160, maxTimeSteps: 50 };

const getPace = (type: ZAVDrillType): Pace => {
  const pace = paces[type];
  if (!pace) throw new Error(`There is no arcade drill of type ${type}`);
  return pace;
};

const getTime = ({ time, timeStep, maxTimeSteps }: Omit<Pace, "speedStep">, answered: number) =>
  time - timeStep * Math.min(answered, maxTimeSteps);

/** Ms from note to note in the question after so many answers. Only arcade drills grow faster. */
export function getSpeed(
  { drillMode, speed }: Pick<ZAVDrillConfig & PlayConfig, "drillMode" | "speed">,
  type: ZAVDrillType,
  answered: number,
): number {
  if (drillMode !== DrillMode.Arcade || speed === 0) return speed;
  return Math.max(AppConfig[AppId.ZAV].speed.min, speed - getPace(type).speedStep * answered);
}

/** The time for a question of an arcade drill after so many answers, from its first note on. */
export function getArcadeCountdown(
  type: ZAVDrillType,
  drillNumber: number,
  numberOfNotes: number,
  speed: number,
  answered: number,
): number {
  const answerTime = getTime(getPace(type), answered) + (longerDrills.has(drillNumber) ? longerDrillsExtra : 0);
  // A scale gets the time of seven steps, however many it has.
  const steps = type === ZAVDrillType.ScaleRecognition ? 7 : numberOfNotes - 1;
  const extraNotes = type === ZAVDrillType.MelodicDictation ? Math.max(0, numberOfNotes - usualMelodyLength) : 0;
  return speed * steps + answerTime + extraNotes * getTime(extraNote, answered);
}
