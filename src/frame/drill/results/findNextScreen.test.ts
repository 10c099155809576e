import { expect, test } from "vitest";
import { AppId } from "../../../core/AppId";
import { DrillMode } from "../../../core/DrillMode";
import type { CustomProgram } from "../../../drills/custom/CustomProgram";
import type { DrillProps } from "../../../drills/DrillProps";
import { findNextScreen } from "./findNextScreen";

const classic = (level: number, chapter: number, drill: number): DrillProps => ({
  ...{ app: AppId.ZAV, type: DrillMode.Classic },
  ...{ level, chapter, drill },
});
const easy = (chapter: number, drill: number): DrillProps => ({ app: AppId.ZAV, type: DrillMode.Easy, chapter, drill });

const drillOf = (uid: string) => ({ uid, getCustomDrill: () => expect.unreachable() });
const chapterOf = (uid: string) => ({ uid, getDrillNumber: () => expect.unreachable() });
/** A program of the drills a1, a2 and b1, with the chapters a and b or without. */
function inProgram(drill: string, withChapters: boolean): DrillProps {
  const drills = ["a1", "a2", "b1"];
  const next = drills[drills.indexOf(drill) + 1];
  const customProgram = {
    uid: "p",
    getNextDrill: () => next && drillOf(next),
    getDrillChapter: (uid: string) => (withChapters ? chapterOf(uid.charAt(0)) : undefined),
  } as unknown as CustomProgram;
  const customProgramChapter = withChapters ? chapterOf(drill.charAt(0)) : undefined;
  return {
    ...{ app: AppId.KIV, type: DrillMode.CustomProgramDrill },
    ...{ customProgram, customProgramChapter, customProgramDrill: drillOf(drill) },
  };
}

test.each([
  { from: classic(1, 1, 1), to: { path: "/zavelin/classic/1/1/2" } },
  { from: classic(1, 7, 4), to: { path: "/zavelin/classic/2/1" } },
  { from: classic(4, 6, 8), to: { endOfTheLine: "no_next_drill" } },
  { from: easy(1, 3), to: { path: "/zavelin/easy/2" } },
  { from: easy(12, 5), to: { endOfTheLine: "no_next_drill_easy" } },
  { from: inProgram("a1", true), to: { path: "/kivrel/customtraining/customprogram/p/chapter/a/drill/a2" } },
  { from: inProgram("a2", true), to: { path: "/kivrel/customtraining/customprogram/p/chapter/b" } },
  { from: inProgram("a2", false), to: { path: "/kivrel/customtraining/customprogram/p/drill/b1" } },
  { from: inProgram("b1", true), to: { endOfTheLine: "no_next_drill_custom_program" } },
  { from: { app: AppId.ZAV, type: DrillMode.Arcade, drill: 1 } as const, to: undefined },
])("after a drill the way leads to $to", ({ from, to }) => {
  expect(findNextScreen(from)).toEqual(to);
});
