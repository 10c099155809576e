import { createStaff } from "../../../drills/kiv/writing/staves";
import { tellWhyRefused } from "../../../drills/kiv/writing/tellWhyRefused";
import type { DrillRhythmElement } from "../../../drills/rhythm/DrillRhythmElement";
import { RhythmInputHelper } from "../../../music/input/RhythmInputHelper";
import { Bar } from "../../../music/rhythm/Bar";
import { Cursor } from "../../../music/rhythm/Cursor";
import type { MusicItem } from "../../../music/rhythm/MusicItem";
import { NoteValue } from "../../../music/rhythm/NoteValue";
import { RhythmElement } from "../../../music/rhythm/RhythmElement";
import { TimeSignature } from "../../../music/rhythm/TimeSignature";
import type { PositionedStaff } from "../../../music/staff/PositionedStaff";
import type { EditorWarning } from "../EditorWarning";
import type { RhythmElementPage } from "./RhythmElementPage";

/** One bar that begins with the element and is blank behind it. */
export function buildRhythmElementStaff(timeSignature: TimeSignature, element?: RhythmElement): PositionedStaff {
  // Some classic drills have a note that is longer than their bars, only to offer it on the wheel.
  const isTooLong = element?.isSimple() === true && element.fraction.isGreaterThanFraction(timeSignature);
  const bar = new Bar(isTooLong ? TimeSignature.TS_4_4 : timeSignature);
  bar.setDisplayTimeSignature(!isTooLong);
  bar.clearAndFillWithBlanks();
  const cursor = new Cursor(bar.timeSignature);
  for (const item of element?.elements ?? []) bar.addElementAtCursor(cursor, item);
  return createStaff([bar], false);
}

const isBlank = (item: MusicItem) => item instanceof NoteValue && item.isBlank();

/** The writing of one element of a page, or of a new one. The page is changed by `finish` alone. */
export class RhythmElementEdit {
  readonly staff: PositionedStaff;
  readonly input = new RhythmInputHelper({
    shouldRhythmInputHelperBeActive: () => true,
    onCantAddElement: tellWhyRefused,
  });

  constructor(
    private readonly page: RhythmElementPage,
    readonly edited?: DrillRhythmElement,
  ) {
    this.staff = buildRhythmElementStaff(page.timeSignature, edited?.rhythmElement);
    this.input.setStaff(this.staff, true);
    this.input.moveCursorBehindLastItem();
  }

  /** Hands what is written to the page, or says why it is no element. */
  finish(): EditorWarning | undefined {
    const { elements, timeSignature } = this.staff.getBar(0, 0);
    const items = elements.slice(0, elements.findLastIndex((item) => !isBlank(item)) + 1);
    if (items.some(isBlank)) return { key: "custom_drill_invalid_rhythm_element" };
    const end = new Cursor(timeSignature);
    for (const item of items) end.moveForward(item);
    // An empty tuplet alone is an element: the other elements fill it.
    if (end.tuplet && items.length > 1) return { key: "custom_drill_partial_tuplet_in_rhythm_element" };
    const element = new RhythmElement(...items);
    return element.isValid() ? this.page.put(element, this.edited) : { key: "custom_drill_empty_rhythm_element" };
  }
}
