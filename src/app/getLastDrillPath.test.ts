import { beforeEach, expect, test } from "vitest";
import { getAppDataStore } from "../core/stores/AppDataStore";
import { AppId } from "../core/AppId";
import { AppSection, appSections } from "../core/AppSection";
import { createChapterState } from "../core/stores/modeStates";
import { getLastDrillPath } from "./getLastDrillPath";

const { ZAV, KIV, YOSK } = AppId;
const store = getAppDataStore(ZAV);

beforeEach(() => {
  store.dispatch({ type: "ClearAllData" });
  // All stars in the classic chapters 1.6, 1.7 and 4.6, and in the easy chapters 1 and 12.
  store.dispatch({
    type: "SetDrillStats",
    change: ({ classicModeState, easyModeState }) => {
      const perfect = (drills: number) => ({ ...createChapterState(), fiveStarsCompletion: drills });
      Object.assign(classicModeState.chapters, { 16: perfect(6), 17: perfect(4), 46: perfect(8) });
      Object.assign(easyModeState.chapters, { 1: perfect(3), 12: perfect(5) });
    },
  });
});

test.each([
  { after: "the last drill of a finished level", app: ZAV, lastDrill: 174, path: "classic/2/1" },
  { after: "another drill of it", app: ZAV, lastDrill: 173, path: "classic/1/7" },
  { after: "a chapter before one that is finished too", app: ZAV, lastDrill: 166, path: "classic/1/6" },
  { after: "the last drill of a chapter with stars to gain", app: ZAV, lastDrill: 158, path: "classic/1/5" },
  { after: "the very last drill", app: ZAV, lastDrill: 468, path: "classic/4/6" },
  { after: "a finished easy chapter", app: ZAV, lastDrill: 6013, path: "easy/2" },
  { after: "the last easy drill", app: ZAV, lastDrill: 6125, path: "easy/12" },
  { after: "a drill that this version does not have", app: YOSK, lastDrill: 40101, path: undefined },
])("after $after the home goes on at $path", ({ app, lastDrill, path }) => {
  expect(getLastDrillPath(app, lastDrill, "", appSections[app])).toBe(path);
});

test.each([
  { app: ZAV, lastDrill: 0, path: undefined },
  { app: ZAV, lastDrill: 284, path: "classic/2/8" },
  { app: ZAV, lastDrill: 6125, path: "easy/12" },
  { app: KIV, lastDrill: 11112, path: "classic/1/11" },
  { app: YOSK, lastDrill: 31004, path: "classic/3/10" },
])("after drill $lastDrill of $app its home goes on at $path", ({ app, lastDrill, path }) => {
  expect(getLastDrillPath(app, lastDrill, "", appSections[app])).toBe(path);
  expect(getLastDrillPath(app, lastDrill, "", [AppSection.ArcadeMode])).toBeUndefined();
});
