/*
 * Sets the beam status of each layout in a bar, and whether its group contains a thirty-second. A
 * first pass groups notes inside beats and tuplets, and later passes join some of these groups
 * into longer ones. All of them write through beamGroup, so the last one to touch a layout wins.
 */
import type { Bar } from "../rhythm/Bar";
import { NoteLength } from "../rhythm/NoteLength";
import { NoteValue } from "../rhythm/NoteValue";
import { TimeSignature } from "../rhythm/TimeSignature";
import { BeamStatus, type NoteValueLayout } from "./NoteValueLayout";

/** Decides which notes of a bar share a beam. */
export function beamNoteValues({ timeSignature }: Bar, layouts: readonly NoteValueLayout[]): void {
  // Has to come first: it writes to every layout and would undo the wider groups of the other
  // passes.
  beamWithinBeats(layouts);
  beamAcrossBeats(timeSignature, layouts);
  if (timeSignature.equals(TimeSignature.TS_4_4)) beamHalvesOfEighths(layouts);
}

function beamWithinBeats(layouts: readonly NoteValueLayout[]): void {
  let group: NoteValueLayout[] = [];
  for (const layout of layouts) {
    const previous = group.at(-1);
    // A rest or a long note is no neighbour to either side, so it ends up in a group of one,
    // without a beam.
    if (previous && !areNeighboursInABeam(previous, layout)) {
      beamGroup(group);
      group = [];
    }
    group.push(layout);
  }
  // No later note closes the last group.
  beamGroup(group);
}

function areNeighboursInABeam(previous: NoteValueLayout, layout: NoteValueLayout): boolean {
  if (!canHaveABeam(previous) || !canHaveABeam(layout)) return false;
  // Inside a tuplet the beats do not matter. A note that does not start it follows another note of
  // the same tuplet.
  if (layout.tuplet) return !layout.isATupletStart;
  // Both ends must agree, so a note that crosses into the next beat stays alone here.
  return !previous.tuplet && previous.startBeat === layout.startBeat && previous.endBeat === layout.endBeat;
}

function canHaveABeam({ noteValue }: NoteValueLayout): boolean {
  return noteValue.isNote() && noteValue.isValueSmallerThan(NoteLength.Quarter);
}

/** Beams short notes over two simple beats together, if one of them crosses from the first beat into the second. */
function beamAcrossBeats(timeSignature: TimeSignature, layouts: readonly NoteValueLayout[]): void {
  // Pairs of beats overlap, but two in a row cannot both match: the first needs a second beat
  // without a note at its start, and the next pair needs one there.
  for (let beat = 1; beat < timeSignature.getNumberOfBeats(); beat++) {
    const next = beat + 1;
    const group = layouts.filter(({ startBeat }) => startBeat === beat || startBeat === next);
    const crossesBeat =
      group[0]?.isAtTheStartOfABeat &&
      group[0].startBeat === beat &&
      group.at(-1)!.isAtTheEndOfABeat &&
      !group.some(({ startBeat, isAtTheStartOfABeat }) => startBeat === next && isAtTheStartOfABeat);
    if (!crossesBeat || !timeSignature.hasRegularBeats(beat, next) || !timeSignature.hasSimpleBeats(beat, next))
      continue;
    // In 2/4, 1/8 1/4 1/8 crosses the beat too, but its quarter rules out a beam.
    const beatFraction = timeSignature.getBeat(beat);
    const areShort = group.every(
      (layout) => canHaveABeam(layout) && !layout.tuplet && layout.noteValue.fraction.isLessThanFraction(beatFraction),
    );
    if (areShort) beamGroup(group);
  }
}

/** Four eighths in either half of a 4/4 bar are one group, unless a tie holds its middle together. */
function beamHalvesOfEighths(layouts: readonly NoteValueLayout[]): void {
  for (const half of [layouts.slice(0, 4), layouts.slice(-4)]) {
    const areEighths = half.every(({ noteValue, tuplet }) => !tuplet && noteValue.equals(NoteValue.EIGHTH));
    // A bar with fewer than four values yields a shorter slice. With a tie from the second to the
    // third eighth, the pairs of the first pass remain.
    if (half.length === 4 && areEighths && !half[1]!.isATieStart) beamGroup(half);
  }
}

/**
 * A later group must cover earlier ones completely, or a First would be left without its Last.
 */
function beamGroup(group: readonly NoteValueLayout[]): void {
  const thirtySecondBeam =
    group.length > 1 && group.some(({ noteValue }) => noteValue.value === NoteLength.ThirtySecond);
  for (const [index, layout] of group.entries()) {
    layout.thirtySecondBeam = thirtySecondBeam;
    if (group.length === 1) layout.beamStatus = BeamStatus.None;
    else if (index === 0) layout.beamStatus = BeamStatus.First;
    else layout.beamStatus = index === group.length - 1 ? BeamStatus.Last : BeamStatus.Inner;
  }
}
