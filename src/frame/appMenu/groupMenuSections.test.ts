import { expect, test } from "vitest";
import { AppId } from "../../core/AppId";
import { AppSection, appSections } from "../../core/AppSection";
import { groupMenuSections } from "./groupMenuSections";

const { ClassicMode, ArcadeMode, CustomTraining, Achievements, Leaderboards } = AppSection;

test.each([
  {
    home: "as the app has it",
    sections: appSections[AppId.YOSK],
    groups: [
      [ClassicMode, ArcadeMode, CustomTraining],
      [Achievements, Leaderboards],
    ],
  },
  {
    home: "with the pair in the middle",
    sections: [ClassicMode, Leaderboards, Achievements, ArcadeMode],
    groups: [[ClassicMode], [Leaderboards, Achievements], [ArcadeMode]],
  },
  {
    home: "with the pair torn apart",
    sections: [Achievements, ClassicMode, Leaderboards],
    groups: [[Achievements, ClassicMode, Leaderboards]],
  },
  { home: "with the pair alone", sections: [Achievements, Leaderboards], groups: [[Achievements, Leaderboards]] },
  { home: "left empty", sections: [], groups: [] },
])("the menu of a home $home", ({ sections, groups }) => {
  expect(groupMenuSections(sections)).toEqual(groups);
});
