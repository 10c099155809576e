/*
 * Turns rhythms written as text into bars and checks when their notes start and how long they
 * sound, with swing, tuplets, ties and bar lines. Times inside the bars are in nanoseconds; most
 * expectations are in seconds, rounded so that thirds can be compared. The last test plays the
 * same music once as a single bar and once as two, and expects to hear no difference.
 */
import { expect, test } from "vitest";
import { Bar } from "./Bar";
import { itemsOf } from "./rhythmForTests";
import type { NoteTiming } from "./TimedSequence";
import { TimeSignature } from "./TimeSignature";

const { TS_2_4, TS_4_4, TS_6_8 } = TimeSignature;

/** Unchecked, so that wrong bars can be written, too. */
function barOf(rhythm: string, timeSignature = TS_4_4, tempo = 60): Bar {
  // With the defaults a quarter lasts one second, so the expected seconds can be read as beats of
  // the bar.
  const bar = new Bar(timeSignature, tempo);
  bar.setElements(itemsOf(rhythm));
  return bar;
}

const listStruckNotes = (bars: readonly Bar[], timing: NoteTiming) =>
  Bar.listNotes(bars, timing).filter(({ isStruck }) => isStruck);

/** Whatever is asked for in seconds is rounded to microseconds. */
const seconds = (nanos: number) => Math.round(nanos / 1e3) / 1e6;

test.each([
  { timeSignature: TS_4_4, tempo: 60, bar: 4_000_000_000, eighth: 500_000_000, beats: [0, 1, 2, 3], fallout: "1/4" },
  { timeSignature: TS_6_8, tempo: 60, bar: 2_000_000_000, eighth: 333_333_333, beats: [0, 1], fallout: "1/4D" },
  {
    timeSignature: TimeSignature.TS_7_8_3_2_2,
    tempo: 120,
    bar: 3_500_000_000,
    eighth: 500_000_000,
    beats: [0, 1.5, 2.5],
    fallout: "1/4D",
  },
])("$timeSignature at $tempo", ({ timeSignature, tempo, bar, eighth, beats, fallout }) => {
  const sequence = new Bar(timeSignature, tempo);
  expect(sequence.getDuration()).toBe(bar);
  expect(sequence.getFractionDurationFromValues(1, 8)).toBe(eighth);
  // The start of 5 s is passed in and subtracted again, which shows that the beat times count from
  // the given start.
  expect(sequence.getBeatTimecodes(5e9).map((timecode) => seconds(timecode - 5e9))).toEqual(beats);
  expect(sequence.getFalloutNoteValue().toString()).toBe(fallout);
});

// The last filter limits the list to meters of eighths and shorter, so it says nothing about those
// of quarters and halves.
test("only meters with pairs of eighths are swung", () => {
  const swung = Object.values(TimeSignature)
    .filter((value) => value instanceof TimeSignature)
    .filter((timeSignature) => new Bar(timeSignature).areSwingEighthsAllowed())
    .filter((timeSignature) => timeSignature.denominator >= 8);
  expect(swung.join(" ")).toBe("2/8 4/8 8/8 (3+3+2) 8/8 (3+2+3) 8/8 (2+3+3)");
});

// Swing moves the second eighth of a beat from 0.5 to 0.666667. An eighth before a rest or a
// triplet keeps its even half. In the longer triplet row, the plain eighth due at 1.5 moves to
// 1.666667, which stretches the last triplet note to 0.5.
test.each([
  { rhythm: "1/8 1/8 1/2D", swing: false, struck: [0, 0.5, 1], lasting: [0.5, 0.5, 3] },
  { rhythm: "1/8 1/8 1/2D", swing: true, struck: [0, 0.666667, 1], lasting: [0.666667, 0.333333, 3] },
  { rhythm: "1/4D 1/8 1/2", swing: true, struck: [0, 1.666667, 2], lasting: [1.666667, 0.333333, 2] },
  { rhythm: "1/8R 1/8 1/2D", swing: true, struck: [0.666667, 1], lasting: [0.333333, 3] },
  { rhythm: "1/8 1/8R 1/2D", swing: true, struck: [0, 1], lasting: [0.5, 3] },
  { rhythm: "1/8 TIE 1/8 1/2D", swing: true, struck: [0, 1], lasting: [1, 3] },
  { rhythm: "1/16 1/16 1/8 1/2D", swing: true, struck: [0, 0.25, 0.666667, 1], lasting: [0.25, 0.416667, 0.333333, 3] },
  {
    rhythm: "3(:2){1/8} 1/8 1/8 1/8 1/2D",
    swing: true,
    struck: [0, 0.333333, 0.666667, 1],
    lasting: [0.333333, 0.333333, 0.333333, 3],
  },
  {
    rhythm: "1/8 3(:2){1/8} 1/8 1/8 1/8 1/8 1/2",
    swing: true,
    struck: [0, 0.5, 0.833333, 1.166667, 1.666667, 2],
    lasting: [0.5, 0.333333, 0.333333, 0.5, 0.333333, 2],
  },
  { rhythm: "1/4 TIE 1/4 1/2", swing: false, struck: [0, 2], lasting: [2, 2] },
  { rhythm: "1/4 TIE 1/4R 1/2", swing: false, struck: [0, 2], lasting: [1, 2] },
  { rhythm: "TIE 1/2 1/2 TIE", swing: false, struck: [2], lasting: [2.5] },
  { rhythm: "1/2 1/2R TIE", swing: false, struck: [0], lasting: [2] },
])("$rhythm, swung: $swing", ({ rhythm, swing, struck, lasting }) => {
  // The extension of half a second counts when the last note is tied onward: 2 becomes 2.5. A tie
  // behind a rest adds nothing. With notesOnly, rests are missing from both lists.
  const timing = { swing, tieExtensionNanos: 500_000_000, notesOnly: true };
  const { timecodes, durations } = barOf(rhythm).getElementTimecodes(timing);
  expect(timecodes.map(seconds)).toEqual(struck);
  expect(durations.map(seconds)).toEqual(lasting);
});

// The start of 1 s shifts each onset. The tied quarter and the rest keep their own entries at 2
// and 3.
test("rests and tied notes have a place in the staff, though nobody strikes them", () => {
  const notes = Bar.listNotes([barOf("1/4 TIE 1/4 1/4R 1/4")], { startNanos: 1e9 });
  expect(notes.map(({ onsetNanos }) => seconds(onsetNanos))).toEqual([1, 2, 3, 4]);
  expect(notes.map(({ isStruck }) => isStruck)).toEqual([true, false, false, true]);
});

// Two ties in a row, and a second tuplet marker before the first tuplet is full.
test.each(["TIE TIE 1/4", "3(:2){1/8} 1/8 3(:2){1/8} 1/8"])("%s is no rhythm", (rhythm) => {
  const bar = barOf(rhythm);
  expect(() => Bar.listNotes([bar])).toThrow(`Bar is inconsistent: ${bar.toString()}`);
});

// Adds up what the tie at the start of the first bar carries on, up to the next new note. Without
// that tie the result is 0. The fallout of one second is added when the last bar is tied onward
// too: 4 + 4 + 1 = 9.
test.each([
  { bars: ["1/1"], fallout: false, duration: 0 },
  { bars: ["TIE 1/4 1/2D"], fallout: false, duration: 1 },
  { bars: ["TIE 1/1"], fallout: true, duration: 4 },
  { bars: ["TIE 1/1 TIE", "TIE 1/2 1/2"], fallout: true, duration: 6 },
  { bars: ["TIE 1/1 TIE", "TIE 1/1 TIE"], fallout: false, duration: 8 },
  { bars: ["TIE 1/1 TIE", "TIE 1/1 TIE"], fallout: true, duration: 9 },
  { bars: ["TIE 1/2 1/2 TIE", "TIE 1/1"], fallout: true, duration: 2 },
])("a note tied over to $bars sounds on for $duration s", ({ bars, fallout, duration }) => {
  const voice = bars.map((rhythm) => barOf(rhythm));
  const tieExtensionNanos = fallout ? voice[0]!.getFalloutNoteDuration() : 0;
  expect(seconds(Bar.getLinkedNoteValuesDuration(voice, { tieExtensionNanos }))).toBe(duration);
});

/**
 * Each entry lasts two quarters, so one fills a 2/4 bar and two fill a 4/4 bar. A new entry has to
 * keep that length.
 */
const halves = [
  "1/2",
  "1/4 1/4",
  "1/4R 1/8 1/8",
  "1/8 1/4 1/8",
  "1/8 TIE 1/8 1/4",
  "1/8 TIE 1/4 1/8R",
  "1/8 TIE 1/8R 1/8 1/8",
  "1/4 TIE 3(:2){1/8} 1/8 1/4",
  "1/16 1/8 1/16 1/4",
  "1/8 1/4 TIE 1/8",
];
const joints = [
  { tie: "", swing: false },
  { tie: "", swing: true },
  { tie: " TIE", swing: false },
  { tie: " TIE", swing: true },
];

// Pairs each half with each other and with itself, joined with and without a tie, swung and even.
test.each(halves)("a bar line after %s changes nothing in what is heard", (first) => {
  for (const second of halves) {
    for (const { tie, swing } of joints) {
      const whole = barOf(`${first}${tie} ${second}`);
      // A tie across the bar line is written twice, at the end of the first bar and at the start
      // of the second, but once in the single bar. Without a tie, trim removes the space left in
      // front.
      const bars = [barOf(first + tie, TS_2_4), barOf(`${tie} ${second}`.trim(), TS_2_4)];
      // Rests and tied notes are left out, because a bar line may change how they are listed but
      // not what is struck.
      const listen = (heard: readonly Bar[]) =>
        listStruckNotes(heard, { swing }).map((note) => [seconds(note.onsetNanos), seconds(note.durationNanos)]);
      expect(listen(bars)).toEqual(listen([whole]));
    }
  }
});
