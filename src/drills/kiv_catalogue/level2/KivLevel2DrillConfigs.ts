/*
 * Describes the drills of level 2, mostly by joining shared rhythm lists into the meters of each
 * group, and passes the groups to one CatalogueLevel. The shared lists are complete, weights
 * included, so they are joined with a semicolon and a space. The helper mandatory turns such a
 * list into one where each sequence must occur, which lets the same figures be new in one group
 * and familiar in the next. All of it is evaluated while the module loads, so the lists and the
 * helper have to stand above groups.
 */
import { MixedMetersType } from "../../../music/rhythm/MixedMetersType";
import { CatalogueLevel, type DrillGroup } from "../CatalogueLevel";
import { fixedQuestions } from "./fixedQuestions";

/**
 * The last two groups of chapter 7 use the same meters with one mode each. With equal note
 * durations a bar of 3/4 and one of 6/8 both last six eighths; with equal beats they last three
 * beats and two.
 */
const { EqualNoteDurations, EqualBeats } = MixedMetersType;

/**
 * Whole beats for meters counted in dotted quarters: 4. is one beat and 2. is two, so 9/8 has room
 * for one 2. and one 4. in a bar.
 */
const dottedBeats = "2. ×2; 4. ×3; 4.r ×1";
/**
 * Adds the ways to divide a beat into eighths and quarters. Each added sequence is three eighths
 * long, as in 4 8 = 2 + 1, and so fills exactly one beat.
 */
const beatsOfEighths = `${dottedBeats}; 8 8 8 ×3; 4 8 ×3; 8 4 ×2`;
/**
 * The beat is a dotted half here, and 1. is two beats, which exactly fills a bar of 6/4. The 2 and
 * the 4 are separate sequences, not a joined pair.
 */
const beatsOfQuarters = "1. ×1; 2. ×3; 2.r ×1; 2 ×1; 4 ×4";
/**
 * No rests are included, so the 9/16 group adds 8.r and 8r itself. The longest value, 4., is six
 * sixteenths and fills a whole bar of 6/16.
 */
const beatsOfSixteenths = "4. ×1; 8. ×2; 8 ×3; 16 ×6";

/**
 * Each figure fills one dotted quarter, or six sixteenths: 8 16 16 8 is 2 + 1 + 1 + 2. Lists that
 * go through mandatory have to keep exactly "; " between sequences, because that is the text it
 * replaces; a line break there would leave the next figure unmarked.
 */
const sixteenthFigures =
  "8 8 16 16 ×1; 8 16 16 8 ×1; 16 16 8 8 ×1; 8 16 16 16 16 ×1; 16 16 16 16 8 ×1; 16 16 16 16 16 16 ×1";
/**
 * Also six sixteenths each, but with longer notes that start off the eighths: in 16 8 8 16 they
 * begin after one and three sixteenths.
 */
const syncopatedFigures = "4 16 16 ×1; 16 16 4 ×1; 16 8 8 16 ×1; 8 16 8 16 ×1; 16 8 16 8 ×1";
/**
 * A list of its own because its place varies: 2.4.4 puts these two at the very end, while the list
 * shared by 2.4.5 and 2.4.6 has them right after syncopatedFigures.
 */
const busySyncopatedFigures = "16 16 16 8 16 ×1; 16 8 16 16 16 ×1";
/**
 * Six sixteenths each again. The last six are all the orders of 8., 8 and 16, that is 3 + 2 + 1 in
 * every arrangement.
 */
const dottedFigures =
  "8. 16 16 16 ×1; 16 16 8. 16 ×1; 8. 16 8 ×1; 8. 8 16 ×1; 8 8. 16 ×1; 8 16 8. ×1; 16 8 8. ×1; 16 8. 8 ×1";
/**
 * The familiar part of chapter 5. Its weights sum to 12, against 8 for the dotted figures, which
 * have 1 each.
 */
const undottedEighths = "4. ×1; 4 8 ×1; 8 4 ×1; 4 16 16 ×1; 16 16 4 ×1; 8 ×3; 16 ×4";

/**
 * The three mixed lists are one pattern at three sizes, with equal weights in the same order: 4.
 * ×2 here is 2. ×2 in mixedQuarters and 8. ×2 in mixedSixteenths. A change to one belongs in the
 * others too, or the meters of a group would no longer match beat for beat.
 */
const mixedEighths = "2. ×1; 4. ×2; 4.r ×1; 4 ×2; 8 ×4";
const mixedQuarters = "1. ×1; 2. ×2; 2.r ×1; 2 ×2; 4 ×4";
const mixedSixteenths = "4. ×1; 8. ×2; 8.r ×1; 8 ×2; 16 ×4";

/** The same list with each of its elements marked as mandatory. */
const mandatory = (list: string) => `!${list.replaceAll("; ", "; !")}`;

/**
 * Values that fill more than a bar stay out of a meter: 1. is twelve eighths, so 2.7.1 adds it for
 * 12/8 but not for 9/8 or 6/8. The tuplet 2:3/8 8 8 puts two eighths in the time of three, which
 * is one beat of 12/8. In chapter 8, 2.8.5 and 2.8.6 repeat the list of 2.8.4 at double and half
 * length for 9/4 and 9/16, with the weights unchanged.
 */
const groups: readonly DrillGroup[] = [
  // Chapter 1: the dotted quarter as the beat
  {
    tempo: 56,
    bars: 2,
    notes: [3, 10],
    meters: { "6/8": "2. ×2; 4. ×3; 8 8 8 ×3" },
    drills: { "2.1.1": {}, "2.1.2": {}, "2.1.3": { notes: [3, 9], seconds: 32 } },
  },
  {
    tempo: 56,
    bars: 1,
    notes: [2, 9],
    meters: { "9/8": "2. ×2; 4. ×3; 4.r ×3; 8 8 8 ×3" },
    drills: { "2.1.4": {}, "2.1.5": {}, "2.1.6": {} },
  },
  {
    tempo: 56,
    bars: 1,
    notes: [3, 9],
    meters: { "12/8": "2. ×2; 2.r ×1; 4. ×3; 4.r ×1; 8 8 8 ×3" },
    drills: { "2.1.7": {}, "2.1.8": { notes: [3, 10] }, "2.1.9": { seconds: 32 } },
  },

  // Chapter 2: quarters within the beat, ties and rests
  {
    tempo: 56,
    bars: 1,
    notes: [3, 9],
    meters: { "9/8": `!4 8 ×3; !8 4 ×2; ${dottedBeats}; 8 8 8 ×3` },
    drills: { "2.2.1": {}, "2.2.2": {}, "2.2.3": { alsoOnWheel: "2.r" } },
  },
  {
    tempo: 56,
    bars: 1,
    notes: [3, 9],
    meters: { "9/8": `!~ 8 8 8 ×2; ${beatsOfEighths}` },
    drills: { "2.2.4": {}, "2.2.5": {}, "2.2.6": { seconds: 28, alsoOnWheel: "2.r" } },
  },
  {
    tempo: 56,
    bars: 1,
    notes: [3, 9],
    meters: { "9/8": `!~ ×2; ${beatsOfEighths}` },
    drills: { "2.2.7": {}, "2.2.8": {} },
  },
  {
    tempo: 56,
    bars: 1,
    notes: [3, 9],
    meters: { "9/8": `!4r ×2; !8r ×2; ${dottedBeats}; 8 ×6; 4 ×3` },
    drills: { "2.2.9": {}, "2.2.10": {} },
  },
  {
    tempo: 56,
    bars: 1,
    notes: [3, 9],
    meters: { "9/8": `!~ ×2; !4r ×2; !8r ×2; ${dottedBeats}; 8 ×6; 4 ×3` },
    drills: { "2.2.11": { seconds: 32, alsoOnWheel: "2.r" } },
  },

  // Chapter 3: the dotted half as the beat
  {
    tempo: 56,
    bars: 2,
    notes: [3, 9],
    meters: { "6/4": beatsOfQuarters },
    drills: { "2.3.1": {}, "2.3.2": {}, "2.3.3": { seconds: 32, alsoOnWheel: "8 8r 4r ~" } },
  },
  {
    tempo: 56,
    bars: [1, 2],
    notes: [3, 9],
    meters: { "9/4": beatsOfQuarters },
    drills: { "2.3.4": {}, "2.3.5": { bars: 1, aimedBars: 2, alsoOnWheel: "8 8r 4r ~" } },
  },
  {
    tempo: 56,
    bars: 1,
    notes: [3, 9],
    meters: { "12/4": `${beatsOfQuarters}; 4r ×1; ~ ×2` },
    drills: { "2.3.6": {}, "2.3.7": { seconds: 32, alsoOnWheel: "8 8r" } },
  },

  // Chapter 4: sixteenths
  {
    tempo: 42,
    bars: 1,
    notes: [3, 9],
    meters: { "6/8": `${mandatory(sixteenthFigures)}; 4. ×3; 4 ×1; 8 ×3` },
    drills: { "2.4.1": {}, "2.4.2": {}, "2.4.3": { seconds: 32, alsoOnWheel: "2. 2.r 4.r 8r ~" } },
  },
  {
    tempo: 42,
    bars: 1,
    notes: [3, 9],
    meters: {
      "6/8": `${mandatory(syncopatedFigures)}; ${mandatory(busySyncopatedFigures)};
        4. ×3; 4 ×1; 8 ×3; ${sixteenthFigures}`,
    },
    drills: {
      "2.4.4": {
        meters: {
          "6/8": `${mandatory(syncopatedFigures)}; 4. ×3; 4 ×1; 8 ×3; ${sixteenthFigures};
            ${mandatory(busySyncopatedFigures)}`,
        },
      },
      "2.4.5": {},
      "2.4.6": { seconds: 36, alsoOnWheel: "2. 2.r 4.r 8r ~" },
    },
  },
  {
    tempo: 42,
    bars: 1,
    notes: [3, 9],
    meters: {
      "6/8": `!~ ×4; !16 16 4r ×1; !4r 16 16 ×1; !8r 16 16 8r ×1;
        4. ×6; 4 ×2; 8 ×6; ${sixteenthFigures}; ${syncopatedFigures}; ${busySyncopatedFigures}`,
    },
    drills: { "2.4.7": {}, "2.4.8": {}, "2.4.9": { seconds: 40, alsoOnWheel: "2. 2.r ~" } },
  },

  // Chapter 5: dotted eighths and duplets
  {
    tempo: 42,
    bars: 1,
    notes: [3, 9],
    meters: { "6/8": `${mandatory(dottedFigures)}; ${undottedEighths}` },
    drills: { "2.5.1": {}, "2.5.2": {}, "2.5.3": { seconds: 40, alsoOnWheel: "2 2r 4r 8r ~" } },
  },
  {
    tempo: 42,
    bars: 1,
    notes: [3, 9],
    meters: {
      "6/8": `!~ ×4; !8.r 16 16 16 ×1; !16 16 16 8.r ×1; !8r 8. 16 ×1; !8r 16 8. ×1; !8. 16 8r ×1;
        ${undottedEighths}; ${dottedFigures}`,
    },
    drills: { "2.5.4": {}, "2.5.5": {}, "2.5.6": { seconds: 40, alsoOnWheel: "2 2r 4r" } },
  },
  {
    tempo: 52,
    bars: 1,
    notes: [3, 9],
    meters: { "12/8": "!2:3/8 8 8 ×2; !2:3/8 8r 8 ×1; 4. ×4; 4 ×4; 8 ×8; 8. 16 8 ×4; 16 16 ×4" },
    drills: { "2.5.7": {}, "2.5.8": {}, "2.5.9": { seconds: 48, alsoOnWheel: "2 2r 4r ~" } },
  },

  // Chapter 6: the dotted eighth as the beat
  {
    tempo: 60,
    bars: 2,
    notes: [3, 9],
    meters: { "6/16": beatsOfSixteenths },
    drills: { "2.6.1": {}, "2.6.2": {}, "2.6.3": { seconds: 32, alsoOnWheel: "2 2r 4r 8r ~" } },
  },
  {
    tempo: 60,
    bars: 1,
    notes: [3, 8],
    meters: { "9/16": `${beatsOfSixteenths}; 8.r ×2; 8r ×2` },
    drills: { "2.6.4": {}, "2.6.5": {}, "2.6.6": { seconds: 28, alsoOnWheel: "2 2r 4r ~" } },
  },
  {
    tempo: 60,
    bars: 1,
    notes: [3, 9],
    meters: { "12/16": `${beatsOfSixteenths}; !~ ×1` },
    drills: { "2.6.7": {}, "2.6.8": {}, "2.6.9": { seconds: 36, alsoOnWheel: "2 2r 4r 8r" } },
  },

  // Chapter 7: mixed meters
  {
    tempo: 60,
    bars: [1, 2],
    notes: [5, 8],
    mixedMeters: EqualNoteDurations,
    meters: {
      "12/8": `1. ×1; ${mixedEighths}`,
      "9/8": mixedEighths,
      "6/8": mixedEighths,
    },
    drills: { "2.7.1": {} },
  },
  {
    tempo: 60,
    bars: [1, 2],
    notes: [5, 8],
    mixedMeters: EqualBeats,
    meters: {
      "9/8": mixedEighths,
      "6/8": mixedEighths,
      "9/4": mixedQuarters,
      "6/4": mixedQuarters,
    },
    drills: { "2.7.2": { numberOfQuestions: 16 } },
  },
  {
    tempo: 60,
    bars: [1, 2],
    notes: [5, 8],
    mixedMeters: EqualBeats,
    meters: {
      "9/8": mixedEighths,
      "6/8": mixedEighths,
      "9/16": mixedSixteenths,
      "6/16": mixedSixteenths,
    },
    drills: { "2.7.3": { numberOfQuestions: 16 } },
  },
  {
    tempo: 88,
    bars: [1, 2],
    notes: [5, 8],
    mixedMeters: EqualNoteDurations,
    meters: {
      "3/4": "2. ×1; 2 ×2; 4 ×4; 4r ×1; 8 ×6",
      "6/8": mixedEighths,
    },
    drills: { "2.7.4": { numberOfQuestions: 16 } },
  },
  {
    tempo: 72,
    bars: [1, 2],
    notes: [5, 8],
    mixedMeters: EqualBeats,
    meters: {
      "3/4": "2. ×1; 2 ×2; 4 ×4; 4r ×1; 8 ×6",
      "6/8": mixedEighths,
    },
    drills: { "2.7.5": { numberOfQuestions: 16 } },
  },

  // Chapter 8: two voices
  {
    tempo: 52,
    bars: 1,
    notes: [3, 7],
    meters: { "9/8": "2. ×2; 4. ×3; 8 8 8 ×1" },
    drills: {
      "2.8.1": {},
      "2.8.2": { meters: { "9/8": "2. ×4; 2.r ×1; 4. ×6; 4.r ×2; 8 8 8 ×2" } },
      "2.8.3": { meters: { "9/8": "2. ×2; 4. ×3; 8 8 8 ×1; ~ ×2" } },
      "2.8.4": { meters: { "9/8": "2. ×3; 4. ×4; 8 8 8 ×2; 4 8 ×2; 8 4 ×1" } },
      "2.8.5": { meters: { "9/4": "1. ×3; 2. ×4; 4 4 4 ×2; 2 4 ×2; 4 2 ×1" } },
      "2.8.6": { meters: { "9/16": "4. ×3; 8. ×4; 16 16 16 ×2; 8 16 ×2; 16 8 ×1" } },
      "2.8.7": {},
      "2.8.8": { meters: { "9/8": "2. ×2; 4. ×3; 8 8 8 ×1; !4 8 ×1; !8 4 ×1" } },
      "2.8.9": { meters: { "9/16": "4. ×2; 8. ×3; 16 16 16 ×1; !8 16 ×1; !16 8 ×1" } },
    },
  },
];

/** Compound time signatures. */
export const KivLevel2DrillConfigs = new CatalogueLevel(2, groups, fixedQuestions);
