import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { setCloudSyncStarter } from "../../core/stores/cloudMarks";
import { AppId } from "../../core/AppId";
import { DrillMode } from "../../core/DrillMode";
import { CustomDrill } from "../custom/CustomDrill";
import { programDrillPropsForTests, programForTests } from "../custom/programForTests";
import type { DrillProps } from "../DrillProps";
import { recordLastDrill } from "./recordLastDrill";

const app = AppId.ZAV;
const store = getAppDataStore(app);
const customDrill = new CustomDrill(app);

const classic: DrillProps = { app, type: DrillMode.Classic, level: 2, chapter: 3, drill: 4 };
const inProgram: DrillProps = programDrillPropsForTests(programForTests(["d"]), "d", customDrill);
const arcade: DrillProps = { app, type: DrillMode.Arcade, drill: 3 };

beforeEach(() => store.dispatch({ type: "ClearAllData" }));

test.each<{ played: DrillProps[]; last: number; lastInProgram: string }>([
  { played: [classic], last: 234, lastInProgram: "" },
  { played: [{ app, type: DrillMode.Easy, chapter: 12, drill: 1 }], last: 6121, lastInProgram: "" },
  { played: [classic, inProgram], last: 234, lastInProgram: "p/d" },
  // Back in the drill from before the program, the program is over.
  { played: [classic, inProgram, classic], last: 234, lastInProgram: "" },
  { played: [classic, arcade], last: 234, lastInProgram: "" },
])("after $played.length drills the user goes on from $last$lastInProgram", ({ played, last, lastInProgram }) => {
  played.forEach(recordLastDrill);
  expect(store.getState()).toMatchObject({ lastDrill: last, lastCustomProgramDrill: lastInProgram });
});

test("only another drill is news for the cloud", () => {
  const startSync = vi.fn();
  setCloudSyncStarter(startSync);
  onTestFinished(() => setCloudSyncStarter(() => {}));
  recordLastDrill(classic);
  expect(startSync).toHaveBeenCalledExactlyOnceWith(app);
  const before = store.getState();
  recordLastDrill(classic);
  expect(store.getState()).toBe(before);
  expect(startSync).toHaveBeenCalledOnce();
});
