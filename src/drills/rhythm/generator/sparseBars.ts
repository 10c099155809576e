import { mostNoteValuesOnStaff } from "../../../music/input/RhythmInputHelper";
import { Bar } from "../../../music/rhythm/Bar";
import { Cursor } from "../../../music/rhythm/Cursor";
import type { TimeSignature } from "../../../music/rhythm/TimeSignature";
import { Tuplet } from "../../../music/rhythm/Tuplet";
import type { DrillConfig } from "../DrillConfig";
import type { DrillRhythmElement } from "../DrillRhythmElement";
import { canPlace, type PlacementRules } from "./canPlace";
import { append, describeSituation } from "./fillBar";

interface SparseBar {
  readonly bar: Bar;
  readonly hasMandatoryElement: boolean;
}

interface Beginning extends SparseBar {
  readonly end: Cursor;
}

/**
 * Finds bars that can be made of some elements, those with the fewest notes first. Of all beginnings that can go on in
 * the same ways, only `variety` are followed. That is enough to tell whether there is a bar with a note, or with a
 * mandatory element.
 */
export function* listSparseBars(
  timeSignature: TimeSignature,
  elements: readonly DrillRhythmElement[],
  rules: PlacementRules,
  variety = 1,
): Generator<SparseBar, void> {
  const drawn = elements.filter(({ weight, rhythmElement }) => weight > 0 && !rhythmElement.isATie());
  const longestNote = measureLongestNote(drawn);
  const followed = new Map<string, Bar[]>();
  /** By the number of notes that each of them will have at least. */
  const beginnings: Beginning[][] = [
    [{ bar: new Bar(timeSignature), end: new Cursor(timeSignature), hasMandatoryElement: false }],
  ];
  for (let notes = 0; notes < beginnings.length; notes++) {
    // The list grows while it is gone through.
    for (const { bar, end, hasMandatoryElement } of beginnings[notes] ?? []) {
      const situation = [describeSituation(bar, end), isHeard(bar), hasMandatoryElement].join(" ");
      const alike = followed.get(situation) ?? [];
      if (alike.length === variety || alike.some((other) => other.equals(bar))) continue;
      followed.set(situation, [...alike, bar]);
      if (end.barRemainingFraction.isEqualTo(0, 1)) {
        yield { bar, hasMandatoryElement };
        continue;
      }
      for (const element of drawn) {
        if (!canPlace(element.rhythmElement, { bar, cursor: end, previousBar: undefined }, rules)) continue;
        const longer = new Bar(timeSignature);
        longer.setElements(bar.elements);
        const next = {
          bar: longer,
          end: append(longer, end, element.rhythmElement),
          hasMandatoryElement: hasMandatoryElement || element.mandatory,
        };
        // A little less, since these numbers are not exact.
        const missingNotes = Math.ceil(next.end.barRemainingFraction.getFloatValue() / longestNote - 1e-6);
        (beginnings[longer.getNumberOfNoteValues() + missingNotes] ??= []).push(next);
      }
    }
  }
}

/** In whole notes: no element takes more time for each of its notes, nor do notes that fill a tuplet. */
function measureLongestNote(elements: readonly DrillRhythmElement[]): number {
  let [longest, stretch] = [0, 1];
  for (const { rhythmElement } of elements) {
    const [first] = rhythmElement.elements;
    if (first instanceof Tuplet) stretch = Math.max(stretch, first.secondNumber / first.firstNumber);
    longest = Math.max(longest, rhythmElement.fraction.getFloatValue() / (rhythmElement.getNumberOfNoteValues() || 1));
  }
  return longest * stretch;
}

/**
 * The two bars with the fewest notes that a user can play and write; only one, or none, where there are no more. If the
 * drill has mandatory elements in that meter, the bars hold one wherever that is possible.
 */
export function findSparseBars(
  timeSignature: TimeSignature,
  config: DrillConfig,
  rules: PlacementRules = config,
): SparseBar[] {
  const elements = config.getRhythmElements(timeSignature) ?? [];
  const isDemanding = elements.some((element) => element.isDemanded() && !element.rhythmElement.isATie());
  const wanted: SparseBar[] = [];
  const others: SparseBar[] = [];
  for (const found of listSparseBars(timeSignature, elements, rules, 2)) {
    if (found.bar.getNumberOfNoteValues() > mostNoteValuesOnStaff || wanted.length === 2) break;
    if (isHeard(found.bar)) (found.hasMandatoryElement === isDemanding ? wanted : others).push(found);
  }
  return wanted.length > 0 ? wanted : others.slice(0, 2);
}

export const isHeard = (bar: Bar): boolean => bar.getNumberOfNonSilentNoteValues() > 0;
