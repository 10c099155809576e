/*
 * Describes the drills of level 4, with swing, tuplets, thirty-seconds and double dots, and passes
 * the groups to one CatalogueLevel. Two kinds of constants are joined into the lists: bare
 * tuplets, which need a weight after them and may take a ! in front, and whole lists that already
 * have their weights. The two can't be swapped, since a ! in front of a whole list would mark its
 * first sequence only.
 */
import { CatalogueLevel, type DrillGroup } from "../CatalogueLevel";
import { fixedQuestions } from "./fixedQuestions";

/**
 * The part up to the first space is the ratio with its unit, and the notes follow: five sixteenths
 * in the time of four, so one quarter in all. The first 16 belongs to the ratio, which is why 16
 * occurs six times.
 */
const quintuplet = "5:4/16 16 16 16 16 16";
const sextuplet = "6:4/16 16 16 16 16 16 16";
/**
 * Seven sixteenths in the time of four, again one quarter, so the three tuplets can replace each
 * other without changing the length of a bar.
 */
const septuplet = "7:4/16 16 16 16 16 16 16 16";

/**
 * The weights sum to 20. With the seven mandatory triplets of 4.2.1, at 1 each, the whole list
 * comes to 27.
 */
const aroundTriplets = "2 ×1; 4 ×4; 4r ×1; 8 ×6; 16 ×6; 3:2/8 8 8 8 ×1; 8. 16 ×1";
/**
 * Has no triplet, so each group of chapter 5 that uses it adds its own: weight 1 beside the
 * quintuplet and 2 beside the septuplet. 4.5.7 adds a sextuplet and a quintuplet instead.
 */
const aroundOddTuplets = "2 ×1; 4 ×2; 8 ×4; 8. ×2; 16 ×4";

/**
 * Sequences are written to fill simple lengths. A double dot adds three quarters of a value, so
 * 4.. is seven sixteenths and 4.. 16 makes a half, just as 2.. 8 fills a bar of 4/4. Likewise
 * 3:2/4 4 4 4 takes a half and 4:6/16 16 16 16 16 a dotted quarter, one beat of 12/8. In 4.6.1
 * each sequence lasts one quarter and has weight 1. The swing flag is set in chapter 1 alone, and
 * the texts of those drills have to mention swing.
 */
const groups: readonly DrillGroup[] = [
  // Chapter 1: swing
  {
    tempo: 66,
    bars: 1,
    notes: [3, 8],
    swing: true,
    meters: { "4/4": "!8 8 ×2; 4 ×2; 2 ×1; 3:2/8 8 8 8 ×1; 4. 8 ×1" },
    drills: { "4.1.1": {}, "4.1.2": {}, "4.1.3": { alsoOnWheel: "4r 8r ~" } },
  },
  {
    tempo: 66,
    bars: 1,
    notes: [5, 9],
    swing: true,
    meters: { "4/4": "!8r 8 ×1; !4.r 8 ×1; !~ ×2; 4 ×2; 8 8 ×3; 3:2/8 8 8 8 ×2; 4. 8 ×1" },
    drills: { "4.1.4": {}, "4.1.5": {}, "4.1.6": { seconds: 32, alsoOnWheel: "2" } },
  },

  // Chapter 2: more triplets, and sextuplets
  {
    tempo: 60,
    bars: 1,
    notes: [5, 10],
    meters: {
      "4/4": `!3:2/8 4 8 ×1; !3:2/8 8 4 ×1; !3:2/8 4r 8 ×1; !3:2/8 8r 4 ×1;
        !3:2/8 8r 8 8 ×1; !3:2/8 8 8r 8 ×1; !3:2/8 8 8 8r ×1; ${aroundTriplets}`,
    },
    drills: { "4.2.1": {}, "4.2.2": {}, "4.2.3": { notes: [5, 9], seconds: 40, alsoOnWheel: "~" } },
  },
  {
    tempo: 60,
    bars: 1,
    notes: [5, 9],
    meters: { "4/4": `!3:2/4 4 4 4 ×2; !3:2/4 2 4 ×1; !3:2/4 4 2 ×1; ${aroundTriplets}` },
    drills: { "4.2.4": {}, "4.2.5": {}, "4.2.6": { seconds: 32, alsoOnWheel: "8r ~" } },
  },
  {
    tempo: 54,
    bars: 1,
    notes: [5, 10],
    meters: {
      "4/4": `!3:2/16 16 16 16 ×5; !${sextuplet} ×2;
        2 ×1; 4 ×4; 4r ×1; 8 ×6; 8r ×2; 16 16 ×6; 3:2/8 8 8 8 ×1; 8. 16 ×1`,
    },
    drills: { "4.2.7": {}, "4.2.8": {}, "4.2.9": { notes: [5, 9], seconds: 32, alsoOnWheel: "~" } },
  },

  // Chapter 3: thirty-seconds
  {
    tempo: 60,
    bars: 1,
    notes: [5, 10],
    meters: { "4/8": "!32 ×8; 4 ×1; 8 ×4; 8. ×2; 16 ×4; 16. ×2" },
    drills: { "4.3.1": {}, "4.3.2": {}, "4.3.3": { notes: [5, 9], seconds: 32, alsoOnWheel: "4r 8r 16r ~" } },
  },
  {
    tempo: 42,
    bars: 1,
    notes: [5, 9],
    meters: { "2/4": "!32 32 ×4; !32 16. ×1; !16. 32 ×1; 4 ×2; 8 ×4; 8. ×1; 16 ×4" },
    drills: { "4.3.4": {}, "4.3.5": {}, "4.3.6": { seconds: 40, alsoOnWheel: "4r 8r 16r ~" } },
  },

  // Chapter 4: double dots
  {
    tempo: 60,
    bars: 1,
    notes: [2, 9],
    meters: { "4/4": "!4.. 16 ×3; !2.. 8 ×1; 2 ×1; 4 ×2; 8 ×4; 8. ×2; 16 ×4; ~ ×2" },
    drills: { "4.4.1": {}, "4.4.2": {}, "4.4.3": { alsoOnWheel: "4r 8r" } },
  },
  {
    tempo: 42,
    bars: 1,
    notes: [4, 9],
    meters: { "2/4": "!8.. 32 ×2; 4 ×1; 8 ×2; 16 ×4; 32 32 ×4" },
    drills: { "4.4.4": {}, "4.4.5": {}, "4.4.6": { seconds: 32, alsoOnWheel: "4r 8r 16r 8. ~" } },
  },

  // Chapter 5: quadruplets, quintuplets and septuplets
  {
    tempo: 52,
    bars: 1,
    notes: [8, 13],
    meters: { "12/8": "!4:6/16 16 16 16 16 ×1; 2:3/8 8 8 ×1; 4. ×4; 4 ×4; 8 ×8; 16 16 ×2" },
    drills: { "4.5.1": {}, "4.5.2": { numberOfQuestions: 8 }, "4.5.3": { notes: [8, 12], seconds: 40 } },
  },
  {
    tempo: 54,
    bars: 1,
    notes: [6, 14],
    meters: { "4/4": `!${quintuplet} ×2; ${aroundOddTuplets}; 3:2/8 8 8 8 ×1` },
    drills: { "4.5.4": {}, "4.5.5": { numberOfQuestions: 8 }, "4.5.6": { notes: [6, 13], seconds: 32 } },
  },
  {
    tempo: 48,
    bars: 1,
    notes: [6, 14],
    meters: { "4/4": `!${septuplet} ×2; ${aroundOddTuplets}; 3:2/8 8 8 8 ×2` },
    drills: {
      "4.5.7": { meters: { "4/4": `!${septuplet} ×2; ${aroundOddTuplets}; ${sextuplet} ×1; ${quintuplet} ×1` } },
      "4.5.8": { numberOfQuestions: 8 },
      "4.5.9": { notes: [6, 13], seconds: 32 },
    },
  },

  // Chapter 6: recapitulation
  {
    tempo: 42,
    bars: [1, 2],
    notes: [7, 13],
    meters: {
      "2/4": `4r ×1; 4 ×1; 8 8 ×1; 3:2/8 8 8 8 ×1; 16 16 16 16 ×1; ${quintuplet} ×1; ${sextuplet} ×1; ${septuplet} ×1`,
    },
    drills: { "4.6.1": {} },
  },
  {
    tempo: 54,
    bars: [1, 2],
    notes: [8, 13],
    meters: {
      "4/4": `1 ×2; 1r ×1; 2 ×4; 2r ×1; 2. ×2; 2.r ×1; 4 ×8; 4r ×2; 4. ×4; 4.r ×1;
        8 ×12; 8r ×2; 8. ×6; 8.r ×1; 16 ×12; 16r ×2;
        3:2/8 8 8 8 ×3; 3:2/8 4 8 ×1; 3:2/8 8 4 ×1; 3:2/8 4r 8 ×1; 3:2/8 8r 4 ×1;
        3:2/8 8r 8 8 ×1; 3:2/8 8 8r 8 ×1; 3:2/8 8 8 8r ×1;
        3:2/4 4 4 4 ×1; 3:2/4 2 4 ×1; 3:2/4 4 2 ×1; 3:2/16 16 16 16 ×1; ${sextuplet} ×2;
        4.. 16 ×2; 2.. 8 ×2; ${quintuplet} ×4; ~ ×16`,
    },
    drills: { "4.6.2": {}, "4.6.3": { bars: [1, 3], aimedBars: 2, notes: [8, 12], seconds: 60 } },
  },
  {
    tempo: 42,
    bars: [1, 2],
    notes: [7, 13],
    meters: {
      "6/8": `2. ×2; 2.r ×1; 4 ×4; 4r ×1; 4. ×4; 4.r ×1; 8 ×8; 8. ×4; 16 ×6;
        8r 8 ×1; 8r 16 16 ×1; 8.r 16 ×1; 16r 16 ×1; 2:3/8 8 8 ×1; 2:3/8 8r 8 ×1; 4:6/16 16 16 16 16 ×1; ~ ×6`,
    },
    drills: { "4.6.4": {}, "4.6.5": { aimedBars: 2, notes: [7, 12], seconds: 60 } },
  },
];

/** Advanced rhythms. */
export const KivLevel4DrillConfigs = new CatalogueLevel(4, groups, fixedQuestions);
