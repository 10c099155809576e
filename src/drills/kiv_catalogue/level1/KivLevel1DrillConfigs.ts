/*
 * Describes the drills of level 1 as data and passes them to a single CatalogueLevel together with
 * the fixed questions. A group holds what its drills share, and the entry beside a drill name
 * holds what is particular to that drill. Rhythms are written as short lists: 4 is a quarter, a
 * dot lengthens it, r makes it a rest, ~ is a tie, ! marks a mandatory sequence and × is followed
 * by the weight. Semicolons part the sequences. Lists that span two lines contain the line break
 * and its indentation, so whatever reads them has to accept white space after a semicolon.
 */
import { MixedMetersType } from "../../../music/rhythm/MixedMetersType";
import { CatalogueLevel, type DrillGroup } from "../CatalogueLevel";
import { fixedQuestions } from "./fixedQuestions";

/**
 * Needed for chapter 10, whose groups change meter between bars. The choice is tied to the drill
 * texts: their test wants the words "equal beats" in a text exactly when its drill uses
 * EqualBeats, here 1.10.3 and 1.10.5. Switching a group from one to the other therefore needs a
 * new text as well. 1.10.2 and 1.10.3 show the two side by side, with the same four meters but
 * tempo 112 against 66.
 */
const { EqualNoteDurations, EqualBeats } = MixedMetersType;

/**
 * Familiar material for the second and third groups of chapter 6, where only the sequences written
 * in front of it are mandatory. The first group of that chapter spells out the same sequences with
 * the same weights, but with ! on the four that contain sixteenths. Each sequence of several notes
 * adds up to one quarter: 8 16 16 is an eighth plus two sixteenths. The weights sum to 23, so 4 ×4
 * stands for 4 parts in 23 before a group adds its own sequences. Editing it changes 1.6.4 to
 * 1.6.9 together.
 */
const downToSixteenths = "2 ×3; 4 ×4; 8 8 ×4; 16 16 16 16 ×3; 8 16 16 ×3; 16 16 8 ×3; 16 8 16 ×3";

/**
 * The notes range has to suit the list and the number of bars. In 1.1.1 one bar of 4/4 holds two
 * halves at the least and four quarters at the most, hence [2, 4]. With several meters, each list
 * leaves out values longer than its bar: in 1.10.1 the whole note is in 4/4 only, and 2/4 has no
 * dotted half either. A drill may bring meters unlike its group's: 1.11.7 carries the rhythms of
 * 1.11.6 into 4/2 at double length, so 4. 8 becomes 2. 4, and 1.11.8 halves them for 4/8, giving
 * 8. 16.
 */
const groups: readonly DrillGroup[] = [
  // Chapter 1: quarters, halves and wholes
  {
    tempo: 66,
    bars: 1,
    notes: [2, 4],
    meters: { "4/4": "4 ×3; 2 ×2" },
    drills: { "1.1.1": {}, "1.1.2": {}, "1.1.3": {} },
  },
  {
    tempo: 66,
    bars: 2,
    notes: [3, 5],
    meters: { "3/4": "4 ×1; 2 ×1; 2. ×1" },
    drills: { "1.1.4": {}, "1.1.5": {}, "1.1.6": { seconds: 32 } },
  },
  {
    tempo: 76,
    bars: 2,
    notes: [3, 6],
    meters: { "4/4": "!2. ×2; !1 ×2; 4 ×3; 2 ×2" },
    drills: { "1.1.7": {}, "1.1.8": { numberOfQuestions: 8 }, "1.1.9": { seconds: 40 } },
  },

  // Chapter 2: rests and ties
  {
    tempo: 76,
    bars: [1, 2],
    notes: [3, 6],
    meters: { "4/4": "!4r ×1; !2r ×1; !1r ×2; 4 ×2; 2 ×2; 2. ×1" },
    drills: { "1.2.1": {}, "1.2.2": {} },
  },
  {
    tempo: 76,
    bars: [1, 2],
    notes: [3, 7],
    meters: { "4/4": "!~ ×1; 4 ×4; 2 ×2; 1 ×1" },
    drills: { "1.2.3": {}, "1.2.4": {} },
  },
  {
    tempo: 76,
    bars: 2,
    notes: [4, 7],
    meters: { "4/4": "!~ ×1; 4 ×5; 2 ×3; 1 ×1; 2r ×1; 4r ×1" },
    drills: { "1.2.5": { seconds: 40, alsoOnWheel: "4." } },
  },
  {
    tempo: 80,
    bars: 2,
    notes: [3, 6],
    meters: { "3/4": "!~ ×1; 4 ×3; 2 ×2; 2. ×2" },
    drills: {
      "1.2.6": {},
      "1.2.7": { meters: { "3/4": "4 ×3; 2 ×2; 2. ×2; ~ ×4" } },
      "1.2.8": { meters: { "3/4": "!~ ×1; !4r ×1; !2r ×1; 4 ×3; 2 ×2; 2. ×2" }, seconds: 32, alsoOnWheel: "1" },
    },
  },

  // Chapter 3: eighths and dotted quarters
  {
    tempo: 60,
    bars: 1,
    notes: [3, 7],
    meters: { "4/4": "!8 8 ×3; 4 ×3; 2 ×2; 2. ×1" },
    drills: {
      "1.3.1": {},
      "1.3.2": { meters: { "4/4": "!8 8 ×1; 4 ×3; 2 ×2; 2. ×1" } },
      "1.3.3": { alsoOnWheel: "1 2r 4r ~" },
    },
  },
  {
    tempo: 60,
    bars: 1,
    notes: [3, 7],
    meters: { "4/4": "!4 ~ 8 8 ×3; !2 ~ 8 8 ×3; !2. ~ 8 8 ×3; 8 8 ×3; 4 ×3; 2 ×2; 2. ×1" },
    drills: {
      "1.3.4": {},
      "1.3.5": {},
      "1.3.6": { meters: { "4/4": "!4 ~ 8 8 ×3; !2 ~ 8 8 ×3; 8 8 ×3; 4 ×3; 2 ×2; 2. ×1" }, alsoOnWheel: "1 2r 4r ~" },
    },
  },
  {
    tempo: 60,
    bars: 1,
    notes: [3, 7],
    meters: { "4/4": "!4. 8 ×2; !8 4. ×2; !4.r 8 ×2; 4 ×3; 2 ×2; 2. ×1; 8 8 ×3; 4 ~ 8 8 ×3; 2 ~ 8 8 ×3; 2. ~ 8 8 ×3" },
    drills: { "1.3.7": {}, "1.3.8": {}, "1.3.9": { seconds: 32, alsoOnWheel: "1 2r" } },
  },

  // Chapter 4: the half note as the beat
  {
    tempo: 52,
    bars: 2,
    notes: [3, 7],
    meters: { "2/2": "4 ×4; 2 ×3; 2r ×1; 2. ×2; 1 ×1" },
    drills: { "1.4.1": {}, "1.4.2": {}, "1.4.3": { seconds: 28, alsoOnWheel: "8 4r ~" } },
  },
  {
    tempo: 56,
    bars: [1, 2],
    notes: [3, 7],
    meters: { "3/2": "4 ×4; 2 ×3; 2. 4 ×1; 2r ×1; 1 ×1; 1. ×3" },
    drills: { "1.4.4": {}, "1.4.5": { aimedBars: 2, seconds: 40, alsoOnWheel: "8 4r ~" } },
  },
  {
    tempo: 60,
    bars: 1,
    notes: [3, 7],
    meters: { "4/2": "4 ×3; 4r ×1; 2 ×2; 2r ×1; 1 ×1; 2. 4 ×1; 2 ~ ×2" },
    drills: { "1.4.6": {}, "1.4.7": { alsoOnWheel: "8" } },
  },

  // Chapter 5: syncopation and eighth rests
  {
    tempo: 60,
    bars: 1,
    notes: [3, 7],
    meters: {
      "4/4": `!8 8 ~ 8 8 ×4; !8 8 ~ 4 ×2; !8 8 ~ 2 ×2; !8 8 ~ 8 8 ~ 8 8 ×2; !8 8 ~ 8 8 ~ 8 8 ~ 8 8 ×2;
        4 ×3; 2 ×2; 8 8 ×3; 4. 8 ×1; 8 4. ×1; 4 ~ 8 8 ×1; 2 ~ 8 8 ×1`,
    },
    drills: { "1.5.1": {}, "1.5.2": {} },
  },
  {
    tempo: 60,
    bars: 1,
    notes: [3, 7],
    meters: { "4/4": "!8 4 8 ×4; !8 4 4 4 8 ×2; 4 ×3; 2 ×2; 8 8 ×3; 4. 8 ×1; 8 4. ×1" },
    drills: { "1.5.3": {}, "1.5.4": {} },
  },
  {
    tempo: 60,
    bars: 1,
    notes: [3, 7],
    meters: {
      "4/4": `!8 4 8 ×2; !8 4 4 4 8 ×1; !8 8 ~ 8 8 ×2; !8 8 ~ 4 ×1; !8 8 ~ 2 ×1; !8 8 ~ 8 8 ~ 8 8 ×1;
        4 ×3; 2 ×2; 8 8 ×3; 4. 8 ×1; 8 4. ×1`,
    },
    drills: { "1.5.5": { seconds: 32, alsoOnWheel: "1 2r 4r" } },
  },
  {
    tempo: 60,
    bars: 1,
    notes: [3, 7],
    meters: { "4/4": "!8r 8 ×3; !8r 4 8 ×2; !8r 4. ×2; 2 ×2; 4 ×3; 8 8 ×4" },
    drills: { "1.5.6": {}, "1.5.7": {}, "1.5.8": { seconds: 32, alsoOnWheel: "1 2r 4r ~" } },
  },

  // Chapter 6: sixteenths
  {
    tempo: 60,
    bars: 1,
    notes: [5, 9],
    meters: { "4/4": "!16 16 16 16 ×3; !8 16 16 ×3; !16 16 8 ×3; !16 8 16 ×3; 2 ×3; 4 ×4; 8 8 ×4" },
    drills: { "1.6.1": {}, "1.6.2": {}, "1.6.3": { seconds: 36, alsoOnWheel: "1 2r 4r 8r 2. ~" } },
  },
  {
    tempo: 60,
    bars: 1,
    notes: [5, 9],
    meters: { "4/4": `!8r 16 16 ×3; !16 16 8r ×3; !4. 16 16 ×3; !16 16 4. ×3; ${downToSixteenths}` },
    drills: { "1.6.4": {}, "1.6.5": {}, "1.6.6": { seconds: 36, alsoOnWheel: "1 2r 8r 4r ~" } },
  },
  {
    tempo: 60,
    bars: 1,
    notes: [5, 9],
    meters: { "4/4": `!~ 16 16 16 16 ×2; !~ 8 16 16 ×2; !~ 16 16 8 ×2; !~ 16 8 16 ×2; ${downToSixteenths}` },
    drills: { "1.6.7": {}, "1.6.8": {}, "1.6.9": { seconds: 36, alsoOnWheel: "1 2r 8r 4r 2." } },
  },

  // Chapter 7: eighth triplets
  {
    tempo: 60,
    bars: 1,
    notes: [5, 10],
    meters: { "4/4": "!3:2/8 8 8 8 ×3; 2 ×1; 4. ×1; 4 ×3; 4r ×1; 8 ×4; 16 ×4" },
    drills: { "1.7.1": {}, "1.7.2": {}, "1.7.3": { notes: [5, 9], seconds: 36, alsoOnWheel: "1 2r 8r ~" } },
  },
  {
    tempo: 60,
    bars: 1,
    notes: [5, 9],
    meters: { "4/4": "!~ 3:2/8 8 8 8 ×2; 3:2/8 8 8 8 ×1; 2 ×1; 4. ×1; 4 ×3; 4r ×1; 8 ×4; 16 ×4" },
    drills: { "1.7.4": {}, "1.7.5": {}, "1.7.6": { seconds: 36, alsoOnWheel: "1 2r 8r" } },
  },

  // Chapter 8: dotted eighths and sixteenth rests
  {
    tempo: 60,
    bars: 1,
    notes: [5, 9],
    meters: { "4/4": "!8. 16 ×2; !16 8. ×2; !8.r 16 ×1; 2 ×2; 4. ×2; 4 ×3; 8 ×3; 16 ×3; 3:2/8 8 8 8 ×1" },
    drills: { "1.8.1": {}, "1.8.2": {}, "1.8.3": { seconds: 36, alsoOnWheel: "1 2r 4r ~" } },
  },
  {
    tempo: 60,
    bars: 1,
    notes: [5, 9],
    meters: {
      "4/4": `!8. 16 ~ ×1; !~ 8. 16 ×1; !16 8. ~ ×1; !~ 16 8. ×1; !8.r 16 ~ ×1;
        2 ×2; 4. ×2; 4 ×4; 8 ×6; 16 ×6; 3:2/8 8 8 8 ×1`,
    },
    drills: { "1.8.4": {}, "1.8.5": {}, "1.8.6": { seconds: 48, alsoOnWheel: "1 2r 4r" } },
  },
  {
    tempo: 60,
    bars: 1,
    notes: [5, 9],
    meters: {
      "4/4": `!16r 16 16 16 ×1; !16 16 16r 16 ×1; !16r 8. ×1; !16r 8 16 ×1; !16r 16 16r 16 ×1;
        2 ×2; 4 ×4; 8. ×4; 8 ×6; 16 ×6; 3:2/8 8 8 8 ×1`,
    },
    drills: { "1.8.7": {}, "1.8.8": {}, "1.8.9": { seconds: 48, alsoOnWheel: "1 8r 4r ~" } },
  },

  // Chapter 9: the eighth as the beat
  {
    tempo: 80,
    bars: 2,
    notes: [3, 8],
    meters: { "2/8": "4 ×1; 8. ×1; 8 ×2; 16 ×3; 16 8 16 ×1" },
    drills: { "1.9.1": {}, "1.9.2": {}, "1.9.3": { seconds: 20, alsoOnWheel: "1 2 4r 8r 16r ~" } },
  },
  {
    tempo: 80,
    bars: 1,
    notes: [3, 8],
    meters: { "3/8": "4 ×2; 8. ×1; 8 ×4; 16 ×6; 8.r ×1; 8r ×2; 16r ×2; 16 8 16 ×2" },
    drills: { "1.9.4": {}, "1.9.5": {}, "1.9.6": { seconds: 20, alsoOnWheel: "1 2 4r ~" } },
  },
  {
    tempo: 80,
    bars: 1,
    notes: [3, 8],
    meters: { "4/8": "4 ×2; 8 ×4; 16 ×6; ~ ×2; 16 8 16 ×2" },
    drills: {
      "1.9.7": { meters: { "4/8": "4 ×2; 8 ×4; 16 ×6; ~ ×4; 16 8 16 ×2" } },
      "1.9.8": {},
      "1.9.9": { seconds: 20, alsoOnWheel: "1 2 4r 8r 16r 8." },
    },
  },

  // Chapter 10: mixed meters
  {
    tempo: 72,
    bars: [1, 2],
    notes: [5, 8],
    mixedMeters: EqualNoteDurations,
    meters: {
      "4/4": "1 ×1; 2. ×1; 2 ×2; 4. 8 ×1; 4 ×3; 4r ×1; 8 8 ×3",
      "3/4": "2. ×1; 2 ×2; 4. 8 ×1; 4 ×3; 4r ×1; 8 8 ×3",
      "2/4": "2 ×2; 4. 8 ×1; 4 ×3; 4r ×1; 8 8 ×3",
    },
    drills: { "1.10.1": {} },
  },
  {
    tempo: 112,
    bars: [1, 2],
    notes: [5, 8],
    mixedMeters: EqualNoteDurations,
    meters: {
      "4/4": "1 ×1; 2. ×1; 2 ×2; 4 ×3; 4r ×1",
      "3/4": "2. ×1; 2 ×2; 4 ×3; 4r ×1",
      "3/2": "1 ×1; 2 ×2; 4 ×3; 4r ×1",
      "2/2": "1 ×1; 2 ×2; 4 ×3; 4r ×1",
    },
    drills: { "1.10.2": { numberOfQuestions: 16 } },
  },
  {
    tempo: 66,
    bars: [1, 2],
    notes: [5, 8],
    mixedMeters: EqualBeats,
    meters: {
      "4/4": "1 ×1; 2. ×1; 2 ×2; 4 ×3; 4r ×1; 8 8 ×3",
      "3/4": "2. ×1; 2 ×2; 4 ×3; 4r ×1; 8 8 ×3",
      "3/2": "1 ×1; 2 ×2; 4 ×3; 4r ×1",
      "2/2": "1 ×1; 2 ×2; 4 ×3; 4r ×1",
    },
    drills: { "1.10.3": { numberOfQuestions: 16 } },
  },
  {
    tempo: 60,
    bars: [1, 2],
    notes: [5, 8],
    mixedMeters: EqualNoteDurations,
    meters: {
      "3/4": "2. ×1; 2 ×2; 4 ×4; 4r ×1; 8 ×6; 16 ×6",
      "2/4": "2 ×2; 4 ×4; 4r ×1; 8 ×6; 16 ×6",
      "4/8": "2 ×1; 4. ×1; 4 ×4; 8 ×6; 8r ×1; 16 ×6",
      "3/8": "4. ×1; 4 ×4; 8 ×6; 8r ×1; 16 ×6",
    },
    drills: { "1.10.4": { numberOfQuestions: 16 } },
  },
  {
    tempo: 80,
    bars: [1, 2],
    notes: [5, 8],
    mixedMeters: EqualBeats,
    meters: {
      "3/4": "2. ×1; 2 ×2; 4 ×4; 4r ×1; 8 ×6",
      "2/4": "2 ×2; 4 ×4; 4r ×1; 8 ×6",
      "4/8": "2 ×1; 4. ×1; 4 ×4; 8 ×6; 8r ×1; 16 ×6",
      "3/8": "4. ×1; 4 ×4; 8 ×6; 8r ×1; 16 ×6",
    },
    drills: { "1.10.5": { numberOfQuestions: 16 } },
  },

  // Chapter 11: two voices
  {
    tempo: 80,
    bars: 1,
    notes: [2, 4],
    meters: { "4/4": "1 ×1; 2. ×1; 2 ×2; 4 ×3" },
    drills: { "1.11.1": {} },
  },
  {
    tempo: 80,
    bars: 2,
    notes: [3, 6],
    meters: { "3/4": "2. ×1; 2 ×2; 4 ×3" },
    drills: { "1.11.2": { numberOfQuestions: 8 } },
  },
  {
    tempo: 80,
    bars: 2,
    notes: [4, 8],
    meters: { "4/4": "1 ×2; 2. ×2; 2 ×4; 2r ×1; 4 ×6; 4r ×1" },
    drills: { "1.11.3": { numberOfQuestions: 8 } },
  },
  {
    tempo: 80,
    bars: 2,
    notes: [4, 8],
    meters: { "4/4": "1 ×2; 2. ×2; 2 ×4; 4 ×6; ~ ×3" },
    drills: { "1.11.4": { numberOfQuestions: 8 } },
  },
  {
    tempo: 72,
    bars: 1,
    notes: [3, 8],
    meters: { "4/4": "1 ×1; 2. ×1; 2 ×2; 4 ×3; 8 ×4; 8r ×1" },
    drills: {
      "1.11.5": {},
      "1.11.6": { meters: { "4/4": "1 ×1; 2. ×1; 2 ×2; 4 ×3; 8 ×3; 4. 8 ×3; 4.r 8 ×1" } },
      "1.11.7": { meters: { "4/2": "1. ×1; 1 ×2; 2 ×3; 4 ×3; 2. 4 ×3" } },
      "1.11.8": { meters: { "4/8": "2 ×1; 4. ×1; 4 ×2; 8 ×3; 16 ×3; 8. 16 ×3" } },
    },
  },
  {
    tempo: 80,
    bars: 1,
    notes: [1, 4],
    meters: { "4/4": "1 ×1; 2. ×1; 2 ×2; 4 ×3" },
    drills: { "1.11.9": { alsoOnWheel: "~ 2r 4r" } },
  },
  {
    tempo: 80,
    bars: 1,
    notes: [1, 4],
    meters: { "4/4": "1 ×1; 2. ×1; 2 ×2; 4 ×3; !8 8 ×2; !4. 8 ×2; !8 4. ×1" },
    drills: { "1.11.10": { alsoOnWheel: "~ 2r 4r 8r" } },
  },
  {
    tempo: 60,
    bars: 1,
    notes: [1, 4],
    meters: { "2/2": "1 ×1; 2. ×1; 2 ×2; 4 ×3; 8 8 ×2; 4. 8 ×2; 8 4. ×1" },
    drills: { "1.11.11": { alsoOnWheel: "~ 2r 4r 8r" } },
  },
  {
    tempo: 80,
    bars: 1,
    notes: [1, 4],
    meters: { "4/8": "2 ×1; 4. ×1; 4 ×2; 8 ×3; !16 16 ×2; !8. 16 ×2; !16 8. ×1" },
    drills: { "1.11.12": { alsoOnWheel: "~ 4r 8r" } },
  },
];

/** Simple time signatures. */
export const KivLevel1DrillConfigs = new CatalogueLevel(1, groups, fixedQuestions);
