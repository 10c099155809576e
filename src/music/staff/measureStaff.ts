import type { RhythmDisplayStyle } from "../notation/RhythmDisplayStyle";
import { NoteLength } from "../rhythm/NoteLength";
import type { Size } from "./Mark";

export type StaffMetrics = ReturnType<typeof measureStaff>;

/**
 * The sizes and distances of a drawn staff, in whole canvas pixels. All follow from the height of the canvas. A `scale`
 * below 1 makes the symbols smaller and leaves the lines in their places.
 */
export function measureStaff(
  style: RhythmDisplayStyle,
  width: number,
  height: number,
  isTwoStaffSystem: boolean,
  scale = 1,
) {
  const staffHeight = isTwoStaffSystem ? Math.floor(0.48 * height) : height;
  // Low in its band: stems, beams and tuplet numbers stand above the line.
  const vZero = Math.round(0.75 * staffHeight);
  const vZero2ndStaff = Math.round(0.48 * height + 0.75 * staffHeight);

  const head: Size = { width: Math.round(0.24 * scale * staffHeight), height: Math.round(0.18 * scale * staffHeight) };
  const inHeadWidths = (count: number) => Math.round(count * head.width);
  const inHeadHeights = (count: number) => Math.round(count * head.height);
  // However small the staff, a line that is there is seen.
  const inStaffLines = (count: number) => Math.max(1, Math.round(count * head.height * style.getStaffLineHeight()));

  const noteStemWidth = inStaffLines(style.getNoteStemWidth());
  /** The left edge of an upward stem and its foot, from the middle of the head. */
  const getStem = (length: NoteLength) => ({
    // The head lies on whole pixels, so that its true middle may be half a pixel further right.
    left: Math.round(head.width * style.getNoteStemXDelta(length) + (head.width % 2) / 2 - noteStemWidth / 2),
    foot: inHeadHeights(style.getNoteStemYDelta(length)),
  });
  return {
    style,
    width,
    height,
    isTwoStaffSystem,
    staffHeight,
    /** The height of each staff's line, the upper staff first. */
    lines: isTwoStaffSystem ? [vZero, vZero2ndStaff] : [vZero],

    staffLineHeight: inStaffLines(1),
    barLineHeight: inHeadHeights(1.28),
    barLineWidth: inStaffLines(style.getBarLineWidth()),
    endBarLineWidth: inStaffLines(style.getEndBarLineWidth()),
    endBarLineSpaceWidth: inStaffLines(style.getEndBarLineSpaceWidth()),
    barLineAtEndSpaceAfter: inHeadWidths(0.25),

    bracketHook: { width: Math.floor(1.5 * head.height), height: head.height } satisfies Size,
    bracketBarWidth: inHeadHeights(style.getTwoStaffBracketBarLineWidth()),
    bracketSpaceWidth: inHeadHeights(style.getTwoStaffBracketSpaceWidth()),

    percussionClef: { width: head.width, height: Math.floor(1.5 * head.width) } satisfies Size,
    percussionClefWidth: inHeadWidths(1.8),
    blankClefWidth: inHeadWidths(0.2),

    digit: { width: head.height, height: inHeadHeights(1.55) } satisfies Size,
    timeSignatureWidth: head.height,
    twoDigitsTimeSignatureWidth: inHeadHeights(1.6),
    /** Between a bar line and the meter behind it. */
    timeSignatureSpaceBefore: inHeadHeights(0.3),

    head,
    dot: head,
    halfStem: getStem(NoteLength.Half),
    quarterStem: getStem(NoteLength.Quarter),
    noteStemWidth,
    noteStemHeight: inHeadHeights(2.14),
    thirtySecondNoteStemHeight: inHeadHeights(2.61),
    flag: { width: Math.floor(1.6 * head.width), height: Math.floor(2.4 * head.width) } satisfies Size,
    flagYDelta: inHeadHeights(0.02),

    beamHeight: inHeadHeights(0.32),
    beamSpace: inHeadHeights(0.16),
    /** Stems that end in a beam are shorter than those that carry a flag. */
    beamStemHeightReduction: inHeadHeights(0.16),
    singleNoteBeamWidth: inHeadHeights(0.6),

    rest: { width: head.width, height: inHeadWidths(2.1) } satisfies Size,
    /** How far the middle of a tall rest is above the line. */
    restYDelta: inHeadWidths(0.6),
    smallRest: head,
    /** A rest makes room for the flag of the note before it. */
    restCollisionDelta: inHeadWidths(0.25),

    barStartDelta: head.width,
    falloutNoteSpace: inHeadWidths(1.2),

    cursorLeftSpaceBeforeStartNote: inHeadWidths(0.75),
    cursorLeftSpaceBeforeNextNote: inHeadWidths(0.6),
    cursorLeftSpaceBeforeNextBar: inHeadWidths(0.3),
    cursorMinRightSpaceAfterLastNote: inHeadWidths(0.75),
    cursorMinRightSpaceAfterStartNoteBig: head.width,
    cursorTopDelta: inHeadHeights(0.75),
  };
}
