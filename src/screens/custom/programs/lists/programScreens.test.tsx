// @vitest-environment jsdom
import "fake-indexeddb/auto";
import { act, fireEvent, render, screen, waitFor } from "@testing-library/react";
import { MemoryRouter, Route, Routes, useLocation } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { App } from "../../../../app/App";
import { AppId } from "../../../../core/AppId";
import { setSnackbarProvider, type Snack } from "../../../../core/snacks";
import { createAPIHelperStatus } from "../../../../core/stores/APIHelperStatus";
import { TransientStore } from "../../../../core/stores/TransientStore";
import { SyncType } from "../../../../core/SyncType";
import type { CustomProgram } from "../../../../drills/custom/CustomProgram";
import { programForTests } from "../../../../drills/custom/programForTests";
import { DialogProvider } from "../../../../frame/dialogs/DialogProvider";
import { setClipBoard } from "../../../../training/programs/clipBoard";
import { setEditMode } from "../../../../training/programs/editMode";
import { programStoreForTests } from "../../../../training/programs/programStoreForTests";
import { isUndoOffered } from "../../../../training/programs/undoOffers";
import { CustomProgramChapterScreen, CustomProgramScreen } from "./programScreens";

const app = AppId.ZAV;
const root = "/zavelin/customtraining/customprogram/p";
let snacks: Snack[];

beforeEach(() => {
  vi.spyOn(App, "onNewRoute").mockReturnValue();
  snacks = [];
  setSnackbarProvider({ enqueue: (snack) => snacks.push(snack), close: () => {} });
  setClipBoard(app, undefined);
});

const Elsewhere = () => <p>At {useLocation().pathname}</p>;

async function open(program: CustomProgram, below: string, isEditing: boolean) {
  const helper = await programStoreForTests([program]);
  setEditMode(app, isEditing);
  render(
    <MemoryRouter initialEntries={[root + below]}>
      <DialogProvider>
        <Routes>
          <Route path="zavelin/customtraining/customprogram/:uid">
            <Route index element={<CustomProgramScreen app={app} />} />
            <Route path="chapter/:chapter" element={<CustomProgramChapterScreen app={app} />} />
          </Route>
          <Route path="*" element={<Elsewhere />} />
        </Routes>
      </DialogProvider>
    </MemoryRouter>,
  );
  return helper;
}

const card = (index: number) => document.querySelectorAll(".Card__ClickArea")[index]!;
const press = (key: string, target: Element = document.body) => fireEvent.keyDown(target, { key });

test.each([
  { who: "the creator", fields: {}, isEditing: false, plays: false },
  { who: "the creator", fields: {}, isEditing: true, plays: true },
  { who: "a member", fields: { creator: 99 }, isEditing: true, plays: false },
])("$who, editing: $isEditing, plays a locked drill: $plays", async ({ fields, isEditing, plays }) => {
  const program = programForTests({ one: ["a"], two: ["b"] }, { progressiveUnlocking: true, ...fields });
  await open(program, "/chapter/two", isEditing);
  fireEvent.click(card(0));
  await screen.findByText(plays ? `At ${root}/chapter/two/drill/b` : "dialog_locked_drill_title");
});

test.each([
  { who: "the creator", fields: {}, isEditing: true, hints: 1 },
  { who: "the creator", fields: {}, isEditing: false, hints: 0 },
  { who: "a member", fields: { creator: 99 }, isEditing: true, hints: 0 },
])("$who, editing: $isEditing, reads on $hints empty chapter how to fill it", async ({ fields, isEditing, hints }) => {
  await open(programForTests({ one: ["a"], two: [] }, fields), "", isEditing);
  expect(screen.queryAllByText("custom_program_chapter_hint")).toHaveLength(hints);
});

test("the name dialog refuses blanks, cleans the name, and keeps its keys from the list", async () => {
  const program = programForTests({ one: [] });
  await open(program, "", true);
  press("Home");
  fireEvent.click(screen.getByText("dialog_rename"));
  press("Delete", screen.getByText("dialog_cancel"));
  for (const value of ["  ", " Major   thirds "]) {
    const field = screen.getByDisplayValue(/.*/);
    fireEvent.change(field, { target: { value } });
    press("Enter", field);
  }
  expect(snacks.map(({ text }) => text)).toEqual(["custom_program_name_length_error"]);
  expect(program.chapters.map(({ name }) => name)).toEqual(["Major thirds"]);
});

test("an unreadable drill is not opened but can be deleted, and the undo is for edit mode only", async () => {
  const program = programForTests(["a", "b"]);
  program.drills[0]!.setCustomDrillString("nonsense");
  await open(program, "", true);
  press("Home");
  press("Enter");
  press("Delete");
  expect(snacks.map(({ text }) => text)).toEqual(["custom_program_drill_unreadable", "snack_message_drill_deleted"]);
  act(() => setEditMode(app, false));
  snacks[1]!.action!();
  expect(program.drills.map(({ uid }) => uid)).toEqual(["b"]);
});

test.each([
  { sync: "that the user has asked for", isAwaited: true, isVeiled: true },
  { sync: "that sends changes by itself", isAwaited: false, isVeiled: false },
])("a sync $sync keeps the list from being changed: $isVeiled", async ({ isAwaited, isVeiled }) => {
  const program = programForTests(["a"]);
  await open(program, "", true);
  const status = { ...createAPIHelperStatus([]), isSyncingData: true, currentSyncType: SyncType.Full, isAwaited };
  act(() => TransientStore.dispatch({ type: "SetAPIHelperStatus", payload: { status } }));
  expect(screen.queryByText("syncing_data_please_wait") !== null).toBe(isVeiled);
  for (const key of ["Home", "Delete"]) press(key);
  expect(program.drills).toHaveLength(isVeiled ? 1 : 0);
  act(() => TransientStore.dispatch({ type: "ResetAPIHelper" }));
});

test("a deletion is not sent for as long as it can be undone", async () => {
  const program = programForTests(["a", "b", "c"]);
  await open(program, "", true);
  for (const key of ["Home", "Delete", "Home", "Delete"]) press(key);
  expect(isUndoOffered()).toBe(true);
  snacks[0]!.onGone!();
  expect(isUndoOffered()).toBe(true);
  act(() => setEditMode(app, false));
  expect(isUndoOffered()).toBe(false);
});

test("a chapter that was gone before is passed over in silence; a program that goes is explained", async () => {
  const helper = await open(programForTests({ one: [] }), "/chapter/gone", false);
  await screen.findByText("Chapter one");
  expect(snacks).toEqual([]);
  act(() => helper.deleteCustomProgram("p"));
  await screen.findByText("At /zavelin/customtraining");
  await waitFor(() => expect(snacks.map(({ text }) => text)).toEqual(["custom_program_gone"]));
});
