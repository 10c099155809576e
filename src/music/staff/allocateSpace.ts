import type { Bar } from "../rhythm/Bar";
import type { NoteValueLayout } from "./NoteValueLayout";
import {
  getContainerAllocatedSpace,
  getNeededHeadWidths,
  getNoteValueAllocatedSpace,
  isAllocatedSpaceEnough,
} from "./spaceShares";

/** The bars of one staff, each with the layouts of its note values. */
export interface Voice {
  readonly bars: readonly Bar[];
  readonly layouts: readonly (readonly NoteValueLayout[])[];
}

/** How much the number of notes in a bar, and how much the length of a note, decides about its room. */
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
  let barShares: readonly number[] = [];
  for (const weights of isTwoVoices ? twoVoiceWeights : oneVoiceWeights) {
    barShares = allocate(weights);
    const barWidths = barShares.map((share) => Math.round(noteAreaWidth * share));
    const isWideEnough = voices.every(({ layouts }) =>
      layouts.every((bar, i) => bar.every((layout) => isAllocatedSpaceEnough(layout, barWidths[i]!, headWidth))),
    );
    if (isWideEnough) return barShares;
  }
  // The notes of two voices would no longer stand one above the other.
  return isTwoVoices ? barShares : allocateByNeed(upper!);
}

/** So that a crowded staff is as tight everywhere, and not only where there are dots and flags. */
function allocateByNeed({ layouts }: Voice): number[] {
  const needs = layouts.map((bar) => sum(bar.map(getNeededHeadWidths)));
  for (const [i, bar] of layouts.entries()) placeInBar(bar, (layout) => getNeededHeadWidths(layout) / needs[i]!);
  return needs.map((need) => need / sum(needs));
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

function placeInBar(layouts: readonly NoteValueLayout[], getShare: (layout: NoteValueLayout) => number): void {
  let startPosition = 0;
  for (const layout of layouts) {
    layout.startPosition = startPosition;
    layout.allocatedSpace = getShare(layout);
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
