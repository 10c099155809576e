import { afterEach, expect, test, vi } from "vitest";
import { closeSnack, displaySimpleSnack, displaySnack, setSnackbarProvider } from "./snacks";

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
