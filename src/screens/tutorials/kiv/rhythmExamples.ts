/*
 * Lists the rhythms that tutorial pages show on a staff and play, and offers them by the key of
 * the page's text. A row such as "1_3_1_2" is found as "wizard_drill_1_3_1_2", so one key leads to
 * both the words and the example. A page without a row simply gets undefined from the map. The
 * rows are plain data: no rhythm is parsed here, so a slip in one shows when a staff is made from
 * it. Rows with a change of meter are written out in full, as the helpers make one passage each.
 */
import type { RhythmExample } from "./RhythmExample";

/**
 * Takes the kind of sound first, so that the helpers below share one way to write a row. In a
 * rhythm, 4 is a quarter and 8 an eighth, a dot adds half, r makes a rest, b a blank, ~ a tie, and
 * | parts the bars. "3:2/8" puts three eighths in the time of two, until they are filled. So "8 8
 * 4 3:2/8 8 8 8 4" is 1/4 + 1/4 + 1/4 + 1/4, one full bar of 4/4. Bars have to be full in their
 * meter.
 */
const sounding =
  (sound: RhythmExample["sound"]) =>
  (meter: string, tempo: number, rhythm: string): RhythmExample => ({ sound, passages: [[meter, tempo, rhythm]] });

/**
 * For a staff that is only looked at: the page takes no clicks and never plays. The tempo still
 * has to be given, as the bars are parsed like the others. Many of these rows are blanks, one for
 * each beat, so that the meter stands there without notes.
 */
const shown = sounding("silent");
/**
 * The notes are drawn but only the beats are heard, even by those who have muted the metronome.
 * The rows therefore write one note for each beat, such as "4 4." for 5/8 (2+3). The tempo counts
 * beats, not quarters: 2/2 at 56 has the same quarters as 4/4 at 112, while 66 in both keeps the
 * beat and doubles the speed of the quarters.
 */
const clicked = sounding("metronome");
/**
 * The notes themselves are heard, and the metronome keeps to its own track and volume. Tied notes
 * make one sound: "2 ~ 4 4" is struck twice, on the first and the fourth beat. A tie over a bar
 * line is written on both sides of it, as in "4 ~ | ~ 4".
 */
const played = sounding("rhythm");
/**
 * Plays written pairs of eighths long and short. At 66 a beat lasts about 909 ms, so the second
 * eighth comes after about 606 ms instead of 455. The triplet of a quarter and an eighth in the
 * same row has its second note at two thirds as well, so the two ways of writing sound alike.
 */
const swung = sounding("swing");

/** A sign to look at. Blanks fill it up to a whole note. */
const alone = (rhythm: string): RhythmExample => ({ ...shown("4/4", 60, rhythm), hidesMeter: true });

/** By level, chapter, drill and page. Each has the tempo of its drill, and shows what the text of its page says. */
const examples: Readonly<Record<string, RhythmExample>> = {
  // Quarters, halves and wholes
  "1_1_1_3": shown("4/4", 66, "4b 4b 4b 4b"),
  "1_1_1_4": clicked("4/4", 66, "4 4 4 4"),
  "1_1_1_5": played("4/4", 66, "4 2 4"),
  "1_1_4_1": shown("3/4", 66, "4b 4b 4b"),
  "1_1_4_2": clicked("3/4", 66, "4 4 4 | 4 4 4"),
  "1_1_4_4": played("3/4", 66, "2. | 4 4 4"),
  "1_1_7_2": played("4/4", 76, "1 | 2. 4"),

  // Rests and ties
  "1_2_1_2": played("4/4", 76, "4 4r 4 4"),
  "1_2_1_3": played("4/4", 76, "4 4 2r | 4 4 2"),
  "1_2_2_1": shown("4/4", 76, "1r | 2r 2"),
  "1_2_3_2": played("4/4", 76, "2 ~ 4 4 ~ | ~ 4 4 2"),
  "1_2_5_2": played("4/4", 76, "2 ~ 4 4 | 2. 4"),

  // Eighths and dotted quarters
  "1_3_1_1": alone("8 8b 2.b"),
  "1_3_1_2": played("4/4", 60, "4 8 8 4 8 8"),
  "1_3_1_3": played("4/4", 60, "8 8 8 8 2"),
  "1_3_7_2": played("4/4", 60, "4 ~ 8 8 4. 8"),
  "1_3_7_3": played("4/4", 60, "8 4. 4.r 8"),

  // The half note as the beat
  "1_4_1_1": shown("2/2", 52, "2b 2b"),
  "1_4_1_2": clicked("2/2", 52, "2 2 | 2 2"),
  "1_4_1_4": played("2/2", 52, "2 4 4 | 1"),
  "1_4_4_1": shown("3/2", 56, "2b 2b 2b"),
  "1_4_4_2": clicked("3/2", 56, "2 2 2"),
  "1_4_4_3": played("3/2", 56, "2 4 4 2 | 1."),
  "1_4_6_1": shown("4/2", 60, "2b 2b 2b 2b"),
  "1_4_6_2": played("4/2", 60, "1 4 4 2"),

  // Syncopation and eighth rests
  "1_5_1_1": played("4/4", 60, "8 8 ~ 8 8 4 4"),
  "1_5_3_2": played("4/4", 60, "8 8 ~ 8 8 8 4 8"),
  "1_5_6_1": played("4/4", 60, "4 8r 8 8r 8 4"),

  // Sixteenths and triplets
  "1_6_1_1": alone("16 8.b 2.b"),
  "1_6_1_2": played("4/4", 60, "4 8 8 16 16 16 16 4"),
  "1_6_1_3": played("4/4", 60, "8 16 16 16 16 8 16 8 16 4"),
  "1_7_1_2": played("4/4", 60, "8 8 4 3:2/8 8 8 8 4"),

  // Dotted eighths and sixteenth rests
  "1_8_1_2": played("4/4", 60, "8. 16 4 8.r 16 4"),
  "1_8_1_3": played("4/4", 60, "16 8. 4 16 8. 4"),
  "1_8_7_1": played("4/4", 60, "16 16 16 16 4 16r 16 16 16 4"),

  // The eighth as the beat
  "1_9_1_1": shown("2/8", 80, "8b 8b"),
  "1_9_1_2": played("2/8", 80, "8 16 16 | 4"),
  "1_9_4_1": shown("3/8", 80, "8b 8b 8b"),
  "1_9_4_2": played("3/8", 80, "8 8 8 | 4 16 16"),
  "1_9_7_1": shown("4/8", 80, "8b 8b 8b 8b"),
  "1_9_7_2": played("4/8", 80, "8 16 16 4"),

  // Mixed meters
  "1_10_2_1": {
    sound: "metronome",
    passages: [
      ["4/4", 112, "4 4 4 4"],
      ["2/2", 56, "2 2"],
    ],
  },
  "1_10_2_2": {
    sound: "rhythm",
    passages: [
      ["4/4", 112, "2 4 4"],
      ["2/2", 56, "2 4 4"],
    ],
  },
  "1_10_3_1": {
    sound: "metronome",
    showsEqualBeats: true,
    passages: [
      ["4/4", 66, "4 4 4 4"],
      ["2/2", 66, "2 2"],
    ],
  },
  "1_10_3_2": {
    sound: "rhythm",
    showsEqualBeats: true,
    passages: [
      ["4/4", 66, "2 4 4"],
      ["2/2", 66, "4 4 2"],
    ],
  },

  // The dotted quarter as the beat
  "2_1_1_1": shown("6/8", 56, "4.b 4.b"),
  "2_1_1_3": played("6/8", 56, "4. 8 8 8 | 2."),
  "2_1_4_1": shown("9/8", 56, "4.b 4.b 4.b"),
  "2_1_4_2": clicked("9/8", 56, "4. 4. 4."),
  "2_1_7_1": shown("12/8", 56, "4.b 4.b 4.b 4.b"),
  "2_1_7_2": clicked("12/8", 56, "4. 4. 4. 4."),
  "2_1_7_3": played("12/8", 56, "8 8 8 4. 2.r"),

  // The dotted half as the beat
  "2_3_1_1": shown("6/4", 56, "2.b 2.b"),
  "2_3_1_2": played("6/4", 56, "2. 4 4 4 | 1."),
  "2_3_4_1": shown("9/4", 56, "2.b 2.b 2.b"),
  "2_3_4_2": played("9/4", 56, "4 4 4 2 4 2."),
  "2_3_6_1": shown("12/4", 56, "2.b 2.b 2.b 2.b"),
  "2_3_6_2": played("12/4", 56, "2. ~ 4 4 4 4r 4 4 2."),

  // Sixteenths and duplets
  "2_4_1_2": played("6/8", 42, "16 16 16 16 16 16 8 16 16 8"),
  "2_5_7_2": played("12/8", 52, "8 8 8 4. 2:3/8 8 8 4."),
  "2_5_7_3": played("12/8", 52, "2:3/8 8 8 4. 8. 8. 4."),

  // The dotted eighth as the beat
  "2_6_1_1": shown("6/16", 60, "8.b 8.b"),
  "2_6_1_2": played("6/16", 60, "8. 16 16 16 | 4."),
  "2_6_4_1": shown("9/16", 60, "8.b 8.b 8.b"),
  "2_6_4_2": played("9/16", 60, "16 16 16 8r 16 8."),
  "2_6_7_1": shown("12/16", 60, "8.b 8.b 8.b 8.b"),
  "2_6_7_2": played("12/16", 60, "8. ~ 16 16 16 8 16 8."),

  // Three beats against two, with 176 eighths a minute in both
  "2_7_4_1": {
    sound: "metronome",
    passages: [
      ["3/4", 88, "4 4 4"],
      ["6/8", 58.6666, "4. 4."],
    ],
  },
  "2_7_4_2": played("3/4", 88, "8 8 8 8 8 8"),
  "2_7_4_3": played("6/8", 58.6666, "8 8 8 8 8 8"),

  // Asymmetric meters
  "3_1_1_2": shown("5/8 (3+2)", 126, "4.b 4b"),
  "3_1_1_3": played("5/8 (3+2)", 126, "8 8 8 8 8"),
  "3_1_4_1": clicked("5/8 (2+3)", 126, "4 4. | 4 4."),
  "3_1_4_2": played("5/8 (2+3)", 126, "8 8 8 8 8 | 4 4."),
  "3_1_7_1": clicked("5/8 (2+2+1)", 126, "4 4 8 | 4 4 8"),
  "3_1_7_2": played("5/8 (2+2+1)", 126, "8 8 8 8 8 | 4 4 8"),
  "3_2_1_1": clicked("7/8 (2+2+3)", 126, "4 4 4. | 4 4 4."),
  "3_2_1_2": played("7/8 (2+2+3)", 126, "8 8 8 8 8 8 8"),
  "3_2_4_1": clicked("7/8 (3+2+2)", 126, "4. 4 4 | 4. 4 4"),
  "3_2_4_2": played("7/8 (3+2+2)", 126, "8 8 8 8 8 8 8"),
  "3_2_7_1": clicked("7/8 (2+3+2)", 126, "4 4. 4 | 4 4. 4"),
  "3_2_7_2": played("7/8 (2+3+2)", 126, "8 8 8 8 8 8 8"),
  "3_2_10_1": clicked("7/8 (2+2+2+1)", 126, "4 4 4 8 | 4 4 4 8"),
  "3_2_10_2": played("7/8 (2+2+2+1)", 126, "8 8 8 8 8 8 8"),
  "3_3_1_1": clicked("8/8 (3+3+2)", 126, "4. 4. 4 | 4. 4. 4"),
  "3_3_1_2": played("8/8 (3+3+2)", 126, "8 8 8 8 8 8 8 8"),
  "3_3_4_1": clicked("8/8 (3+2+3)", 126, "4. 4 4. | 4. 4 4."),
  "3_3_4_2": played("8/8 (3+2+3)", 126, "8 8 8 8 8 8 8 8"),
  "3_3_7_1": clicked("8/8 (2+3+3)", 126, "4 4. 4. | 4 4. 4."),
  "3_3_7_2": played("8/8 (2+3+3)", 126, "8 8 8 8 8 8 8 8"),
  "3_4_1_1": clicked("9/8 (2+2+2+3)", 126, "4 4 4 4. | 4 4 4 4."),
  "3_4_1_2": played("9/8 (2+2+2+3)", 126, "8 8 8 8 8 8 8 8 8"),
  "3_4_4_1": clicked("11/8 (3+3+3+2)", 126, "4. 4. 4. 4 | 4. 4. 4. 4"),
  "3_4_4_2": played("11/8 (3+3+3+2)", 126, "8 8 8 8 8 8 8 8 8 8 8"),
  "3_4_7_1": clicked("11/8 (2+2+2+2+3)", 126, "4 4 4 4 4. | 4 4 4 4 4."),
  "3_4_7_2": played("11/8 (2+2+2+2+3)", 126, "8 8 8 8 8 8 8 8 8 8 8"),

  // Swing and more triplets
  "4_1_1_2": swung("4/4", 66, "4 8 8 3:2/8 4 8 4"),
  "4_2_4_2": played("4/4", 60, "3:2/8 4 8 ~ 3:2/8 8 4 4 4"),
  "4_2_4_3": played("4/4", 60, "3:2/4 4 4 4 4 4"),
  "4_2_7_2": played("4/4", 54, "8 8 8 3:2/16 16 16 16 4 4"),
  "4_2_7_3": played("4/4", 54, "3:2/8 8 8 8 6:4/16 16 16 16 16 16 16 2"),

  // Thirty-seconds and double dots
  "4_3_1_1": alone("32 16.b 8b 2.b"),
  "4_3_1_2": played("4/8", 60, "8 16 16 32 32 32 32 8"),
  "4_4_1_2": played("4/4", 60, "4 ~ 8. 16 4.. 16"),
  "4_4_1_3": played("4/4", 60, "2.. 8 | 1"),
  "4_4_4_1": played("2/4", 42, "8. 16 8.. 32 | 2"),

  // Quadruplets, quintuplets and septuplets
  "4_5_1_2": played("12/8", 52, "8 8 8 2:3/8 8 8 4:6/16 16 16 16 16 4."),
  "4_5_4_2": played("4/4", 54, "4 8 8 5:4/16 16 16 16 16 16 4"),
  "4_5_7_2": played("4/4", 48, "4 8 8 7:4/16 16 16 16 16 16 16 16 4"),
};

/** By the key of their page's text. */
export const rhythmExamples: ReadonlyMap<string, RhythmExample> = new Map(
  Object.entries(examples).map(([page, example]) => [`wizard_drill_${page}`, example]),
);
