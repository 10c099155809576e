/*
 * Turns a staff into marks, and writes the places of its notes back to it. The note layouts of
 * each voice are shared, mutable state: they are analysed and beamed first, then get their
 * positions, and only then can they be recorded and drawn. Symbol size is settled before anything
 * is placed, and all later steps use the fitted metrics, not the full size.
 */
import type { Voice } from "./allocateSpace";
import { analyseNoteValues } from "./analyseNoteValues";
import { beamNoteValues } from "./beamNoteValues";
import { fitSymbols } from "./fitSymbols";
import { layoutBarLine } from "./layoutBarLine";
import { getFalloutNoteX } from "./layoutClosing";
import { layoutFrame } from "./layoutFrame";
import { layoutMixedMeterHelper } from "./layoutMixedMeterHelper";
import { getOpeningBracketX, type MeasureTupletText } from "./layoutTuplet";
import { layoutVoice } from "./layoutVoice";
import type { Mark } from "./Mark";
import type { StaffMetrics } from "./measureStaff";
import { type BarPlace, getBarRestX, placeBars, placeNoteValues } from "./placeBars";
import { placeBeats } from "./placeBeats";
import type { PositionedStaff } from "./PositionedStaff";

/**
 * Works out all that is drawn of a staff, and tells the staff where its notes and beats are. The metrics that it answers
 * with are smaller than `fullSize` when there is no room for that.
 */
export function layoutStaff(
  staff: PositionedStaff,
  fullSize: StaffMetrics,
  measureTupletText: MeasureTupletText,
): { metrics: StaffMetrics; staffLines: readonly Mark[]; marks: readonly Mark[] } {
  const voices = getVoices(staff);
  const metrics = fitSymbols(staff, voices, fullSize, measureTupletText);
  // Binds the fitted metrics, so that tuplet numbers are measured at the size at which they are
  // drawn.
  const measureText = (text: string) => measureTupletText(text, metrics);
  const frame = layoutFrame(staff, metrics);
  const places = placeBars(voices, frame, metrics);
  for (const [staffIndex, voice] of voices.entries()) {
    placeNoteValues(voice, places, metrics);
    recordPositions(staff, staffIndex, voice, places, metrics);
  }
  placeBeats(staff, voices, places, measureText, metrics);

  const { lines, barLineWidth } = metrics;
  const hasFalloutNote = staff.isFalloutNoteDisplayed();
  const marks = [
    ...frame.marks,
    ...places.slice(1).map(({ start }) => layoutBarLine(start - Math.floor(barLineWidth / 2), metrics)),
    ...voices.flatMap((voice, i) => layoutVoice(voice, places, lines[i]!, hasFalloutNote, measureText, metrics)),
    // Like a tempo, it holds for both staves and stands above the upper one. Between them the bar line is in its way.
    ...places.flatMap(({ start }, i) => {
      const helper = voices.map(({ bars }) => bars[i]!.mixedMeterHelper).find(Boolean);
      // Without an opening bracket the limit is Infinity, and the mark is not moved to the left.
      const bracketX = getOpeningBracketX(voices[0]!.layouts[i]!, metrics) ?? Infinity;
      return helper ? layoutMixedMeterHelper(helper, start, lines[0]!, bracketX, metrics) : [];
    }),
  ];
  return { metrics, staffLines: frame.staffLines, marks };
}

function getVoices(staff: PositionedStaff): Voice[] {
  const staves = staff.isTwoStaffSystem() ? [staff.getBarsOfStaff(0), staff.getBarsOfStaff(1)] : [staff.getBars()];
  // A single staff is compared with itself, and so passes the check.
  const [upper, lower = upper] = staves;
  const areConsistent =
    upper!.length === lower!.length &&
    upper!.every(
      (bar, i) =>
        bar.timeSignature.equals(lower![i]!.timeSignature) &&
        bar.displayTimeSignature === lower![i]!.displayTimeSignature,
    );
  if (!areConsistent) throw new Error(`Bars are inconsistent to be rendered on two staves: ${staff.toString()}`);
  return staves.map((bars) => {
    const layouts = analyseNoteValues(bars);
    // Beaming changes the layouts in place. Entry i of `layouts` has to belong to bar i, which
    // later steps rely on too.
    for (const [i, bar] of bars.entries()) beamNoteValues(bar, layouts[i]!);
    return { bars, layouts };
  });
}

function recordPositions(
  staff: PositionedStaff,
  staffIndex: number,
  { layouts }: Voice,
  places: readonly BarPlace[],
  metrics: StaffMetrics,
): void {
  const lineY = metrics.lines[staffIndex]!;
  const noteValues = layouts.flat();
  // Rests and the notes that a tie merely prolongs are left out, as they start no sound.
  const struckNotes = noteValues.filter(({ noteValue, isATieEnd }) => noteValue.isNote() && !isATieEnd);
  for (const [positions, placed] of [
    [staff.getNoteValuePositions(staffIndex), noteValues],
    [staff.getNonSilentNoteValuePositions(staffIndex), struckNotes],
  ] as const) {
    for (const [i, { positionPx }] of placed.entries()) positions[i]!.set(positionPx, lineY);
    // The fallout note has the last entry of either list. It is set after the loop, and an empty
    // list is left alone.
    if (staff.isFalloutNoteDisplayed()) positions.at(-1)?.set(getFalloutNoteX(metrics), lineY);
  }
  // A bar that shows a bar rest contributes the place of that rest instead of those of its note
  // values.
  const printedXs = layouts.flatMap(
    (bar, i) => getBarRestX(bar, places[i]!, metrics) ?? bar.map(({ positionPx }) => positionPx),
  );
  staff.setPrintedXs(staffIndex, printedXs);
}
