import { KIVDrillType } from "../../src/core/KIVDrillType";
import { MixedMeterHelper } from "../../src/music/rhythm/MixedMeterHelper";
import { getStaffRatio } from "../../src/music/rhythm/staffRatio";
import { TimeSignature } from "../../src/music/rhythm/TimeSignature";
import type { PositionedStaff } from "../../src/music/staff/PositionedStaff";
import { staffOf } from "../../src/music/staff/staffForTests";

export interface Piece {
  readonly title: string;
  readonly width: number;
  readonly height: number;
  readonly staff: PositionedStaff;
}

/** As high as a drill makes its staves of that width, unless a height is given. */
function pieceOf(
  title: string,
  bars: readonly string[],
  { width = 500, height = 0, change = (_staff: PositionedStaff): void => undefined, isTwoStaffSystem = false } = {},
): Piece {
  const staff = staffOf(bars, isTwoStaffSystem);
  change(staff);
  staff.done();
  const type = isTwoStaffSystem ? KIVDrillType.TwoVoiceRhythmReading : KIVDrillType.RhythmReading;
  const ratio = getStaffRatio(type, staff.getMaxNumberOfNoteValuesPerStaff(), staff.isFalloutNoteDisplayed());
  return { title, width, height: height || Math.round(width / ratio), staff };
}

const twoStaves = { isTwoStaffSystem: true };

/** What has to look right: every kind of meter, figure and ending, and the sizes in which staves appear. */
export const pieces: readonly Piece[] = [
  pieceOf("Quarters and eighths", ["4/4: 1/4 1/8 1/8 1/2", "1/8 1/8 1/8 1/8 1/4 1/4R"]),
  pieceOf("Every length", ["4/4: 1/1", "1/2 1/4 1/8 1/16 1/32 1/32"]),
  pieceOf("Every rest", ["4/4: 1/1R", "1/2R 1/4R 1/8R 1/16R 1/32R 1/32"]),
  pieceOf("Dots", ["4/4: 1/4D 1/8 1/8D 1/16 1/4", "1/2D 1/8DD 1/32", "1/4DD 1/16 1/4DR 1/8"]),
  pieceOf("Sixteenths", ["2/4: 1/16 1/16 1/8 1/8 1/16 1/16", "1/16 1/8 1/16 1/8D 1/16", "1/16 1/8 1/8 1/8 1/16"]),
  pieceOf("Thirty-seconds", ["2/4: 1/8 1/32 1/32 1/16 1/16 1/32 1/32 1/8", "1/32 1/32 1/32 1/32 1/8 1/4"]),
  pieceOf("Flags and rests", ["4/4: 1/8 1/8R 1/8R 1/8 1/16 1/8R 1/16 1/4", "1/16R 1/8D 1/4 1/32 1/16DR 1/8R 1/4"]),
  pieceOf("Compound", ["6/8: 1/4D 1/8 1/8 1/8", "1/4 1/8 1/8D 1/16 1/8", "1/8 1/16 1/8D 1/16 1/16 1/16 1/16 1/8"]),
  pieceOf("Irregular", ["7/8 (2+2+3): 1/8 1/8 1/4 1/8 1/8 1/8", "5/8 (3+2): 1/4 1/8 1/8 1/8"]),
  pieceOf("Two digits", ["12/8: 1/8 1/8 1/8 1/4 1/8 1/4D 1/8 1/8 1/8", "12/16: 1/16 1/16 1/16 1/8D 1/8 1/16 1/8D"]),
  pieceOf("Tuplets", [
    "4/4: 3(:2){1/8} 1/8 1/8 1/8 1/4 3(:2){1/4} 1/4 1/4 1/4",
    "3(:2){1/8} 1/4 1/8 3(:2){1/8} 1/8R 1/8 1/8 5:4{1/16} 1/16 1/16 1/16 1/16 1/16 1/4",
  ]),
  pieceOf("More tuplets", [
    "2/4: 6(:4){1/16} 1/16 1/16 1/16 1/16 1/16 1/16 7:8{1/32} 1/32 1/32 1/32 1/32 1/32 1/32 1/32",
    "3(:2){1/4} 1/2 1/4",
  ]),
  pieceOf("Duplets", ["6/8: 2(:3){1/8} 1/8 1/8 4(:6){1/16} 1/16 1/16 1/16 1/16", "2(:3){1/4} 1/4 1/4"]),
  pieceOf("Ties", ["4/4: 1/4 1/8 1/8 TIE 1/8 1/8 1/4 TIE", "TIE 1/4 TIE 1/16 1/16 1/8 1/2 TIE", "TIE 1/1"]),
  pieceOf("Fallout note", ["4/4: 1/4 1/4 1/4 1/4", "1/4 1/8 1/8 1/2 TIE"], {
    change: (staff) => staff.setDisplayFalloutNote(true),
  }),
  pieceOf("End, no clef", ["3/4: 1/4 1/4 1/4", "1/2D"], {
    change: (staff) => {
      staff.setDisplayEndBarLine(true);
      staff.setDisplayPercussionClef(false);
    },
  }),
  pieceOf("Next meter announced", ["4/4: 1/4 1/4 1/4 1/4", "1/4 1/8 1/8 1/2 TIE"], {
    change: (staff) => staff.setCautionaryTimeSignature(TimeSignature.TS_6_8),
  }),
  pieceOf("Mixed meters", ["3/4: 1/4 1/4 1/4", "6/8: 1/8 1/8 1/8 1/4D", "2/4: 3(:2){1/8} 1/8 1/8 1/8 1/4"], {
    change: (staff) => {
      const [first, second, third] = staff.getBars().map(({ timeSignature }) => timeSignature);
      staff.getBar(0, 1).setMixedMeterHelper(MixedMeterHelper.getEqualNoteDurationHelper(first!, second!));
      staff.getBar(0, 2).setMixedMeterHelper(MixedMeterHelper.getEqualBeatHelper(second!, third!));
    },
  }),
  pieceOf("Twenty notes", [
    "4/4: 1/16 1/16 1/16 1/16 1/8 1/8 1/16 1/16 1/8 1/4",
    "1/8 1/16 1/16 1/8 1/8 1/8 1/8 1/8D 1/16",
  ]),
  pieceOf("Two voices", ["4/4: 1/4 1/8 1/8 1/2", "4/4: 1/2 1/4 1/4", "1/8 1/8 1/8 1/8 1/4 1/4R", "1/1"], twoStaves),
  pieceOf(
    "Two voices, tuplets and ties",
    ["2/4: 3(:2){1/8} 1/8 1/8 1/8 1/4 TIE", "2/4: 1/8 1/8 1/16 1/16 1/8", "TIE 1/8 1/8 1/4", "3(:2){1/4} 1/4 1/4 1/4"],
    twoStaves,
  ),
  pieceOf("Card", ["4/4: 1/4 1/8 1/8 1/4D 1/8"], { width: 288, height: 70 }),
  pieceOf("Tutorial", ["4/4: 1/4 1/8 1/8 1/4D 1/8"], { width: 360, height: 120 }),
  pieceOf("Smallest", ["4/4: 1/16 1/16 1/8 1/8D 1/16 1/4 1/4", "1/8 1/8 1/4 TIE 1/8 1/8 1/4"], {
    width: 360,
    height: 48,
  }),
  pieceOf("Largest", ["4/4: 1/4 1/8 1/8 1/8D 1/16 1/4"], { width: 900, height: 240 }),
];
