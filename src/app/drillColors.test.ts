import { expect, test } from "vitest";
import { AppId } from "../core/AppId";
import { Colors } from "../core/theme/Colors";
import { CustomProgramColor } from "../core/CustomProgramColor";
import { DrillMode } from "../core/DrillMode";
import { ThemeMode } from "../core/theme/ThemeMode";
import type { CustomProgram } from "../drills/custom/CustomProgram";
import type { DrillProps } from "../drills/DrillProps";
import { getDrillAccentColor, getDrillActionBarColor } from "./drillColors";

const { Common } = Colors;
const { ZAV, KIV, YOSK } = AppId;
const programDrill = (color: number) =>
  ({ app: KIV, type: DrillMode.CustomProgramDrill, customProgram: { color } as CustomProgram }) as DrillProps;

test.each<{ drill: string; props: DrillProps; header: string; accent: string }>([
  {
    drill: "classic",
    props: { app: KIV, type: DrillMode.Classic, level: 4, chapter: 1, drill: 1 },
    header: Common.SuiteOrange,
    accent: Common.SuiteSecondaryOrange,
  },
  {
    drill: "easy chord",
    props: { app: ZAV, type: DrillMode.Easy, chapter: 4, drill: 1 },
    header: Common.SuiteGreen,
    accent: Common.SuiteSecondaryGreen,
  },
  {
    drill: "easy scale",
    props: { app: ZAV, type: DrillMode.Easy, chapter: 12, drill: 5 },
    header: Common.SuiteBlue,
    accent: Common.SuiteSecondaryBlue,
  },
  {
    drill: "arcade",
    props: { app: YOSK, type: DrillMode.Arcade, drill: 1 },
    header: Common.SuiteArcadeBlue,
    accent: Common.SuiteSecondaryArcadeBlue_Dark,
  },
  {
    drill: "program",
    props: programDrill(CustomProgramColor.Arcade),
    header: Common.SuiteArcadeBlue,
    accent: Common.SuiteSecondaryArcadeBlue_Dark,
  },
  {
    drill: "program from a later version",
    props: programDrill(6),
    header: Common.SuiteRed,
    accent: Common.SuiteSecondaryRed,
  },
])("a drill wears the colours of its place: $drill", ({ props, header, accent }) => {
  expect(getDrillActionBarColor(props, ThemeMode.Dark)).toBe(header);
  expect(getDrillAccentColor(props, ThemeMode.Dark)).toBe(accent);
});
