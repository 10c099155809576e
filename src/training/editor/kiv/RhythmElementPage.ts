import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { clamp } from "../../../core/utils/numbers";
import type { DrillConfig } from "../../../drills/rhythm/DrillConfig";
import { DrillRhythmElement } from "../../../drills/rhythm/DrillRhythmElement";
import { freestRules } from "../../../drills/rhythm/generator/makePlayable";
import { isHeard, listSparseBars } from "../../../drills/rhythm/generator/sparseBars";
import { mostNoteValuesOnStaff } from "../../../music/input/RhythmInputHelper";
import { NoteValue } from "../../../music/rhythm/NoteValue";
import type { RhythmElement } from "../../../music/rhythm/RhythmElement";
import type { TimeSignature } from "../../../music/rhythm/TimeSignature";
import type { EditorWarning } from "../EditorWarning";

const { maximumRhythmElements, weight: weights } = AppConfig[AppId.KIV].customDrills;

/** Why rhythms cannot be drawn from the elements of a meter. The rules that place them are chosen on a later step. */
export function checkRhythmElements(
  timeSignature: TimeSignature,
  elements: readonly DrillRhythmElement[] = [],
): EditorWarning | undefined {
  if (elements.length < 2) return { key: "custom_drill_not_enough_rhythm_elements" };
  const drawn = elements.filter(({ weight }) => weight > 0);
  if (drawn.length < 2) return { key: "custom_drill_not_enough_rhythm_elements_weight" };
  if (!drawn.some(hasNote)) return { key: "custom_drill_rhythm_elements_only_rests" };
  let problem: EditorWarning = { key: "custom_drill_rhythm_elements_fill_no_bar" };
  for (const { bar } of listSparseBars(timeSignature, drawn, freestRules)) {
    if (isHeard(bar)) {
      const isTooFull = bar.getNumberOfNoteValues() > mostNoteValuesOnStaff;
      const values = { max: mostNoteValuesOnStaff };
      return isTooFull ? { key: "custom_drill_rhythm_elements_too_many_notes", values } : undefined;
    }
    problem = { key: "custom_drill_rhythm_elements_only_rests" };
  }
  return problem;
}

const hasNote = ({ rhythmElement }: DrillRhythmElement) =>
  rhythmElement.elements.some((item) => item instanceof NoteValue && item.isNote());

/** The elements of one meter while they are edited. The drill is changed by `apply` alone. */
export class RhythmElementPage {
  /** Weight and mandatory flag are set in these. They are copies: the meters of a classic drill may share their elements. */
  readonly elements: DrillRhythmElement[];

  constructor(
    readonly timeSignature: TimeSignature,
    config: DrillConfig,
  ) {
    this.elements = (config.getRhythmElements(timeSignature) ?? []).map(
      ({ rhythmElement, weight, mandatory, startingQuestion }) =>
        new DrillRhythmElement(
          rhythmElement,
          clamp(Math.round(weight), weights.min, weights.max),
          mandatory,
          startingQuestion,
        ),
    );
  }

  checkRoom(): EditorWarning | undefined {
    if (this.elements.length < maximumRhythmElements) return undefined;
    return { key: "custom_drill_max_rhythm_elements", values: { max: maximumRhythmElements } };
  }

  /** Gives `edited` the rhythm, or without it adds an element. Refused when another element has that rhythm. */
  put(rhythm: RhythmElement, edited?: DrillRhythmElement): EditorWarning | undefined {
    if (edited?.rhythmElement.equals(rhythm)) return undefined;
    if (this.elements.some(({ rhythmElement }) => rhythmElement.equals(rhythm))) {
      return { key: "custom_drill_existing_rhythm_element" };
    }
    if (edited) edited.rhythmElement = rhythm;
    else this.elements.push(new DrillRhythmElement(rhythm, 1, false, 0));
    return undefined;
  }

  remove(element: DrillRhythmElement): void {
    this.elements.splice(this.elements.indexOf(element), 1);
  }

  apply(config: DrillConfig): void {
    config.setRhythmElements(this.timeSignature, [...this.elements]);
  }
}
