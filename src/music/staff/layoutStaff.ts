import type { Voice } from "./allocateSpace";
import { analyseNoteValues } from "./analyseNoteValues";
import { beamNoteValues } from "./beamNoteValues";
import { layoutBarLine } from "./layoutBarLine";
import { getFalloutNoteX } from "./layoutClosing";
import { layoutFrame } from "./layoutFrame";
import { layoutVoice } from "./layoutVoice";
import type { Mark, Size } from "./Mark";
import type { StaffMetrics } from "./measureStaff";
import { placeBars, placeNoteValues } from "./placeBars";
import { placeBeats } from "./placeBeats";
import type { PositionedStaff } from "./PositionedStaff";

/**
 * Works out all that is drawn of a staff, and tells the staff where its notes and beats are. `measureTupletText` knows
 * the size of a printed number.
 */
export function layoutStaff(
  staff: PositionedStaff,
  metrics: StaffMetrics,
  measureTupletText: (text: string) => Size,
): { staffLines: readonly Mark[]; marks: readonly Mark[] } {
  const voices = getVoices(staff);
  const frame = layoutFrame(staff, metrics);
  const places = placeBars(voices, frame, metrics);
  for (const [staffIndex, voice] of voices.entries()) {
    placeNoteValues(voice, places, metrics);
    recordPositions(staff, staffIndex, voice, metrics);
  }
  placeBeats(staff, voices, places, measureTupletText, metrics);

  const { lines, barLineWidth } = metrics;
  const hasFalloutNote = staff.isFalloutNoteDisplayed();
  const marks = [
    ...frame.marks,
    ...places.slice(1).map(({ start }) => layoutBarLine(start - Math.floor(barLineWidth / 2), metrics)),
    ...voices.flatMap((voice, i) => layoutVoice(voice, places, lines[i]!, hasFalloutNote, measureTupletText, metrics)),
  ];
  return { staffLines: frame.staffLines, marks };
}

function getVoices(staff: PositionedStaff): Voice[] {
  const staves = staff.isTwoStaffSystem() ? [staff.getBarsOfStaff(0), staff.getBarsOfStaff(1)] : [staff.getBars()];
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
    for (const [i, bar] of bars.entries()) beamNoteValues(bar, layouts[i]!);
    return { bars, layouts };
  });
}

function recordPositions(staff: PositionedStaff, staffIndex: number, { layouts }: Voice, metrics: StaffMetrics): void {
  const lineY = metrics.lines[staffIndex]!;
  const noteValues = layouts.flat();
  const struckNotes = noteValues.filter(({ noteValue, isATieEnd }) => noteValue.isNote() && !isATieEnd);
  for (const [positions, placed] of [
    [staff.getNoteValuePositions(staffIndex), noteValues],
    [staff.getNonSilentNoteValuePositions(staffIndex), struckNotes],
  ] as const) {
    for (const [i, { positionPx }] of placed.entries()) positions[i]!.set(positionPx, lineY);
    if (staff.isFalloutNoteDisplayed()) positions.at(-1)?.set(getFalloutNoteX(metrics), lineY);
  }
}
