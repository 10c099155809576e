// @vitest-environment jsdom
import { renderHook } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { setSnackbarProvider, type Snack } from "../../../core/snacks";
import { useUndoOffers } from "./useUndoOffers";

test("the last step is undone first, and each has its turn until nobody has wanted one", () => {
  const snacks: Snack[] = [];
  setSnackbarProvider({ enqueue: (snack) => snacks.push(snack), close() {} });
  const offers = renderHook(useUndoOffers).result.current;
  const undo = vi.fn<(step: number) => void>();
  for (const step of [1, 2, 3]) offers.add("Removed", () => undo(step));
  for (let press = 0; press < 2; press++) {
    const snack = snacks.at(-1)!;
    snack.action!();
    snack.onGone!();
  }
  expect(undo.mock.calls).toEqual([[3], [2]]);

  snacks.at(-1)!.onGone!();
  offers.add("Removed", () => undo(4));
  const count = snacks.length;
  snacks.at(-1)!.action!();
  expect(undo).toHaveBeenLastCalledWith(4);
  expect(snacks).toHaveLength(count);
});
