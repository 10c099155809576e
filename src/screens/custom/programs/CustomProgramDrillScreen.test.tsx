// @vitest-environment jsdom
import { act, render, screen } from "@testing-library/react";
import { MemoryRouter, Route, Routes } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { startAppForTests } from "../../../app/startAppForTests";
import { AppId } from "../../../core/AppId";
import { programForTests } from "../../../drills/custom/programForTests";
import type { CustomProgramDrillProps } from "../../../drills/DrillProps";
import { setEditMode } from "../../../training/programs/editMode";
import { playForTests, programStoreForTests } from "../../../training/programs/programStoreForTests";
import { CustomProgramDrillScreen } from "./CustomProgramDrillScreen";

vi.mock("../../drills/Drill", () => ({
  Drill: ({ customProgram }: CustomProgramDrillProps) => <p>Playing {customProgram.name}</p>,
}));

const app = AppId.ZAV;
const chapterPath = "/zavelin/customtraining/customprogram/:uid/chapter/:chapter";
const content = { one: ["a"], two: ["b"] };

beforeEach(startAppForTests);

function openSecondChapterDrill(): void {
  render(
    <MemoryRouter initialEntries={["/zavelin/customtraining/customprogram/p/chapter/two/drill/b"]}>
      <Routes>
        <Route path={`${chapterPath}/drill/:drill`} element={<CustomProgramDrillScreen app={app} />} />
        <Route path={chapterPath} element={<p>The chapter</p>} />
      </Routes>
    </MemoryRouter>,
  );
}

test.each([
  { who: "a member with too few stars", stars: 2, fields: { creator: 99 }, isEditing: false, shown: "The chapter" },
  { who: "a member with enough", stars: 3, fields: { creator: 99 }, isEditing: false, shown: "Playing Course" },
  { who: "a member in edit mode", stars: 2, fields: { creator: 99 }, isEditing: true, shown: "The chapter" },
  { who: "the creator", stars: 2, fields: {}, isEditing: false, shown: "The chapter" },
  { who: "the creator in edit mode", stars: 2, fields: {}, isEditing: true, shown: "Playing Course" },
])("the address of a drill behind a lock shows $who: $shown", async ({ stars, fields, isEditing, shown }) => {
  const helper = await programStoreForTests([programForTests(content, { progressiveUnlocking: true, ...fields })]);
  playForTests(helper, "a", stars);
  setEditMode(app, isEditing);
  openSecondChapterDrill();
  expect(screen.getByRole("paragraph").textContent).toBe(shown);
});

test("a run goes on as it began when a sync replaces and locks its program", async () => {
  const helper = await programStoreForTests([programForTests(content)]);
  openSecondChapterDrill();
  await act(() => helper.putProgram(programForTests(content, { name: "Renamed", progressiveUnlocking: true })));
  expect(screen.getByRole("paragraph").textContent).toBe("Playing Course");
});
