import "fake-indexeddb/auto";
import { beforeEach, describe, expect, onTestFinished, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { setCloudSyncStarter } from "../../core/stores/cloudMarks";
import { DataStore } from "../../core/stores/DataStore";
import { DrillMode } from "../../core/DrillMode";
import { createDrillStats } from "../../core/stores/DrillStats";
import { User } from "../../core/stores/User";
import { CustomDrill } from "../custom/CustomDrill";
import { QuickCustomDrillsHelper } from "../custom/QuickCustomDrillsHelper";
import { getQuickCustomDrillString } from "../custom/quickCustomDrillStrings";
import { changeUserContent } from "../custom/UserContentDatabase";
import { programDrillPropsForTests, programForTests } from "../custom/programForTests";
import type { DrillProps } from "../DrillProps";
import { finishRun } from "./finishRun";
import { getScoringRule } from "../scoring/getScoringRule";
import { ZAVDrillType } from "../ZAVDrillType";

const app = AppId.ZAV;

// The pictures of achievements.
beforeEach(() => void vi.stubGlobal("fetch", async () => new Response("")));

/** Ten answers, a few of them wrong; each is worth the same. */
function finish(props: DrillProps, wrong: number) {
  const stats = { ...createDrillStats(app), numberOfQuestions: 10, numberOfCorrectQuestions: 10 - wrong };
  const drillProps = { ...props, drillType: ZAVDrillType.IntervalRecognition };
  return { ...finishRun(drillProps, stats, getScoringRule(drillProps, 10), 1000), score: stats.score };
}

const classic: DrillProps = { app, type: DrillMode.Classic, level: 1, chapter: 1, drill: 3 };
const easy: DrillProps = { app, type: DrillMode.Easy, chapter: 2, drill: 1 };
const arcade: DrillProps = { app, type: DrillMode.Arcade, drill: 2 };
const quick = (string: string, isUnsavedQuickCustomDrill: boolean) => {
  const quickCustomDrill = new CustomDrill(app, string);
  const uid = { quickCustomDrillUid: "1", isUnsavedQuickCustomDrill };
  return { app, type: DrillMode.QuickCustomDrill, quickCustomDrill, ...uid } as const;
};

test.each([classic, easy, arcade])("a run is held against the best one before it", (props) => {
  expect(finish(props, 2)).toMatchObject({ firstTimeCompleted: true, highScore: true, equalScore: false });
  const best = finish(props, 1).score;
  const previousStats = expect.objectContaining({ score: best }) as unknown;
  expect(finish(props, 3)).toMatchObject({ firstTimeCompleted: false, highScore: false, previousStats });
  expect(finish(props, 1)).toMatchObject({ highScore: false, equalScore: true, previousStats });
});

test("a result is on its way when the window is closed on it", () => {
  const unsent: AppId[] = [];
  setCloudSyncStarter((app) => {
    if (getAppDataStore(app).getState().classicModeState.drills[121]) unsent.push(app);
  });
  onTestFinished(() => setCloudSyncStarter(() => {}));
  finish({ ...classic, chapter: 2, drill: 1 }, 2);
  expect(unsent).toEqual([app]);
});

test("no points are no high score, however often they are reached", () => {
  for (const props of [{ ...classic, drill: 4 }, { ...classic, drill: 4 }, quick("2", false), quick("2", true)]) {
    expect(finish(props, 10)).toMatchObject({ score: 0, highScore: false, equalScore: false });
  }
});

test("a result that the program refuses is no high score", () => {
  const program = programDrillPropsForTests(programForTests(["a"]), "a", new CustomDrill(app, "2"));
  expect(finish({ ...program, keepResult: () => "refused" }, 2)).toMatchObject({ highScore: false, equalScore: false });
});

test("times that were never measured are shown and kept as 0", () => {
  const props = { ...classic, drill: 2, drillType: ZAVDrillType.IntervalRecognition };
  const unmeasured = { minimumResponseTime: -1, averageResponseTime: -1, maximumResponseTime: -1 };
  const stats = { ...createDrillStats(app), ...unmeasured, numberOfQuestions: 10, numberOfCorrectQuestions: 5 };
  finishRun(props, stats, getScoringRule(props, 10), 1000);
  const zeros = { minimumResponseTime: 0, averageResponseTime: 0, maximumResponseTime: 0 };
  expect([stats, getAppDataStore(app).getState().classicModeState.drills[112]]).toMatchObject([zeros, zeros]);
});

describe("a quick custom drill", () => {
  test.each([
    { drill: "2", isUnsaved: false, first: true, high: true, kept: "best" },
    { drill: "2|score=100", isUnsaved: false, first: false, high: true, kept: "best" },
    { drill: "2|score=99999", isUnsaved: false, first: false, high: false, kept: 99_999 },
    // It cannot have a result yet, whatever it was made from.
    { drill: "2|score=99999", isUnsaved: true, first: true, high: true, kept: "best" },
  ])("$drill, unsaved $isUnsaved, carries its best score", ({ drill, isUnsaved, first, high, kept }) => {
    const props = quick(drill, isUnsaved);
    const { score, ...outcome } = finish(props, 2);
    expect(outcome).toMatchObject({ firstTimeCompleted: first, highScore: high });
    expect(props.quickCustomDrill.getProperty("score", -1)).toBe(kept === "best" ? score : kept);
  });

  test.each([
    { news: "another name", stored: "2|questions=10|customName=A", kept: "2|questions=10|score=SCORE|customName=A" },
    { news: "another task", stored: "2|questions=20", kept: "2|questions=20" },
    { news: "more points", stored: "2|questions=10|score=99999", kept: "2|questions=10|score=99999" },
    { news: "its deletion", stored: undefined, kept: "" },
  ])("that another device has given $news during the run keeps that", async ({ stored, kept }) => {
    const props = quick("2|questions=10", false);
    await QuickCustomDrillsHelper.delete(app, ["1"]);
    if (stored) await QuickCustomDrillsHelper.save(app, new CustomDrill(app, stored), "1");
    const { score } = finish(props, 2);
    await changeUserContent(async () => {});
    expect(await getQuickCustomDrillString(app, "1")).toBe(kept.replace("SCORE", String(score)));
  });
});

describe("a school", () => {
  const customDrill = new CustomDrill(app, "2");
  const inProgram = (content: string[] | Record<string, string[]>) =>
    programDrillPropsForTests(programForTests(content), "x", customDrill);

  const getEvents = () => getAppDataStore(app).getState().userScoreEventsToUpload ?? [];
  const setSchool = (schoolUid: string) =>
    DataStore.dispatch({ type: "SetUser", payload: { user: { ...User.nobody, uid: 1, schoolUid } } });

  beforeEach(() => getAppDataStore(app).dispatch({ type: "SetUserScoreEventsToUpload", payload: {} }));

  test.each([
    { props: classic, event: { section: "classic_mode", customProgramUid: "", drill: "1.1.3" } },
    { props: easy, event: { section: "easy_mode", customProgramUid: "", drill: "2.1" } },
    { props: arcade, event: { section: "arcade_mode", customProgramUid: "", drill: "2" } },
    {
      props: inProgram(["a", "b", "c", "d", "x"]),
      event: { section: "custom_training", customProgramUid: "p", drill: "5" },
    },
    {
      props: inProgram({ one: [], two: [], three: ["a", "x"] }),
      event: { section: "custom_training", customProgramUid: "p", drill: "3.2" },
    },
  ])("hears of drill $event.drill of $event.section", ({ props, event }) => {
    setSchool("s");
    const { score } = finish(props, 0);
    finish(props, 0);
    expect(getEvents()).toHaveLength(2);
    expect(getEvents()[0]).toMatchObject({ ...event, score, datetime: 1000 });
  });

  test("hears nothing of quick custom drills, nor of users who are not its own", () => {
    setSchool("s");
    finish(quick("2", true), 0);
    setSchool("");
    finish(classic, 0);
    expect(getEvents()).toEqual([]);
  });
});
