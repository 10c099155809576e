// @vitest-environment jsdom
import "fake-indexeddb/auto";
import { act, cleanup, fireEvent, render, screen, waitFor } from "@testing-library/react";
import { MemoryRouter, Route, Routes, useLocation } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { APIHelper } from "../../../account/sync/APIHelper";
import { App } from "../../../app/App";
import { AppId } from "../../../core/AppId";
import { ErrorHandler } from "../../../core/errors/ErrorHandler";
import { setSnackbarProvider, type Snack } from "../../../core/snacks";
import type { AppDataState } from "../../../core/stores/AppDataState";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { createCloudSlotState } from "../../../core/stores/CloudSyncState";
import { TransientStore } from "../../../core/stores/TransientStore";
import { CustomDrill } from "../../../drills/custom/CustomDrill";
import { QuickCustomDrillsHelper } from "../../../drills/custom/QuickCustomDrillsHelper";
import { getUserContentDatabase } from "../../../drills/custom/UserContentDatabase";
import { getClipBoard, setClipBoard } from "../../../training/programs/clipBoard";
import { QuickCustomDrillEditScreen } from "../editor/QuickCustomDrillEditScreen";
import { QuickCustomDrillList } from "./QuickCustomDrillList";
import { QuickCustomDrillScreen } from "./QuickCustomDrillScreen";

vi.mock("../../drills/drillContents", () => ({ drillContents: { zav: () => null } }));

const app = AppId.ZAV;
const table = getUserContentDatabase().quickCustomDrillTable;
let snacks: Snack[];

beforeEach(async () => {
  vi.spyOn(App, "onNewRoute").mockReturnValue();
  vi.spyOn(App, "getAPIHelper").mockReturnValue(new APIHelper());
  snacks = [];
  setSnackbarProvider({ enqueue: (snack) => snacks.push(snack), close: () => {} });
  setClipBoard(app, undefined);
  getAppDataStore(app).dispatch({ type: "ResetCustomDrills" });
  for (const uid of "ABC") {
    await QuickCustomDrillsHelper.save(app, new CustomDrill(app, `11|name=2|customName=${uid}`), uid);
  }
});

const editor = "/zavelin/customtraining/quickcustomdrill/new";
const Elsewhere = () => <p>At {useLocation().pathname}</p>;

function open(path: string): void {
  render(
    <MemoryRouter initialEntries={[path]}>
      <Routes>
        <Route path="list" element={<QuickCustomDrillList app={app} />} />
        <Route path="play/:uid" element={<QuickCustomDrillScreen app={app} />} />
        <Route path={editor} element={<QuickCustomDrillEditScreen app={app} />} />
        <Route path="*" element={<Elsewhere />} />
      </Routes>
    </MemoryRouter>,
  );
}

const expectCards = (titles: string) =>
  waitFor(() =>
    expect(Array.from(document.querySelectorAll(".Card__Title"), (title) => title.textContent).join("")).toBe(titles),
  );
const click = (name: string, ctrlKey = false) => fireEvent.click(screen.getByLabelText(name), { detail: 1, ctrlKey });
const press = (key: string, ctrlKey = false) => fireEvent.keyDown(document.body, { key, ctrlKey });

async function openList(): Promise<void> {
  open("/list");
  await expectCards("ABC");
}

test("a cut is pasted once, a copy as often as the user likes", async () => {
  await openList();
  click("A");
  press("x", true);
  click("B");
  press("v", true);
  await expectCards("BAC");
  expect(getClipBoard(app)).toBeUndefined();
  press("c", true);
  press("v", true);
  press("v", true);
  await expectCards("BBBAC");
});

test("copying the same drills again takes the copy back, and a deleted drill leaves the clipboard", async () => {
  await openList();
  press("a", true);
  press("c", true);
  press("c", true);
  expect(getClipBoard(app)).toBeUndefined();
  press("x", true);
  click("B");
  press("Delete");
  await waitFor(() => expect(getClipBoard(app)?.uids).toEqual(["A", "C"]));
});

test("an undo that fails is offered again", async () => {
  vi.spyOn(ErrorHandler, "onError").mockReturnValue();
  await openList();
  click("A");
  click("C", true);
  press("Delete");
  await waitFor(() => expect(snacks).toHaveLength(1));
  await expectCards("B");
  vi.spyOn(table, "put").mockRejectedValueOnce(new Error("Disk full"));
  snacks[0]!.action!();
  await waitFor(() => expect(snacks).toHaveLength(2));
  snacks[1]!.action!();
  await expectCards("ABC");
});

test.each([
  { deleted: "B", left: "AC", next: "C" },
  { deleted: "C", left: "AB", next: "B" },
])("the focus goes from a deleted $deleted to $next, and back with the undo", async ({ deleted, left, next }) => {
  const expectFocus = (name: string) => waitFor(() => expect(document.activeElement).toBe(screen.getByLabelText(name)));
  await openList();
  click(deleted);
  screen.getByLabelText(deleted).focus();
  press("Delete");
  await expectCards(left);
  await expectFocus(next);
  screen.getByLabelText(next).blur();
  await waitFor(() => expect(snacks).toHaveLength(1));
  snacks[0]!.action!();
  await expectFocus(deleted);
});

test("a double click on Delete does not take the next drill along", async () => {
  await openList();
  const deleteDrills = vi.spyOn(QuickCustomDrillsHelper, "delete");
  const clickFirstDelete = (detail: number) => fireEvent.click(screen.getAllByText("dialog_delete")[0]!, { detail });
  clickFirstDelete(1);
  await expectCards("BC");
  clickFirstDelete(2);
  expect(deleteDrills).toHaveBeenCalledOnce();
  // Later, it would be taken for that of the next test.
  await waitFor(() => expect(snacks).toHaveLength(1));
});

test.each([
  {
    what: "gives way to it again with the undo",
    isBegun: false,
    shown: "At /zavelin/customtraining/quickcustomdrills",
  },
  { what: "stays where a new one has been begun", isBegun: true, shown: "step2" },
])("the editor takes the place of the list when its last drill goes, and $what", async ({ isBegun, shown }) => {
  await openList();
  press("a", true);
  press("Delete");
  await screen.findByText("step1");
  await waitFor(() => expect(snacks).toHaveLength(1));
  vi.spyOn(App, "getCurrentLocation").mockReturnValue({ pathname: editor, key: "" });
  if (isBegun) click("custom_drill_next_step");
  snacks[0]!.action!();
  await waitFor(() => expect(QuickCustomDrillsHelper.getQuickCustomDrills(app)).toHaveLength(3));
  // Past the moment at which the list would come back.
  await act(async () => {});
  await screen.findByText(shown);
});

test("drills that the database has lost stop nobody from making one, and show as soon as a sync has brought them back", async () => {
  const rows = await table.toArray();
  await table.clear();
  open("/list");
  await screen.findByText("quick_custom_drills_unreadable");
  screen.getByLabelText("add_quick_custom_drill");
  await table.bulkPut(rows);
  const change = (state: AppDataState) => (state.cloudSyncState.slots[2] = { ...createCloudSlotState(), dataUID: "1" });
  getAppDataStore(app).dispatch({ type: "MergeCloudDataWithLocalData", change });
  await expectCards("ABC");
});

test("a card is dragged past one drill, although another that was lost lies between them", async () => {
  await table.delete(`${app}-B`);
  open("/list");
  await expectCards("AC");
  const handle = document.querySelectorAll("[data-rfd-drag-handle-draggable-id]")[1]!;
  // A space lifts and drops a card; the arrow moves it up.
  for (const keyCode of [32, 38, 32]) act(() => void fireEvent.keyDown(handle, { keyCode }));
  await expectCards("CA");
  expect(QuickCustomDrillsHelper.getQuickCustomDrills(app)).toEqual(["C", "A", "B"]);
});

test("Enter plays the selected drill, but not from under a dialog", async () => {
  await openList();
  click("A");
  const dialog = document.body.appendChild(
    Object.assign(document.createElement("div"), { className: "MuiDialog-root" }),
  );
  press("Enter");
  dialog.remove();
  click("B");
  press("Enter");
  await screen.findByText("At /zavelin/customtraining/quickcustomdrill/B");
});

test("a long list is there as a whole a moment later, and at once for the key that leads to its end", async () => {
  // Nothing comes near the view in a page without a layout.
  vi.stubGlobal("IntersectionObserver", ResizeObserver);
  const uids = await QuickCustomDrillsHelper.insert(app, Array<string>(60).fill("11|name=2|customName=D"));
  const all = `ABC${"D".repeat(uids.length)}`;
  open("/list");
  await expectCards(all);
  cleanup();

  open("/list");
  await screen.findByLabelText("A");
  press("End");
  expect(document.activeElement?.closest("[id]")?.id).toBe(uids.at(-1));
});

test("a drill counts as unsaved until it is really stored", async () => {
  const onError = vi.spyOn(ErrorHandler, "onError").mockReturnValue();
  TransientStore.dispatch({ type: "SetUnsavedQuickCustomDrill", payload: { app, uid: "7", value: "11" } });
  open("/play/7");
  await screen.findByLabelText(/^dialog_save/);
  vi.spyOn(table, "put").mockRejectedValueOnce(new Error("Disk full"));
  await act(async () => press("s", true));
  await waitFor(() => expect(onError).toHaveBeenCalledWith(expect.objectContaining({ display: true })));
  expect(QuickCustomDrillsHelper.getQuickCustomDrills(app)).not.toContain("7");
  press("s", true);
  await waitFor(() => expect(screen.queryByLabelText(/^dialog_save/)).toBeNull());
  expect(QuickCustomDrillsHelper.getQuickCustomDrills(app)).toEqual(["A", "B", "C", "7"]);
  expect(TransientStore.getState()[app].unsavedQuickCustomDrills).toEqual({});
});

test("a drill that nobody knows leads to the start of custom training", async () => {
  open("/play/8");
  await screen.findByText("At /zavelin/customtraining");
});
