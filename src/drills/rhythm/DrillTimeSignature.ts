import { readTimeSignature } from "../../music/rhythm/readTimeSignature";
import { membersOf, valueOr } from "../../music/rhythm/storedValues";
import type { TimeSignature } from "../../music/rhythm/TimeSignature";

/** A meter as a drill offers it. */
export class DrillTimeSignature {
  timeSignature: TimeSignature;
  /** The question from which it may appear, counted from 1. 0 means from the start, too. */
  startingQuestion: number;

  constructor(timeSignature: TimeSignature, startingQuestion: number) {
    this.timeSignature = timeSignature;
    this.startingQuestion = startingQuestion;
  }

  static fromJSONObject(object: unknown): DrillTimeSignature {
    const { timeSignature, startingQuestion } = membersOf(object);
    return new DrillTimeSignature(readTimeSignature(timeSignature), valueOr(startingQuestion, 0));
  }

  equals(other: unknown): boolean {
    return (
      other instanceof DrillTimeSignature &&
      this.startingQuestion === other.startingQuestion &&
      this.timeSignature.equals(other.timeSignature)
    );
  }

  toString(): string {
    return `{${this.timeSignature.toString()}, ${this.startingQuestion}}`;
  }
}
