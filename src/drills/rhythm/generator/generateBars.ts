import type { Bar } from "../../../music/rhythm/Bar";
import { NoteValueType } from "../../../music/rhythm/NoteValueType";
import { Tie } from "../../../music/rhythm/Tie";
import type { TimeSignature } from "../../../music/rhythm/TimeSignature";
import { chooseMeter } from "./chooseMeter";
import { type Commission, fillBar } from "./fillBar";

/** Two in a row are hardly ever alike unless the elements make no others. */
const triesForAnotherBar = 50;

/** The bars that the voices play at the same time, the upper one first. */
export interface SimultaneousBars {
  readonly bars: readonly Bar[];
  readonly hasMandatoryElement: boolean;
}

/**
 * The next bar of each voice, in one of the meters; or why there is none. `previousBars` has a place for each voice.
 * For the sake of `variety`, the voices do not double each other and do not all repeat themselves.
 */
export function generateBars(
  meters: readonly TimeSignature[],
  previousBars: readonly (Bar | undefined)[],
  commission: Commission,
  variety: boolean,
): SimultaneousBars | string {
  for (let tries = 0; tries < triesForAnotherBar; tries++) {
    // Chosen once for all voices, which otherwise could draw different tempos.
    const empty = chooseMeter(meters, previousBars[0], commission);
    if (!empty) return "no available time signature!";
    const bars = previousBars.map(() => empty.clone());
    let hasMandatoryElement = false;
    for (const [voice, bar] of bars.entries()) {
      const placed = fillBar(bar, previousBars[voice], commission);
      if (!placed) return `the elements make no bar in time signature: ${bar.timeSignature.toString()}`;
      hasMandatoryElement ||= placed.some((element) => element.isDemanded()) || hasMandatoryTie(bar, commission);
    }
    const isRefused =
      variety &&
      (bars.some(isOneSoundInPieces) ||
        bars.every((bar, voice) => bar.equals(previousBars[voice])) ||
        bars[0]!.equals(bars[1]));
    if (!isRefused) return { bars, hasMandatoryElement };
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
