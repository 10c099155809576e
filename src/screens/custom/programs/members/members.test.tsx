// @vitest-environment jsdom
import "fake-indexeddb/auto";
import { act, cleanup, fireEvent, render, screen, waitFor } from "@testing-library/react";
import { createMemoryRouter, RouterProvider } from "react-router";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { APIStatus } from "../../../../../protocol/APIStatus";
import { APIClient } from "../../../../account/api/APIClient";
import type { SyncCallbacks } from "../../../../account/sync/APIHelper";
import * as syncContent from "../../../../account/sync/programs/syncContent";
import { SyncError } from "../../../../account/sync/SyncError";
import { App } from "../../../../app/App";
import { startAppForTests } from "../../../../app/startAppForTests";
import { AppId } from "../../../../core/AppId";
import type * as build from "../../../../core/build";
import { MenuAction } from "../../../../core/menuActions";
import { setSnackbarProvider, type Snack } from "../../../../core/snacks";
import { changeSyncStatus } from "../../../../core/stores/syncMarks";
import { SyncType } from "../../../../core/SyncType";
import { CustomProgram } from "../../../../drills/custom/CustomProgram";
import { programForTests } from "../../../../drills/custom/programForTests";
import { MenuActionCallbacks } from "../../../../frame/contextMenu/MenuActionCallbacks";
import { DialogProvider } from "../../../../frame/dialogs/DialogProvider";
import { programStoreForTests } from "../../../../training/programs/programStoreForTests";
import { customTrainingRoutes } from "../../routes";

/**
 * `vi.mock` is moved above the imports, so the object that its factory reads has to be hoisted
 * with it.
 */
const server = vi.hoisted(() => ({ isShared: true }));
vi.mock("../../../../core/build", async (importOriginal) => ({
  ...(await importOriginal<typeof build>()),
  // A getter looks at the flag on each access, so a test can switch it long after the screens have
  // imported the module. `afterEach` sets it back to true for the next test.
  get hasSharedServer() {
    return server.isShared;
  },
}));

const root = "/zavelin/customtraining";
const path = `${root}/customprogram/p`;
let snacks: Snack[];
/** The syncs that were asked for and have not ended. */
let syncs: SyncCallbacks[];

beforeEach(() => {
  startAppForTests();
  [snacks, syncs] = [[], []];
  setSnackbarProvider({ enqueue: (snack) => snacks.push(snack), close: () => {} });
  // At the start no sync runs and none is due, so a board waits for one just when the test itself
  // gives it a reason.
  changeSyncStatus({ isSyncingData: false, shouldSync: [] });
  vi.spyOn(App, "onNewRoute").mockReturnValue();
  // No sync ends by itself here: its callbacks are kept in `syncs`, and it counts as running until
  // `endSync` calls one of them.
  vi.spyOn(App.getAPIHelper(), "forceSync").mockImplementation((_, callbacks = {}) => void syncs.push(callbacks));
});
afterEach(() => {
  cleanup();
  server.isShared = true;
});

/**
 * Opens a screen through the app's own routes, so that moving from one screen to the next works as
 * well. The returned router lets a test read the address or navigate.
 */
function open(at: string) {
  const router = createMemoryRouter([{ path: "zavelin", children: customTrainingRoutes(AppId.ZAV) }], {
    initialEntries: [at],
  });
  render(
    <DialogProvider>
      <RouterProvider router={router} />
    </DialogProvider>,
  );
  return router;
}

/**
 * Ends the one sync that is under way. It waits until exactly one has been asked for, so a second
 * one at the same time fails the test, and taking it out leaves the list empty for the next round.
 */
async function endSync(hasWorked: boolean): Promise<void> {
  await waitFor(() => expect(syncs).toHaveLength(1));
  const { onSuccess, onError } = syncs.pop()!;
  await act(async () => (hasWorked ? onSuccess!() : onError!(SyncError.ErrorExecutingAPIRequest)));
}

/**
 * The program is on the server and has nothing left to send, so its boards load without a sync
 * before them.
 */
const synced = { syncedVersion: 1, scoresSyncId: 0 };
const success = <Data,>(data: Data) => ({ status: APIStatus.Success, data });
const member = (userUID: number, userName: string) => ({ userUID, userName, stars: 3, score: 700 });
const choose = (action: MenuAction) => act(() => void MenuActionCallbacks.onAction(action));
/**
 * Rows without text count too, which is why some expectations contain empty strings.
 */
const readRows = () => [...document.querySelectorAll("tbody tr")].map((row) => row.textContent.trim());

function join(code: string): void {
  fireEvent.change(screen.getByRole("textbox"), { target: { value: code } });
  fireEvent.keyDown(screen.getByRole("textbox"), { key: "Enter" });
}

test.each([
  { status: APIStatus.DataNotFound, text: /^custom_program_not_found\s*custom_program_codes_of_app$/ },
  { status: APIStatus.Restricted, text: "custom_program_join_too_many_tries" },
  { status: undefined, text: "error_api_general" },
])("a code that is refused with $status stays in its field", async ({ status, text }) => {
  await programStoreForTests([]);
  const request = vi.spyOn(APIClient, "joinCustomProgram");
  // A case without a status stands for a request that rejects, as it does without a connection.
  request.mockImplementation(async () => (status ? { status, data: null } : Promise.reject(new Error("offline"))));
  open(`${root}/customprogram/join`);
  join("abc");
  await screen.findByText(text);
  // Besides the kept text, this checks that a refused code starts no sync.
  expect([screen.getByDisplayValue("abc"), syncs]).toEqual([expect.anything(), []]);
});

test("where codes reach nobody else, whoever gives or types one is told so", async () => {
  server.isShared = false;
  const limit = /custom_program_codes_of_own_server/;
  await programStoreForTests([programForTests([], { shareUID: "ABCD2345" })]);
  vi.spyOn(APIClient, "joinCustomProgram").mockResolvedValue({ status: APIStatus.DataNotFound, data: null });
  open(`${path}/share`);
  screen.getByText(/^custom_program_share_screen_text\s+custom_program_codes_of_own_server$/);
  // The share screen has to go first: `join` looks for the one text box of the document and would
  // throw on two.
  cleanup();
  open(`${root}/customprogram/join`);
  join("BCDF2345");
  await screen.findByText(limit);
});

test.each([
  { whose: "somebody else's", creator: 2, then: 4 },
  { whose: "the user's own", creator: 0, then: 5 },
])("joining again opens $whose program, which is fetched anew unless it is their own", async ({ creator, then }) => {
  // Both programs start at version 5. Somebody else's has to drop to 4, which is below its synced
  // version, while the user's own stays at 5, so that their changes are not given up for the
  // server's copy.
  const program = programForTests([], { shareUID: "ABCD2345", creator, version: 5, syncedVersion: 5 });
  await programStoreForTests([program]);
  vi.spyOn(APIClient, "joinCustomProgram").mockResolvedValue({ status: APIStatus.Duplicate, data: null });
  const router = open(`${root}/customprogram/join`);
  // The code is typed with a space, a hyphen and small letters, and still has to lead to the
  // program whose `shareUID` is ABCD2345.
  join(" abcd-2345");
  await endSync(true);
  expect([router.state.location.pathname, program.version]).toEqual([path, then]);
});

test("the share screen stops waiting when a sync brings no code, and tries again when asked", async () => {
  const helper = await programStoreForTests([programForTests([])]);
  open(`${path}/share`);
  // Neither a failed sync nor one that works brings a code here, and after both the button to
  // retry must appear. Each click asks for another sync, which the next round ends; the one from
  // the last click stays open while the code arrives through the store.
  for (const hasWorked of [false, true]) {
    await endSync(hasWorked);
    fireEvent.click(screen.getByText("dialog_retry"));
  }
  await act(() => helper.putProgram(programForTests([], { shareUID: "ABCD2345" })));
  expect(screen.getByRole<HTMLInputElement>("textbox").value).toBe("ABCD2345");
});

test("the share screen blames the connection only when the server has not refused the program", async () => {
  await programStoreForTests([programForTests([])]);
  open(`${path}/share`);
  await endSync(false);
  expect(screen.queryByText("custom_program_share_no_code")).not.toBeNull();
  fireEvent.click(screen.getByText("dialog_retry"));
  // The refusal is set up before the second sync ends, so the first round shows the general
  // message and the second the refusal, although that sync itself has worked.
  vi.spyOn(syncContent, "isRefusedByServer").mockReturnValue(true);
  await endSync(true);
  expect(screen.queryByText("custom_program_refused")).not.toBeNull();
});

test("a board ignores the late answer to another, and leads to a member's valid results", async () => {
  await programStoreForTests([programForTests({ one: ["a", "b"], two: ["c"] }, synced)]);
  // The test decides when the chapter's board gets its answer, while the board of the whole
  // program is answered at once.
  let answerLate = () => {};
  const late = new Promise<void>((resolve) => (answerLate = resolve));
  // In Base64 it has a slash.
  const name = "<b>מרים???";
  vi.spyOn(APIClient, "getCustomProgramScores").mockImplementation(async ([, chapterUid]) => {
    if (!chapterUid) return success([member(7, name)]);
    await late;
    return success([member(8, "Late")]);
  });
  // The result of `c` has another scoring version than that of `a` and must not be shown: of the
  // three drills, just the first gets a number, 700.
  const results = { a: { score: 700, scoringVersion: 1 }, c: { score: 900, scoringVersion: 0 } };
  vi.spyOn(APIClient, "getUserScoresForUser").mockResolvedValue(success(results as never));

  const router = open(`${path}/leaderboards/chapter/one`);
  // Leaves the chapter's board while its request is still open. Its answer comes after the new
  // board has drawn its rows, and must not replace them.
  await act(() => router.navigate(`${path}/leaderboards`));
  await screen.findByText(name);
  await act(async () => answerLate());
  expect(readRows()).toEqual([`${name}700`, "", "", "", "", ""]);
  fireEvent.click(screen.getByText(name));
  await waitFor(() => expect(readRows()).toEqual(["drill_number700", "drill_number", "drill_number", "", "", ""]));
  // The name has to arrive unchanged on the member's screen, with its angle brackets as plain
  // text.
  expect(screen.getByRole("heading", { level: 2 }).textContent).toBe(`Course${name}`);
});

test("a board waits for a result that an earlier sync has failed to send", async () => {
  // `NEED_TO_SYNC` marks a result that has not reached the server, though no sync is running. The
  // board may therefore not be requested before a sync has ended.
  await programStoreForTests([programForTests(["a"], { ...synced, scoresSyncId: CustomProgram.NEED_TO_SYNC })]);
  const board = vi.spyOn(APIClient, "getCustomProgramScores").mockResolvedValue(success([member(7, "Ben")]));
  open(`${path}/leaderboards`);
  expect(board).not.toHaveBeenCalled();
  await endSync(true);
  await screen.findByText("Ben");
});

test("a board that cannot be loaded says so in place of its rows, and one that cannot be renewed keeps them", async () => {
  await programStoreForTests([programForTests(["a"], synced)]);
  const board = vi.spyOn(APIClient, "getCustomProgramScores").mockRejectedValue(new Error("offline"));
  open(`${path}/leaderboards`);
  await screen.findByText("error_scores");
  // With no earlier rows to keep, the failure stands on the screen itself and no snack appears.
  expect([readRows(), snacks]).toEqual([[], []]);
  board.mockResolvedValue(success([member(7, "Ben")]));
  fireEvent.click(screen.getByText("dialog_retry"));
  // Retrying forces a sync even though the program has nothing to send, so the board is not
  // requested again until this ends.
  await endSync(true);
  await screen.findByText("Ben");
  expect(screen.queryByText("error_scores")).toBeNull();
  choose(MenuAction.Refresh);
  // Now there are rows to look at, so a failed refresh leaves Ben's 700 in place and is told by a
  // snack.
  await endSync(false);
  expect([readRows()[0], snacks.map(({ text }) => text)]).toEqual(["Ben700", ["error_api_general_short"]]);
});

test("the member whose results are shown is ticked among those of the same name, and removing them leads back", async () => {
  await programStoreForTests([programForTests(["a"], synced)]);
  // The order is mixed on purpose. Sorting puts Éva before Zoë, and the two Annas, whose names
  // compare as equal, keep their given order: 8 with 700, then 7 with 900. Whoever is missing from
  // the board has no score beside the name.
  const members = [member(9, "Zoë"), member(8, "Anna"), member(7, "Anna"), member(6, "Éva")];
  vi.spyOn(APIClient, "getUserScoresForUser").mockResolvedValue(success({}));
  vi.spyOn(APIClient, "getCustomProgramScores").mockResolvedValue(
    success([{ ...members[2]!, score: 900 }, members[1]!]),
  );
  vi.spyOn(APIClient, "getCustomProgramUsers").mockResolvedValue(success(members));
  const removal = vi.spyOn(APIClient, "removeCustomProgramUsers").mockResolvedValue(success(null));
  const router = open(`${path}/leaderboards/user/7/name/QW5uYQ/`);
  choose(MenuAction.RemoveUser);
  const boxes = await screen.findAllByRole<HTMLInputElement>("checkbox");
  expect(boxes.map(({ checked, labels }) => [checked, labels![0]!.textContent.trim()])).toEqual([
    [false, "Anna score_text_only 700"],
    [true, "Anna score_text_only 900"],
    [false, "Éva"],
    [false, "Zoë"],
  ]);
  fireEvent.click(screen.getByText("dialog_remove"));
  await waitFor(() => expect(router.state.location.pathname).toBe(`${path}/leaderboards`));
  expect(removal.mock.calls[0]![0]).toEqual([7]);
});

test("only the ticked members are removed, and the board is loaded again", async () => {
  await programStoreForTests([programForTests(["a"], synced)]);
  const members = [member(7, "Ben"), member(8, "Cy"), member(9, "Di")];
  const board = vi.spyOn(APIClient, "getCustomProgramScores").mockResolvedValue(success([]));
  vi.spyOn(APIClient, "getCustomProgramUsers").mockResolvedValue(success(members));
  const removal = vi.spyOn(APIClient, "removeCustomProgramUsers").mockResolvedValue(success(null));
  open(`${path}/leaderboards`);
  // The first round confirms with nobody ticked, which must send nothing. In the second, Cy is
  // clicked twice and so is off again; Di and Ben remain, and are sent as 7 and 9, in the order of
  // the member list and not of the clicks.
  for (const names of [[], ["Di", "Cy", "Ben", "Cy"]]) {
    choose(MenuAction.RemoveUser);
    const button = await screen.findByText("dialog_remove");
    for (const name of names) fireEvent.click(screen.getByLabelText(name));
    fireEvent.click(button);
    // The old dialog must be gone before the next round, or its button would be found in place of
    // the new one.
    await waitFor(() => expect(screen.queryByText("dialog_remove")).toBeNull());
  }
  expect(removal.mock.calls.map(([uids]) => uids)).toEqual([[7, 9]]);
  // Twice by the board, and once by each of the two dialogs.
  expect([board.mock.calls.length, snacks.map(({ text }) => text)]).toEqual([4, ["removing_users_success"]]);
});

test("deleting waits for a running sync, and is asked only when that has worked", async () => {
  const program = programForTests([]);
  await programStoreForTests([program]);
  const router = open(path);
  // The status stays at a running full sync through both rounds, because `endSync` calls the
  // callbacks without touching it. Each choice therefore has to wait anew.
  act(() => changeSyncStatus({ isSyncingData: true, currentSyncType: SyncType.Full_ZAV }));
  for (const hasWorked of [false, true]) {
    choose(MenuAction.DeleteProgram);
    // The question may not appear while the sync runs. After the failed one there is a snack and
    // no dialog, and the entry must still work when chosen again.
    expect(screen.queryByRole("dialog")).toBeNull();
    await endSync(hasWorked);
  }
  fireEvent.click(screen.getByText("dialog_delete"));
  await waitFor(() => expect(router.state.location.pathname).toBe(root));
  // The program is marked and not simply dropped, since the next sync has to tell the server. The
  // one snack comes from the failed round.
  expect([program.isMarkedForDeletion(), snacks.map(({ text }) => text)]).toEqual([true, ["error_api_general_short"]]);
});
