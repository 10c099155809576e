import type { RandomInt } from "../../../core/utils/RandomInt";
import type { Bar } from "../../../music/rhythm/Bar";
import { Cursor } from "../../../music/rhythm/Cursor";
import type { RhythmElement } from "../../../music/rhythm/RhythmElement";
import { Tie } from "../../../music/rhythm/Tie";
import type { DrillConfig } from "../DrillConfig";
import type { DrillRhythmElement } from "../DrillRhythmElement";
import { canPlace, isTiedOn } from "./canPlace";

/** More than a staff can hold, and than a bar of the built-in drills can have: what they draw has to stay the same. */
const uselessNumberOfNotes = 32;

/** For which question of which drill a rhythm is made, and by what chance. */
export interface Commission {
  readonly config: DrillConfig;
  /** Counted from 1. */
  readonly question: number;
  readonly random: RandomInt;
}

/**
 * Fills an empty bar with the drill's elements, stepping back out of dead ends (backtracking), and returns those that
 * it has placed. Absent when no bar can be made of them. The bar may begin with a tie; the bar before is not changed.
 * One that has too many notes for any staff is left unfinished.
 */
export function fillBar(
  bar: Bar,
  previousBar: Bar | undefined,
  commission: Commission,
  withTies = true,
): DrillRhythmElement[] | undefined {
  const { config, question, random } = commission;
  const { timeSignature } = bar;
  const totalWeight = config.getTotalWeight(timeSignature);
  const offered =
    config.getRhythmElements(timeSignature)?.filter(({ startingQuestion }) => startingQuestion <= question) ?? [];
  const ties = offered.filter(({ rhythmElement }) => rhythmElement.isATie());
  const tieWeight = ties.reduce((sum, { weight }) => sum + weight, 0);
  const drawsTie = () => withTies && tieWeight > 0 && random(totalWeight) < tieWeight;
  // Without these, elements that can never close a bar would be tried in every order, which takes years.
  const deadEnds = new Set<string>();

  function fillFrom(cursor: Cursor): DrillRhythmElement[] | undefined {
    if (cursor.barRemainingFraction.isEqualTo(0, 1) || bar.getNumberOfNoteValues() > uselessNumberOfNotes) return [];
    if (deadEnds.size > 0 && deadEnds.has(describeSituation(bar, cursor))) return undefined;
    const written = bar.elements;
    const untried = new Set(offered.filter((element) => !ties.includes(element)));
    const draw = () => config.getRandomRhythmElement(timeSignature, random, (element) => untried.has(element));
    for (let element = draw(); element; element = draw()) {
      untried.delete(element);
      if (!canPlace(element.rhythmElement, { bar, cursor, previousBar }, config)) continue;
      const end = append(bar, cursor, element.rhythmElement);
      if (canBeTiedOn(bar, end) && drawsTie()) bar.add(Tie.INSTANCE);
      const following = fillFrom(end);
      if (following) return [element, ...following];
      bar.setElements(written);
    }
    deadEnds.add(describeSituation(bar, cursor));
    return undefined;
  }

  if (previousBar?.getLastNoteValue()?.isNote() && drawsTie()) bar.add(Tie.INSTANCE);
  const placed = fillFrom(new Cursor(timeSignature));
  if (placed || !withTies || tieWeight === 0) return placed;
  // A tie may have been drawn where only rests can follow.
  bar.clear();
  return fillBar(bar, previousBar, commission, false);
}

/** Returns where the element ends. */
export function append(bar: Bar, start: Cursor, element: RhythmElement): Cursor {
  const end = new Cursor(bar.timeSignature);
  Cursor.clone(start, end);
  for (const item of element.elements) end.moveForward(item);
  // Two equal values on beats would be written as one longer note, so they are not tied.
  const repeatsLastValue =
    element.getFirstNoteValue()?.equals(bar.getLastNoteValue()) &&
    start.beatConsumedFraction.isEqualTo(0, 1) &&
    end.beatConsumedFraction.isEqualTo(0, 1) &&
    bar.timeSignature.hasRegularBeats(start.beat - 1, end.completedBeats);
  if (repeatsLastValue) bar.removeEndingTie();
  bar.add(element);
  return end;
}

/** Ties are drawn where a note ends on a beat inside the bar. */
function canBeTiedOn(bar: Bar, end: Cursor): boolean {
  const last = bar.getLastNoteValue();
  return (
    last === bar.elements.at(-1) &&
    last?.isNote() === true &&
    end.beatConsumedFraction.isEqualTo(0, 1) &&
    end.barRemainingFraction.isGreaterThan(0, 1)
  );
}

/** All that the rules of placement ask about what is written. */
export function describeSituation(bar: Bar, cursor: Cursor): string {
  const { barConsumedFraction, tuplet, tupletConsumedFraction, beat } = cursor;
  const inTuplet = tuplet ? [tuplet, tupletConsumedFraction] : [];
  const written = [bar.getLastNoteValue(), isTiedOn(bar), bar.isThereANoteValueStartingAt(beat)];
  return [barConsumedFraction, ...inTuplet, ...written].join(" ");
}
