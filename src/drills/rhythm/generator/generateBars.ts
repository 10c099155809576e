import type { Bar } from "../../../music/rhythm/Bar";
import { NoteValueType } from "../../../music/rhythm/NoteValueType";
import { Tie } from "../../../music/rhythm/Tie";
import type { TimeSignature } from "../../../music/rhythm/TimeSignature";
import type { DrillRhythmElement } from "../DrillRhythmElement";
import { chooseMeter } from "./chooseMeter";
import { type Commission, fillBar } from "./fillBar";

/** Two in a row are hardly ever alike unless the elements make no others. */
const triesForAnotherBar = 50;

/** How much bars have to differ. */
export enum Variety {
  None,
  /** The voices do not double each other, and no bar is one sound in pieces. */
  Voices,
  /** Nor do all voices repeat themselves. */
  Bars,
}

/** The bars that the voices play at the same time, the upper one first. */
export interface SimultaneousBars {
  readonly bars: readonly Bar[];
  /** What they are made of, without the ties that were drawn between. */
  readonly elements: readonly DrillRhythmElement[];
  readonly hasMandatoryElement: boolean;
}

/**
 * The next bar of each voice, in one of the meters; or why there is none. `previousBars` has a place for each voice.
 */
export function generateBars(
  meters: readonly TimeSignature[],
  previousBars: readonly (Bar | undefined)[],
  commission: Commission,
  variety: Variety,
): SimultaneousBars | string {
  for (let tries = 0; tries < triesForAnotherBar; tries++) {
    // Chosen once for all voices, which otherwise could draw different tempos.
    const empty = chooseMeter(meters, previousBars[0], commission);
    if (!empty) return "no available time signature!";
    const bars = previousBars.map(() => empty.clone());
    const elements: DrillRhythmElement[] = [];
    let hasMandatoryElement = false;
    for (const [voice, bar] of bars.entries()) {
      const placed = fillBar(bar, previousBars[voice], commission);
      if (!placed) return `the elements make no bar in time signature: ${bar.timeSignature.toString()}`;
      elements.push(...placed);
      hasMandatoryElement ||= placed.some((element) => element.isDemanded()) || hasMandatoryTie(bar, commission);
    }
    const isRefused =
      (variety >= Variety.Voices && (bars.some(isOneSoundInPieces) || bars[0]!.equals(bars[1]))) ||
      (variety >= Variety.Bars && bars.every((bar, voice) => bar.equals(previousBars[voice])));
    if (!isRefused) return { bars, elements, hasMandatoryElement };
  }
  return "the elements make no other bar";
}

function hasMandatoryTie(bar: Bar, { config }: Commission): boolean {
  const elements = config.getRhythmElements(bar.timeSignature) ?? [];
  return (
    elements.some((element) => element.isDemanded() && element.rhythmElement.isATie()) &&
    bar.elements.some((item) => item instanceof Tie)
  );
}

/** One silence or one held note that is written with several note values. */
function isOneSoundInPieces(bar: Bar): boolean {
  if (bar.getNumberOfNoteValues() <= 1) return false;
  const struck = bar.getNumberOfNonSilentNoteValues();
  return (
    struck === 0 ||
    (struck === 1 && !bar.isStartingWithATie() && bar.getNumberOfTypedNoteValues(NoteValueType.Rest) === 0)
  );
}
