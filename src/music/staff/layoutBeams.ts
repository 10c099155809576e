import { NoteLength } from "../rhythm/NoteLength";
import { getStemReach } from "./layoutNoteValue";
import { type BoxMark, rectangle } from "./Mark";
import type { StaffMetrics } from "./measureStaff";
import { BeamStatus, type NoteValueLayout } from "./NoteValueLayout";

/** From the stem tops down: the beam of eighths joins all notes of a group, the others those that are short enough. */
const beamLevels = [NoteLength.Eighth, NoteLength.Sixteenth, NoteLength.ThirtySecond];

export function layoutBeams(layouts: readonly NoteValueLayout[], lineY: number, metrics: StaffMetrics): BoxMark[] {
  const { quarterStem, noteStemWidth, singleNoteBeamWidth, beamHeight, beamSpace } = metrics;
  const beams: BoxMark[] = [];
  for (const [level, length] of beamLevels.entries()) {
    let beamLeft = 0;
    for (const [i, layout] of layouts.entries()) {
      const { beamStatus, noteValue, positionPx } = layout;
      if (beamStatus === BeamStatus.None || noteValue.isValueGreaterThan(length)) continue;
      const isFirst = beamStatus === BeamStatus.First || layouts[i - 1]!.noteValue.isValueGreaterThan(length);
      const isLast = beamStatus === BeamStatus.Last || layouts[i + 1]!.noteValue.isValueGreaterThan(length);
      const stemLeft = positionPx + quarterStem.left;
      const stemRight = stemLeft + noteStemWidth;
      if (isFirst) beamLeft = stemLeft;
      if (!isLast) continue;
      const top = lineY - getStemReach(layout, metrics) + level * (beamHeight + beamSpace);
      if (!isFirst) {
        beams.push(rectangle(beamLeft, top, stemRight - beamLeft, beamHeight));
        continue;
      }
      // A note alone on its level has a short beam, towards the note with which it makes up a longer one.
      const pointsRight = beamStatus === BeamStatus.First || (beamStatus === BeamStatus.Inner && layout.isFirstOfAPair);
      const left = pointsRight ? stemLeft : stemRight - singleNoteBeamWidth;
      beams.push(rectangle(left, top, singleNoteBeamWidth, beamHeight));
    }
  }
  return beams;
}
