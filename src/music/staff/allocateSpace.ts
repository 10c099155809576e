import type { Bar } from "../rhythm/Bar";
import type { NoteValueLayout } from "./NoteValueLayout";
import {
  getContainerAllocatedSpace,
  getNeededWidth,
  getNoteValueAllocatedSpace,
  isAllocatedSpaceEnough,
} from "./spaceShares";

/** The bars of one staff, each with the layouts of its note values. */
export interface Voice {
  readonly bars: readonly Bar[];
  readonly layouts: readonly (readonly NoteValueLayout[])[];
}

/** How far the room of a bar depends on the number of its notes, and the room of a note on its length. */
interface Weights {
  readonly count: number;
  readonly duration: number;
}

/** Gives every note value a share of its bar, and answers with the shares of the bars in the staff. */
type Allocation = (weights: Weights) => number[];

const oneVoiceWeights: readonly Weights[] = Array.from({ length: 31 }, (_, step) => ({
  count: (20 + step) / 50,
  duration: (30 - step) / 50,
}));

/** While durations count in full, notes that sound together stand one above the other. That is given up last. */
const twoVoiceWeights: readonly Weights[] = Array.from({ length: 81 }, (_, step) => ({
  count: Math.min((20 + step) / 50, 1),
  duration: Math.min((80 - step) / 50, 1),
}));

/**
 * Divides the room for notes among the bars, and each bar among its note values. As long as that is too narrow for one
 * of them, lengths count a bit less and what has to be drawn a bit more.
 */
export function allocateSpace(voices: readonly Voice[], noteAreaWidth: number, headWidth: number): readonly number[] {
  const [upper] = voices;
  const isTwoVoices = voices.length > 1;
  const allocate = isTwoVoices ? allocateTwoVoices(voices) : allocateOneVoice(upper!);
  for (const weights of isTwoVoices ? twoVoiceWeights : oneVoiceWeights) {
    const barShares = allocate(weights);
    const barWidths = barShares.map((share) => Math.round(noteAreaWidth * share));
    const isWideEnough = voices.every(({ layouts }) =>
      layouts.every((bar, i) => bar.every((layout) => isAllocatedSpaceEnough(layout, barWidths[i]!, headWidth))),
    );
    if (isWideEnough) return barShares;
  }
  return allocateByNeed(voices, headWidth);
}

/** The narrowest room for notes in which nothing touches. */
export function getNeededNoteAreaWidth(voices: readonly Voice[], headWidth: number): number {
  return sum(voices[0]!.bars.map((_, i) => packBar(voices, i, headWidth).width));
}

/** So that a crowded staff is as tight everywhere, and not only where there are dots and flags. */
function allocateByNeed(voices: readonly Voice[], headWidth: number): number[] {
  const widths = voices[0]!.bars.map((_, i) => {
    const { width, xs } = packBar(voices, i, headWidth);
    for (const [v, { layouts }] of voices.entries()) {
      placeInBar(layouts[i]!, (_layout, j) => ((xs[v]![j + 1] ?? width) - xs[v]![j]!) / width);
    }
    return width;
  });
  return widths.map((width) => width / sum(widths));
}

/**
 * Pushes the note values of a bar as far left as they go, while those that sound together stay one above the other and
 * those that sound later stay further right. Answers with their places in each voice.
 */
function packBar(voices: readonly Voice[], barIndex: number, headWidth: number): { width: number; xs: number[][] } {
  const pens = voices.map(({ layouts }) => ({ bar: layouts[barIndex]!, xs: [] as number[], time: 0, freeX: 0 }));
  let x = -Infinity;
  for (;;) {
    const writing = pens.filter(({ bar, xs }) => xs.length < bar.length);
    if (writing.length === 0) break;
    const time = Math.min(...writing.map((pen) => pen.time));
    // Lengths in tuplets are rounded.
    const together = writing.filter((pen) => pen.time - time < 1e-9);
    x = Math.max(x + headWidth / 3, ...together.map(({ freeX }) => freeX));
    for (const pen of together) {
      const layout = pen.bar[pen.xs.length]!;
      pen.xs.push(x);
      pen.time += layout.length;
      pen.freeX = x + getNeededWidth(layout, headWidth);
    }
  }
  return { width: Math.max(...pens.map(({ freeX }) => freeX)), xs: pens.map(({ xs }) => xs) };
}

function allocateOneVoice({ bars, layouts }: Voice): Allocation {
  const counts = layouts.map(({ length }) => length);
  const barLengths = bars.map(({ timeSignature }) => timeSignature.getFloatValue());
  return (weights) => {
    for (const [i, bar] of layouts.entries()) {
      placeInBar(bar, ({ length }) => getNoteValueAllocatedSpace(length, barLengths[i]!, counts[i]!, weights.duration));
    }
    return shareOut(barLengths, counts, weights.count);
  };
}

interface Beat {
  readonly start: number;
  readonly length: number;
  /** How many note values sound in the beat, in each voice. */
  readonly counts: readonly number[];
}

/** Beat by beat: the voice with more notes in a beat decides how wide the beat is for both. */
function allocateTwoVoices(voices: readonly Voice[]): Allocation {
  const bars = voices[0]!.bars.map(({ timeSignature }, i) => {
    const simultaneousBars = voices.map((voice) => voice.bars[i]!);
    let start = 0;
    const beats = timeSignature.beats.map((fraction, b): Beat => {
      const length = fraction.getFloatValue();
      start += length;
      const counts = simultaneousBars.map((bar) => bar.getNumberOfNoteValuesIncludingStillExistingForBeat(b + 1));
      return { start: start - length, length, counts };
    });
    const startCounts = beats.map((_, b) =>
      Math.max(...simultaneousBars.map((bar) => bar.getNumberOfNoteValuesForBeat(b + 1))),
    );
    return { length: timeSignature.getFloatValue(), count: sum(startCounts), beats };
  });
  return (weights) => {
    for (const [i, { beats }] of bars.entries()) {
      const beatShares = shareOut(
        beats.map(({ length }) => length),
        beats.map(({ counts }) => Math.max(...counts)),
        weights.count,
      );
      for (const [v, { layouts }] of voices.entries()) {
        let start = 0;
        placeInBar(layouts[i]!, ({ length }) => {
          const end = start + length;
          const shares = beats.map((beat, b) => {
            const part = Math.min(end, beat.start + beat.length) - Math.max(start, beat.start);
            // Lengths in tuplets are rounded. What seems to be left of one behind its beat is nothing.
            if (part < 1e-9) return 0;
            return beatShares[b]! * getNoteValueAllocatedSpace(part, beat.length, beat.counts[v]!, weights.duration);
          });
          start = end;
          return sum(shares);
        });
      }
    }
    return shareOut(
      bars.map(({ length }) => length),
      bars.map(({ count }) => count),
      weights.count,
    );
  };
}

function placeInBar(
  layouts: readonly NoteValueLayout[],
  getShare: (layout: NoteValueLayout, index: number) => number,
): void {
  let startPosition = 0;
  for (const [index, layout] of layouts.entries()) {
    layout.startPosition = startPosition;
    layout.allocatedSpace = getShare(layout, index);
    startPosition += layout.allocatedSpace;
  }
}

function shareOut(lengths: readonly number[], counts: readonly number[], countWeight: number): number[] {
  const [totalLength, totalCount] = [sum(lengths), sum(counts)];
  return lengths.map((length, i) =>
    getContainerAllocatedSpace(length, counts[i]!, totalLength, totalCount, countWeight),
  );
}

function sum(numbers: readonly number[]): number {
  return numbers.reduce((total, number) => total + number, 0);
}
