import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { DataStore } from "../../core/stores/DataStore";
import type { CustomProgramDrillProps } from "../DrillProps";
import type { CustomDrill } from "./CustomDrill";
import { CustomProgram } from "./CustomProgram";
import { CustomProgramChapter } from "./CustomProgramChapter";
import { CustomProgramDrill } from "./CustomProgramDrill";

/**
 * The program "p" of the signed-in user, from the uids of its drills: `["a", "b"]`, or by chapter
 * `{ one: ["a", "b"], two: [] }`. All versions are 1, and each drill is the app's new drill.
 */
export function programForTests(
  content: string[] | Record<string, string[]>,
  fields: Partial<CustomProgram> = {},
  app = AppId.ZAV,
): CustomProgram {
  const makeDrills = (uids: string[]) =>
    uids.map((uid) => Object.assign(new CustomProgramDrill(uid, ""), { version: 1, scoringVersion: 1 }));
  const program = new CustomProgram(app);
  if (Array.isArray(content)) program.drills = makeDrills(content);
  else {
    program.withChapters = true;
    program.chapters = Object.entries(content).map(
      ([uid, drills]) => new CustomProgramChapter(uid, `Chapter ${uid}`, makeDrills(drills)),
    );
  }
  const creator = DataStore.getState().user.uid;
  return Object.assign(program, { uid: "p", creator, name: "Course", description: "A course", version: 1 }, fields);
}

/** For playing a drill of a program, whose results are kept nowhere. */
export function programDrillPropsForTests(
  program: CustomProgram,
  drillUid: string,
  customDrill: CustomDrill,
): CustomProgramDrillProps {
  const drill = program.getAllDrills().find(({ uid }) => uid === drillUid)!;
  drill.setCustomDrillString(customDrill.getString());
  return {
    app: customDrill.app,
    type: DrillMode.CustomProgramDrill,
    customProgram: program,
    customProgramChapter: program.getDrillChapter(drillUid),
    customProgramDrill: drill,
    keepResult: () => undefined,
  };
}
