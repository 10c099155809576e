import { NoteLength } from "../rhythm/NoteLength";
import type { NoteValue } from "../rhythm/NoteValue";
import { type BoxMark, centredPicture, picture, rectangle } from "./Mark";
import type { StaffMetrics } from "./measureStaff";
import { BeamStatus, hasFlag, type Stem } from "./NoteValueLayout";

/** How much higher the dot of a rest is than that of a note, in heights of a head. A whole rest hangs from the line. */
const restDotHeights: Readonly<Record<NoteLength, number>> = {
  [NoteLength.Whole]: -0.66,
  [NoteLength.Half]: 0,
  [NoteLength.Quarter]: 0.6,
  [NoteLength.Eighth]: 0.4,
  [NoteLength.Sixteenth]: 1.02,
  [NoteLength.ThirtySecond]: 1,
};

/** A note or rest around a place on the line. Blanks are not drawn. */
export function layoutNoteValue(stem: Stem, x: number, lineY: number, metrics: StaffMetrics): BoxMark[] {
  const { noteValue } = stem;
  if (noteValue.isBlank()) return [];
  const marks = noteValue.isRest() ? [layoutRest(noteValue, x, lineY, metrics)] : layoutNote(stem, x, lineY, metrics);
  marks.push(...layoutDots(stem, x, lineY - getDotHeight(noteValue, metrics), metrics));
  return marks;
}

/** The head with its stem and flag. */
export function layoutNote(stem: Stem, x: number, y: number, metrics: StaffMetrics): BoxMark[] {
  const { noteValue } = stem;
  const headLength = Math.min(noteValue.value, NoteLength.Quarter) as NoteLength;
  const marks: BoxMark[] = [centredPicture(`head ${headLength}`, x, y, metrics.head)];
  if (noteValue.value === NoteLength.Whole) return marks;

  const { left, foot } = getStemPlace(noteValue, metrics);
  const height = getStemHeight(stem, metrics);
  marks.push(rectangle(x + left, y - foot - height, metrics.noteStemWidth, height));
  if (hasFlag(stem)) {
    const { flag, noteStemWidth, flagYDelta } = metrics;
    const flagX = x + left + Math.round((noteStemWidth - flag.width) / 2);
    marks.push(picture(`flag ${noteValue.value}`, flagX, y + flagYDelta - flag.height, flag));
  }
  return marks;
}

function layoutRest(
  { value }: NoteValue,
  x: number,
  y: number,
  { rest, restYDelta, smallRest }: StaffMetrics,
): BoxMark {
  const isSmall = value === NoteLength.Whole || value === NoteLength.Half;
  return centredPicture(`rest ${value}`, x, isSmall ? y : y - restYDelta, isSmall ? smallRest : rest);
}

export function layoutDots(stem: Stem, x: number, y: number, metrics: StaffMetrics): BoxMark[] {
  return getDotXs(stem, metrics).map((dotX) => centredPicture("dot", x + dotX, y, metrics.dot));
}

/** How far the head, the flag and the dots of a note reach to the right, from the middle of the head. */
export function getRightEdge(stem: Stem, metrics: StaffMetrics): number {
  const { head, quarterStem } = metrics;
  const lastDotX = getDotXs(stem, metrics).at(-1);
  if (lastDotX) return lastDotX + Math.round(0.14 * head.height);
  if (hasFlag(stem)) return quarterStem.left + Math.round(0.8 * head.height);
  return Math.round((stem.noteValue.value === NoteLength.Whole ? 0.57 : 0.4) * head.height);
}

/** The middles of the dots, from the middle of the head. */
function getDotXs(stem: Stem, metrics: StaffMetrics): number[] {
  const { noteValue } = stem;
  if (!noteValue.isDotted() && !noteValue.isDoubleDotted()) return [];
  const { head, style, quarterStem } = metrics;
  const besideHead = Math.round(head.height * style.getDotXDelta(noteValue));
  // The end of a flag hangs where the dot of a plain note stands.
  const first = hasFlag(stem) ? Math.max(besideHead, quarterStem.left + Math.round(head.height)) : besideHead;
  const second = first + Math.round(head.height * style.getAdditionalDotXDelta(noteValue));
  return noteValue.isDotted() ? [first] : [first, second];
}

/** Above the line, since a dot never lies on it. Rests have theirs in the space where they begin. */
function getDotHeight(noteValue: NoteValue, { head, style }: StaffMetrics): number {
  const height = head.height * style.getDotYDelta(noteValue);
  return Math.round(noteValue.isRest() ? height + restDotHeights[noteValue.value] * head.height : height);
}

function getStemPlace({ value }: NoteValue, { halfStem, quarterStem }: StaffMetrics) {
  return value === NoteLength.Half ? halfStem : quarterStem;
}

function getStemHeight({ noteValue, beamStatus, thirtySecondBeam }: Stem, metrics: StaffMetrics): number {
  const isLong = thirtySecondBeam || noteValue.value === NoteLength.ThirtySecond;
  const height = isLong ? metrics.thirtySecondNoteStemHeight : metrics.noteStemHeight;
  return beamStatus === BeamStatus.None ? height : height - metrics.beamStemHeightReduction;
}

/** How high above the line a stem ends. Rests and blanks count as if they had one. */
export function getStemReach(stem: Stem, metrics: StaffMetrics): number {
  return getStemPlace(stem.noteValue, metrics).foot + getStemHeight(stem, metrics);
}
