import { RhythmElement } from "../../music/rhythm/RhythmElement";
import { membersOf, valueOr } from "../../music/rhythm/storedValues";

/** A building block as a drill offers it. */
export class DrillRhythmElement {
  rhythmElement: RhythmElement;
  /** The chance of being drawn, relative to the other elements of the meter. 0 is offered for answers but never drawn. */
  weight: number;
  /** Whether each staff in the meter has to hold this element or another mandatory one. Has no effect at weight 0. */
  mandatory: boolean;
  /** The question from which it may be drawn, counted from 1. 0 means from the start, too. */
  startingQuestion: number;

  constructor(rhythmElement: RhythmElement, weight: number, mandatory: boolean, startingQuestion: number) {
    this.rhythmElement = rhythmElement;
    this.weight = weight;
    this.mandatory = mandatory;
    this.startingQuestion = startingQuestion;
  }

  static fromJSONObject(object: unknown): DrillRhythmElement {
    const { rhythmElement, weight, mandatory, startingQuestion } = membersOf(object);
    return new DrillRhythmElement(
      RhythmElement.fromJSONObject(rhythmElement),
      valueOr(weight, 0),
      valueOr(mandatory, false),
      valueOr(startingQuestion, 0),
    );
  }

  /** Whether a staff has to hold the element. Were one demanded that is never drawn, there would be no staff at all. */
  isDemanded(): boolean {
    return this.mandatory && this.weight > 0;
  }

  equals(other: unknown): boolean {
    return (
      other instanceof DrillRhythmElement &&
      this.weight === other.weight &&
      this.mandatory === other.mandatory &&
      this.startingQuestion === other.startingQuestion &&
      this.rhythmElement.equals(other.rhythmElement)
    );
  }

  toString(): string {
    return `{${this.rhythmElement.toString()}, ${this.weight}, ${this.mandatory}, ${this.startingQuestion}}`;
  }
}
