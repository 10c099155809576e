/*
 * Describes the drills of level 3, where a meter is written with its grouping, and passes them to
 * one CatalogueLevel. Most groups differ only in that grouping and share one rhythm list and one
 * tempo; the groups of the last chapter come from a small factory. The numbers in brackets add up
 * to the upper number of the meter, as in 2+2+2+1 = 7, and the test of the texts compares meters
 * with the grouping included.
 */
import { CatalogueLevel, type DrillGroup, type DrillName } from "../CatalogueLevel";
import { fixedQuestions } from "./fixedQuestions";

/** In eighths, whatever their grouping. */
const tempo = 126;

/**
 * The longest value, 4., is three eighths, the size of the largest group of beats in these meters,
 * and 4 matches a group of two. The tie is left out so that the 11/8 lists can set its weight
 * themselves.
 */
const values = "4. ×2; 4.r ×1; 4 ×2; 4r ×1; 8 ×6; 16 ×4";
/**
 * Used as it stands for the meters from 5/8 to 9/8. The weights in values sum to 16, so the tie is
 * 1 part in 17.
 */
const basic = `${values}; ~ ×1`;

/**
 * Builds a group around a single drill, using name and meter as computed keys. The number of bars
 * is passed on as aimedBars too, so both agree. The list has no sixteenths, and its rests weigh
 * twice as much as in values.
 */
const inTwoVoices = (name: DrillName, meter: string, bars: number, notes: DrillGroup["notes"]): DrillGroup => ({
  tempo,
  bars,
  aimedBars: bars,
  notes,
  meters: { [meter]: "4. ×4; 4.r ×2; 4 ×4; 4r ×2; 8 ×6; ~ ×1" },
  drills: { [name]: { numberOfQuestions: 8 } },
});

/**
 * Short meters get more bars: two bars of 5/8 make ten eighths, while 7/8 and longer meters have
 * one bar. In 11/8 the added figures follow the grouping: 8. 16 8 is three eighths and 8. 16 is
 * two, and the latter appears on its own only for 2+2+2+2+3, which has four groups of that size.
 */
const groups: readonly DrillGroup[] = [
  // Chapter 1: five eighths
  {
    tempo,
    bars: 2,
    notes: [3, 9],
    meters: { "5/8 (3+2)": basic },
    drills: { "3.1.1": {}, "3.1.2": {}, "3.1.3": { seconds: 36, alsoOnWheel: "8r" } },
  },
  {
    tempo,
    bars: 2,
    notes: [3, 9],
    meters: { "5/8 (2+3)": basic },
    drills: { "3.1.4": {}, "3.1.5": {}, "3.1.6": { seconds: 36, alsoOnWheel: "8r" } },
  },
  {
    tempo,
    bars: 2,
    notes: [3, 9],
    meters: { "5/8 (2+2+1)": basic },
    drills: { "3.1.7": {}, "3.1.8": {}, "3.1.9": { seconds: 36, alsoOnWheel: "8r" } },
  },

  // Chapter 2: seven eighths
  {
    tempo,
    bars: 1,
    notes: [3, 9],
    meters: { "7/8 (2+2+3)": basic },
    drills: { "3.2.1": {}, "3.2.2": {}, "3.2.3": { seconds: 32, alsoOnWheel: "8r" } },
  },
  {
    tempo,
    bars: 1,
    notes: [3, 9],
    meters: { "7/8 (3+2+2)": basic },
    drills: { "3.2.4": {}, "3.2.5": {}, "3.2.6": { seconds: 32, alsoOnWheel: "8r" } },
  },
  {
    tempo,
    bars: 1,
    notes: [3, 9],
    meters: { "7/8 (2+3+2)": basic },
    drills: { "3.2.7": {}, "3.2.8": {}, "3.2.9": { seconds: 32, alsoOnWheel: "8r" } },
  },
  {
    tempo,
    bars: 1,
    notes: [3, 9],
    meters: { "7/8 (2+2+2+1)": basic },
    drills: { "3.2.10": {}, "3.2.11": {}, "3.2.12": { seconds: 32, alsoOnWheel: "8r" } },
  },

  // Chapter 3: eight eighths
  {
    tempo,
    bars: 1,
    notes: [3, 9],
    meters: { "8/8 (3+3+2)": basic },
    drills: { "3.3.1": {}, "3.3.2": {}, "3.3.3": { seconds: 32, alsoOnWheel: "8r" } },
  },
  {
    tempo,
    bars: 1,
    notes: [3, 9],
    meters: { "8/8 (3+2+3)": basic },
    drills: { "3.3.4": {}, "3.3.5": {}, "3.3.6": { seconds: 32, alsoOnWheel: "8r" } },
  },
  {
    tempo,
    bars: 1,
    notes: [3, 9],
    meters: { "8/8 (2+3+3)": basic },
    drills: { "3.3.7": {}, "3.3.8": {}, "3.3.9": { seconds: 32, alsoOnWheel: "8r" } },
  },

  // Chapter 4: nine and eleven eighths
  {
    tempo,
    bars: 1,
    notes: [3, 10],
    meters: { "9/8 (2+2+2+3)": basic },
    drills: { "3.4.1": {}, "3.4.2": {}, "3.4.3": { notes: [3, 9], seconds: 36, alsoOnWheel: "8r" } },
  },
  {
    tempo,
    bars: 1,
    notes: [4, 12],
    meters: { "11/8 (3+3+3+2)": `${values}; 8. 16 8 ×2; 8 8. 16 ×1; ~ ×1` },
    drills: { "3.4.4": {}, "3.4.5": {}, "3.4.6": { notes: [4, 11], seconds: 40, alsoOnWheel: "8r" } },
  },
  {
    tempo,
    bars: 1,
    notes: [4, 12],
    meters: { "11/8 (2+2+2+2+3)": `${values}; 8. 16 ×2; 8. 16 8 ×2; 8 8. 16 ×1; ~ ×2` },
    drills: { "3.4.7": {}, "3.4.8": {}, "3.4.9": { notes: [4, 11], seconds: 40, alsoOnWheel: "8r" } },
  },

  // Chapter 5: the same meters in two voices
  inTwoVoices("3.5.1", "5/8 (3+2)", 2, [3, 8]),
  inTwoVoices("3.5.2", "5/8 (2+3)", 2, [3, 8]),
  inTwoVoices("3.5.3", "5/8 (2+2+1)", 2, [3, 8]),
  inTwoVoices("3.5.4", "7/8 (2+2+3)", 1, [3, 8]),
  inTwoVoices("3.5.5", "7/8 (3+2+2)", 1, [3, 8]),
  inTwoVoices("3.5.6", "7/8 (2+3+2)", 1, [3, 8]),
  inTwoVoices("3.5.7", "7/8 (2+2+2+1)", 1, [3, 8]),
  inTwoVoices("3.5.8", "8/8 (3+3+2)", 1, [3, 8]),
  inTwoVoices("3.5.9", "8/8 (3+2+3)", 1, [3, 8]),
  inTwoVoices("3.5.10", "8/8 (2+3+3)", 1, [3, 8]),
  inTwoVoices("3.5.11", "9/8 (2+2+2+3)", 1, [3, 9]),
  inTwoVoices("3.5.12", "11/8 (3+3+3+2)", 1, [4, 10]),
  inTwoVoices("3.5.13", "11/8 (2+2+2+2+3)", 1, [4, 10]),
];

/** Asymmetric time signatures. */
export const KivLevel3DrillConfigs = new CatalogueLevel(3, groups, fixedQuestions);
