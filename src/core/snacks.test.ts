/*
 * Drives the snack functions with hand-made queues that record what they are given. The queue and
 * the set of open offers belong to the module and outlive a test.
 */
import { afterEach, expect, test, vi } from "vitest";
import { closeOffers, closeSnack, displaySimpleSnack, displaySnack, setSnackbarProvider, type Snack } from "./snacks";

// Leaves no queue behind, which the test without a window depends on.
afterEach(() => setSnackbarProvider(undefined));

test("a plain notice is shown once, one that offers something as often as it is asked for", () => {
  const queue = { enqueue: vi.fn(() => "key"), close: vi.fn() };
  setSnackbarProvider(queue);
  displaySimpleSnack("Copied");
  expect(queue.enqueue).toHaveBeenLastCalledWith(expect.objectContaining({ text: "Copied", preventDuplicate: true }));
  const key = displaySnack("Deleted", "Undo", () => {});
  expect(queue.enqueue).toHaveBeenLastCalledWith(expect.objectContaining({ preventDuplicate: false }));
  closeSnack(key);
  expect(queue.close).toHaveBeenCalledWith("key");
});

test("nothing is shown and nothing fails while there is no window", () => {
  expect(displaySnack("Copied")).toBe(-1);
});

test("an offer is taken up once, and not after it was closed; notices stay when the offers end", () => {
  const snacks: Snack[] = [];
  const close = vi.fn();
  // `push` returns the new length, so the snacks get the keys 1 to 4 in order.
  setSnackbarProvider({ enqueue: (snack) => snacks.push(snack), close });
  const undo = vi.fn<(what: string) => void>();
  const offer = (what: string) => displaySnack("Deleted", "Undo", () => undo(what));
  for (const what of ["taken", "closed", "open"]) offer(what);
  displaySimpleSnack("Copied");
  snacks[0]!.action!();
  closeSnack(2);
  closeOffers();
  // While it fades, a button can still be pressed.
  for (const snack of snacks) snack.action?.();
  expect(undo.mock.calls).toEqual([["taken"]]);
  // Key 1 left the offers when its action ran, and 4 never was one, so `closeOffers` finds only 3.
  expect(close.mock.calls).toEqual([[2], [3]]);
});
