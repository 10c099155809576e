// @vitest-environment jsdom
import "fake-indexeddb/auto";
import { act, fireEvent, render, renderHook, screen, waitFor } from "@testing-library/react";
import type { ReactNode } from "react";
import { Link, MemoryRouter, Route, Routes, useLocation } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { App } from "../../../app/App";
import { startAppForTests } from "../../../app/startAppForTests";
import { AppId } from "../../../core/AppId";
import { setSnackbarProvider } from "../../../core/snacks";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { createDrillStats } from "../../../core/stores/DrillStats";
import { programForTests } from "../../../drills/custom/programForTests";
import { finishRun, improveRun } from "../../../drills/run/finishRun";
import { getScoringRule } from "../../../drills/scoring/getScoringRule";
import { useContinuePath } from "../../../frame/navigation/useContinuePath";
import { playForTests, programStoreForTests } from "../../../training/programs/programStoreForTests";
import { CustomProgramDrillScreen } from "./CustomProgramDrillScreen";
import { getProgramDrillProps } from "./getProgramDrillProps";
import { useProgramPlace } from "./useProgramPlace";

const app = AppId.ZAV;
const root = "/zavelin/customtraining";
const path = `${root}/customprogram/p`;

vi.mock("../../drills/Drill", () => ({ Drill: () => "playing" }));

function AtDrill({ children }: { children: ReactNode }) {
  return (
    <MemoryRouter initialEntries={[`${path}/drill/a`]}>
      <Link to={`${path}/drill/a`}>again</Link>
      <Routes>
        <Route path={`${root}/customprogram/:uid/drill/:drill`} element={children} />
        <Route path="*" element={null} />
      </Routes>
    </MemoryRouter>
  );
}

beforeEach(startAppForTests);

test.each([
  { left: { uid: "p", version: -6 }, content: { one: ["a"] }, snack: undefined, to: root },
  { content: ["b"], snack: "custom_program_chapter_unavailable", to: path },
  { content: { one: [] }, snack: "custom_program_drill_unavailable", to: `${path}/chapter/one` },
  { content: { one: ["a"] }, text: "?", snack: "custom_program_drill_unreadable", to: `${path}/chapter/one` },
])("an open drill gives way to $to with $snack", async ({ left, content, text, snack, to }) => {
  const helper = await programStoreForTests([programForTests({ one: ["a"] })]);
  const snacks: string[] = [];
  setSnackbarProvider({ enqueue: (shown) => snacks.push(shown.text), close: () => {} });
  const { result } = renderHook(
    () => ({ place: useProgramPlace(app, { uid: "p", chapter: "one", drill: "a" }, true), ...useLocation() }),
    { wrapper: MemoryRouter },
  );
  expect(result.current.place?.drill?.uid).toBe("a");
  const changed = programForTests(content, left);
  if (text) changed.getAllDrills()[0]!.setCustomDrillString(text);
  await act(() => helper.putProgram(changed));
  await waitFor(() => expect(result.current.pathname).toBe(to));
  expect([result.current.place, snacks[0]]).toEqual([undefined, snack]);
});

test("a drill can be played again from wherever its creator moves it, until they delete it; a run stays", async () => {
  const helper = await programStoreForTests([programForTests(["a"])]);
  const { rerender } = render(<CustomProgramDrillScreen app={app} />, { wrapper: AtDrill });
  for (const content of [{ one: [], two: ["a"] }, []]) {
    await act(() => helper.putProgram(programForTests(content)));
    rerender(<CustomProgramDrillScreen app={app} />);
    screen.getByText("playing");
    fireEvent.click(screen.getByText("again"));
    await waitFor(() => expect(screen.queryByText("playing") !== null).toBe(!Array.isArray(content)));
  }
});

test("the home goes on in the chapter of the last drill, until that has all its stars", async () => {
  const helper = await programStoreForTests([programForTests({ one: ["a"], two: ["b"] })]);
  getAppDataStore(app).dispatch({ type: "SetLastCustomProgramDrill", payload: { value: "p/a" } });
  const { result } = renderHook(() => useContinuePath(app, []));
  expect(result.current).toBe(`${path}/chapter/one`);
  act(() => void playForTests(helper, "a"));
  expect(result.current).toBe(`${path}/chapter/two`);
  await act(() => helper.markForDeletion("p"));
  expect(result.current).toBeUndefined();
});

test("a run is kept and sent, also when its last answer is improved, and is the one to beat", async () => {
  const program = programForTests(["a"]);
  program.drills[0]!.setCustomDrillString("2|questions=10");
  const helper = await programStoreForTests([program]);
  const launch = vi.spyOn(App.getAPIHelper(), "launchBackgroundSyncIfNeeded");
  const props = getProgramDrillProps(app, program, program.drills[0]!);
  const rule = getScoringRule({ ...props, drillType: 2 }, 10);
  const run = () => ({ ...createDrillStats(app), numberOfQuestions: 10, numberOfCorrectQuestions: 9 });
  const stats = run();
  const outcome = finishRun(props, stats, rule, 1000);
  stats.numberOfCorrectQuestions++;
  expect(improveRun(props, stats, outcome, 2000).firstTimeCompleted).toBe(true);
  expect(finishRun(props, run(), rule, 3000)).toMatchObject({
    highScore: false,
    previousStats: { score: stats.score },
  });
  expect(helper.getScores("p").getScore("a")?.numberOfCorrectQuestions).toBe(10);
  expect(launch).toHaveBeenCalledTimes(2);
});
