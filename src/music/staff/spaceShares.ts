import { NoteLength } from "../rhythm/NoteLength";
import { hasFlag, type NoteValueLayout } from "./NoteValueLayout";

// Lengths are whole notes.

/** The share of a bar in a staff, or of a beat in a bar: partly by its length, partly by the number of its notes. */
export function getContainerAllocatedSpace(
  length: number,
  count: number,
  totalLength: number,
  totalCount: number,
  countWeight: number,
): number {
  const lengthShare = length / totalLength;
  const countShare = totalCount ? count / totalCount : lengthShare;
  return (1 - countWeight) * lengthShare + countWeight * countShare;
}

/** The share of a note value in a bar or beat: partly by its length, partly the same for all. */
export function getNoteValueAllocatedSpace(
  length: number,
  containerLength: number,
  containerCount: number,
  durationWeight: number,
): number {
  return (durationWeight * length) / containerLength + (1 - durationWeight) / containerCount;
}

/** Whether a note value has the room that its drawing takes. */
export function isAllocatedSpaceEnough(layout: NoteValueLayout, barWidth: number, headWidth: number): boolean {
  return Math.round(barWidth * layout.allocatedSpace) >= getNeededWidth(layout, headWidth);
}

/** From the middle of one note value to that of the next, so that they do not touch. */
export function getNeededWidth(layout: NoteValueLayout, headWidth: number): number {
  return Math.max(headWidth * getNeededHeadWidths(layout), layout.leastSpacePx);
}

function getNeededHeadWidths(layout: NoteValueLayout): number {
  const { noteValue } = layout;
  if (hasFlag(layout)) return [1.2, 1.6, 1.9][noteValue.dotted - 1]!;
  let headWidths = 1;
  if (noteValue.value === NoteLength.Whole) headWidths = 1.2;
  else if (noteValue.isValueSmallerThan(NoteLength.Quarter) && !noteValue.isRest()) headWidths = 0.8;
  if (noteValue.isDotted()) return Math.min(headWidths + 0.4, 1.4);
  if (noteValue.isDoubleDotted()) return Math.min(headWidths + 0.6, 1.6);
  return headWidths;
}
