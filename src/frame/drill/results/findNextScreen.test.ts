import { expect, test } from "vitest";
import { AppId } from "../../../core/AppId";
import { DrillMode } from "../../../core/DrillMode";
import { CustomDrill } from "../../../drills/custom/CustomDrill";
import { programDrillPropsForTests, programForTests } from "../../../drills/custom/programForTests";
import type { DrillProps } from "../../../drills/DrillProps";
import { findNextScreen } from "./findNextScreen";

const classic = (level: number, chapter: number, drill: number): DrillProps => ({
  ...{ app: AppId.ZAV, type: DrillMode.Classic },
  ...{ level, chapter, drill },
});
const easy = (chapter: number, drill: number): DrillProps => ({ app: AppId.ZAV, type: DrillMode.Easy, chapter, drill });

/** A program of the drills a1, a2 and b1, with the chapters a and b or without. */
function inProgram(drill: string, withChapters: boolean): DrillProps {
  const program = programForTests(withChapters ? { a: ["a1", "a2"], b: ["b1"] } : ["a1", "a2", "b1"]);
  return programDrillPropsForTests(program, drill, new CustomDrill(AppId.KIV));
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
