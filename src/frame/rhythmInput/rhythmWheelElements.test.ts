import { expect, test } from "vitest";
import { DrillConfig } from "../../drills/rhythm/DrillConfig";
import { RhythmElement } from "../../music/rhythm/RhythmElement";
import { itemsOf } from "../../music/rhythm/rhythmForTests";
import { TimeSignature } from "../../music/rhythm/TimeSignature";
import { getRhythmInputWheelLayout } from "./getRhythmInputWheelLayout";
import { RhythmWheelButtonId } from "./RhythmWheelButtonId";
import { getRhythmWheelButtons, type RhythmWheelPage } from "./rhythmWheelElements";

/** The wheel of a drill in which these items occur, or of one that offers everything. */
function describeWheel(rhythm: string | undefined, page: RhythmWheelPage) {
  const config = new DrillConfig();
  if (rhythm) {
    config.addTimeSignature(TimeSignature.TS_4_4);
    config.addRhythmElement(TimeSignature.TS_4_4, new RhythmElement(...itemsOf(rhythm)), 1);
  }
  const { mainWheel, smallWheel } = getRhythmWheelButtons(getRhythmInputWheelLayout(rhythm ? config : undefined), page);
  const name = (ids: readonly RhythmWheelButtonId[]) => ids.map((id) => RhythmWheelButtonId[id]).join(" ");
  return { main: name(mainWheel), small: name(smallWheel) };
}

const signs = "Rests Dot DoubleDot Tie Tuplets";

test.each([
  {
    rhythm: undefined,
    page: "notes",
    main: "QuarterNote EighthNote SixteenthNote ThirtySecondNote WholeNote HalfNote",
    small: signs,
  },
  {
    rhythm: undefined,
    page: "rests",
    main: "QuarterRest EighthRest SixteenthRest ThirtySecondRest WholeRest HalfRest",
    small: signs,
  },
  {
    rhythm: "1/2 1/4D 1/8 1/8R 1/4R",
    page: "notes",
    main: "QuarterNote EighthNote EighthRest QuarterRest Dot HalfNote",
    small: "",
  },
  // Without a quarter the longest note begins, and none comes twice.
  { rhythm: "1/1 1/2 3(:2){1/8}", page: "notes", main: "WholeNote HalfNote EighthNote Tuplet3To2", small: "" },
] as const)("the $page of a wheel for $rhythm: $main", ({ rhythm, page, main, small }) => {
  expect(describeWheel(rhythm, page)).toEqual({ main, small });
});
