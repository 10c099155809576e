import { KIVDrillType } from "../../src/core/KIVDrillType";
import { Bar } from "../../src/music/rhythm/Bar";
import { MixedMeterHelper } from "../../src/music/rhythm/MixedMeterHelper";
import { itemsOf } from "../../src/music/rhythm/rhythmForTests";
import { getStaffRatio } from "../../src/drills/rhythm/staffRatio";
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
const freePractice = { width: 486, height: 108 };
const decomposition = { ...twoStaves, width: 486, height: 224 };

/** A bar of quarter beats under another voice, as polyrhythms are shown. Most of these meters are no shared ones. */
function polyrhythmOf(title: string, beats: readonly string[]): Piece {
  const meter = new TimeSignature(beats.length, 4, ...beats.flatMap(() => [1, 4]));
  return pieceOf(title, [], {
    ...decomposition,
    change: (staff) => {
      for (const voice of [beats, beats.map(() => "1/4")]) {
        const bar = new Bar(meter, 60, true);
        for (const item of itemsOf(voice.join(" "))) bar.add(item);
        staff.addBar(bar);
      }
    },
  });
}

function markMixedMeters(staff: PositionedStaff): void {
  for (const staffIndex of staff.isTwoStaffSystem() ? [0, 1] : [0]) {
    const [first, second, third] = staff.getBarsOfStaff(staffIndex) as [Bar, Bar, Bar];
    second.setMixedMeterHelper(MixedMeterHelper.getEqualNoteDurationHelper(first.timeSignature, second.timeSignature));
    third.setMixedMeterHelper(MixedMeterHelper.getEqualBeatHelper(second.timeSignature, third.timeSignature));
  }
}

/** The staves that have to look right: every kind of meter, figure and ending, and the sizes in which they appear. */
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
    change: markMixedMeters,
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
  pieceOf(
    "Free practice, full",
    ["4/4: 1/8D 1/16 1/16 1/8D 1/4D 1/8", "1/8R 1/8 1/8DD 1/32 1/16 1/16R 1/8 1/8D 1/16", "1/4D 1/8 1/4DR 1/8"],
    freePractice,
  ),
  pieceOf(
    "Free practice, a meter in each bar",
    ["12/8: 1/4D 1/8 1/8R 1/8 1/2D TIE", "2/4: TIE 1/8D 1/16 1/4", "12/16: 1/8D 1/8 1/16 1/4D", "3/4: 1/4DD 1/16 1/4"],
    freePractice,
  ),
  pieceOf(
    "Free practice, one note in each tuplet",
    [
      "4/4: 3(:2){1/8} 1/4D 7:4{1/16} 1/4DD 7:4{1/16} 1/4DD 5:4{1/16} 1/4 1/16",
      "7:4{1/16} 1/4DD 7:8{1/32} 1/8DD 7:4{1/16} 1/4DDR 7:4{1/16} 1/4DD",
    ],
    freePractice,
  ),
  pieceOf(
    "Free practice, two voices",
    [
      "4/4: 1/8D 1/16 1/16 1/8D 1/4D 1/8",
      "4/4: 1/16 1/16 1/8 3(:2){1/8} 1/8 1/8 1/8 1/8R 1/8 1/16 1/8 1/16",
      "1/8 1/4 1/8 1/16 1/16 1/16 1/16 1/8DD 1/32",
      "5:4{1/16} 1/16 1/16 1/16 1/16 1/16 1/8D 1/16 1/4D 1/8",
    ],
    { ...twoStaves, width: 486, height: 162 },
  ),
  polyrhythmOf("Polyrhythm 7:6", [
    "7:4{1/16} 1/4D 1/16",
    "TIE 7:4{1/16} 1/4 TIE 1/16 1/8",
    "TIE 7:4{1/16} 1/4 1/8D",
    "TIE 7:4{1/16} 1/8D 1/4",
    "TIE 7:4{1/16} 1/8 1/4 TIE 1/16",
    "TIE 7:4{1/16} 1/16 1/4D",
  ]),
  polyrhythmOf("Polyrhythm 5:11", [
    "1/4",
    "TIE 1/4",
    "TIE 5:4{1/16} 1/16 1/4",
    "TIE 1/4",
    "TIE 5:4{1/16} 1/8 1/8D",
    "TIE 1/4",
    "TIE 5:4{1/16} 1/8D 1/8",
    "TIE 1/4",
    "TIE 5:4{1/16} 1/4 1/16",
    "TIE 1/4",
    "TIE 1/4",
  ]),
  pieceOf(
    "Two voices, mixed meters and ties",
    [
      "3/4: 1/4 1/4 1/4 TIE",
      "3/4: 1/2D",
      "6/8: TIE 1/8 1/8 1/8 1/4D",
      "6/8: 1/4D 1/4D TIE",
      "2/4: 1/4 1/4",
      "2/4: TIE 1/2",
    ],
    { ...twoStaves, change: markMixedMeters },
  ),
  pieceOf("Ties over changes of meter", ["2/4: 1/4 1/4 TIE", "3/4: TIE 1/4 1/2 TIE", "12/8: TIE 1/2D 1/2D"]),
  pieceOf("Rest of a whole bar", ["4/4: 1/1R"]),
  pieceOf("No bars, fallout note", [], { change: (staff) => staff.setDisplayFalloutNote(true) }),
];
