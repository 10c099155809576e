// @vitest-environment jsdom
import { act, fireEvent, render, renderHook, screen, waitFor } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { AppId } from "../../core/AppId";
import { useIsMounted } from "../useIsMounted";
import { DialogProvider } from "./DialogProvider";
import { isDialogOpen } from "./isDialogOpen";
import { TwoButtonAlertDialog } from "./TwoButtonAlertDialog";
import { useConfirmDialog } from "./useConfirmDialog";
import { useDialog } from "./useDialog";

/** A screen that does nothing but hold the ways to open and to close a dialog. */
const showScreen = () => {
  const draw = vi.fn(useDialog);
  const [, open, close] = renderHook(draw, { wrapper: DialogProvider }).result.current;
  return { open, close, draw };
};

test("a dialog closed twice reports it once, and holds off clicks and shortcuts until it has faded out", async () => {
  const { open, close, draw } = showScreen();
  const onClose = vi.fn();
  const onExited = vi.fn();
  open({ uid: "a", children: "A", onClose, onExited });
  const dialog = await screen.findByRole("dialog");

  // Drawn at once: by the next turn, it may have faded out.
  act(() => {
    close("a");
    close("a");
  });
  expect(dialog.hasAttribute("inert")).toBe(true);
  expect(onClose).toHaveBeenCalledOnce();
  expect(onExited).not.toHaveBeenCalled();
  expect(isDialogOpen()).toBe(true);

  await waitFor(() => expect(isDialogOpen()).toBe(false));
  expect(onExited).toHaveBeenCalledOnce();
  expect(draw).toHaveBeenCalledOnce();
});

test("of two dialogs the lower one can go: it fades out above the other, which stays", async () => {
  const { open, close } = showScreen();
  open({ uid: "a", children: "A" });
  open({ uid: "b", children: "B" });
  const height = async (text: string) => {
    const root = (await screen.findByText(text)).closest(".MuiDialog-root")!;
    return Number(getComputedStyle(root).zIndex);
  };
  expect(await height("A")).toBe(await height("B"));

  close("a");
  await waitFor(async () => expect(await height("A")).toBeGreaterThan(await height("B")));
  await waitFor(() => expect(screen.queryByText("A")).toBeNull());
  screen.getByText("B");
});

test("a dialog goes with its screen, which knows by then that it has gone", async () => {
  const wasMounted: boolean[] = [];
  function Screen() {
    const [uid, open] = useDialog();
    const isMounted = useIsMounted();
    const onClose = () => wasMounted.push(isMounted.current);
    return <button onClick={() => open({ uid, children: "A", onClose })}>Ask</button>;
  }
  const { rerender } = render(<Screen />, { wrapper: DialogProvider });
  fireEvent.click(screen.getByText("Ask"));
  await screen.findByRole("dialog");

  rerender(null);
  expect(wasMounted).toEqual([false]);
  await waitFor(() => expect(isDialogOpen()).toBe(false));
});

test("a dialog opened again while it fades out stays", async () => {
  const { open, close } = showScreen();
  open({ uid: "a", children: "first" });
  await screen.findByText("first");
  close("a");
  open({ uid: "a", children: "second" });
  await waitFor(() => expect(screen.queryByText("first")).toBeNull());
  screen.getByText("second");
});

test("Escape closes a question without an answer", async () => {
  const { open } = showScreen();
  const [onClose, no, yes] = [vi.fn(), vi.fn(), vi.fn()];
  const question = (
    <TwoButtonAlertDialog
      text={"All of it?\nThere is <b>no</b> way back."}
      leftButtonLabel="No"
      leftButtonHandler={no}
      rightButtonLabel="Yes"
      rightButtonHandler={yes}
    />
  );
  open({ uid: "a", onClose, children: question });
  const dialog = await screen.findByRole("dialog", { description: /^All of it\?/ });
  expect(dialog.querySelector("#alert-dialog-description")?.innerHTML).toBe(
    "All of it?<br>There is <b>no</b> way back.",
  );

  fireEvent.keyDown(dialog, { key: "Escape" });
  await waitFor(() => expect(isDialogOpen()).toBe(false));
  expect(onClose).toHaveBeenCalledOnce();
  expect([no, yes].some((answer) => answer.mock.calls.length > 0)).toBe(false);
});

test.each([
  { asks: "for a choice", confirmLabel: undefined, focused: "dialog_ok", isConfirmed: true },
  { asks: "before it deletes", confirmLabel: "Delete", focused: "dialog_cancel", isConfirmed: false },
])("Enter in a question that asks $asks confirms it: $isConfirmed", async (row) => {
  const { confirmLabel, focused, isConfirmed } = row;
  const confirm = renderHook(() => useConfirmDialog(AppId.KIV), { wrapper: DialogProvider }).result.current;
  const answer = vi.fn();
  void confirm({ text: "All of it?", confirmLabel }).then(answer);
  const button = await screen.findByRole("button", { name: focused });
  expect(document.activeElement).toBe(button);
  fireEvent.click(button);
  await waitFor(() => expect(answer).toHaveBeenCalledWith(isConfirmed));
  await waitFor(() => expect(isDialogOpen()).toBe(false));

  void confirm({ content: <input type="checkbox" />, confirmLabel }).then(answer);
  fireEvent.keyDown(await screen.findByRole("checkbox"), { key: "Enter" });
  await waitFor(() => expect(isDialogOpen()).toBe(!isConfirmed));
  expect(answer).toHaveBeenCalledTimes(isConfirmed ? 2 : 1);
});
