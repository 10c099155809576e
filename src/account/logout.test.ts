import "fake-indexeddb/auto";
import { expect, test, vi } from "vitest";
import { displaySnack, setSnackbarProvider, type Snack } from "../core/snacks";
import { logout } from "./logout";

test("nobody can undo for the next user what the last one has deleted", async () => {
  const snacks: Snack[] = [];
  setSnackbarProvider({ enqueue: (snack) => snacks.push(snack), close() {} });
  const undo = vi.fn();
  displaySnack("Drill deleted", "Undo", undo);
  await logout();
  snacks[0]!.action!();
  expect(undo).not.toHaveBeenCalled();
});
