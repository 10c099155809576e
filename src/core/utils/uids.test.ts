import { expect, test, vi } from "vitest";
import { getShortUID, getUID } from "./uids";

test("uids sort by time, and their random part always takes two digits", () => {
  vi.spyOn(Date, "now").mockReturnValue(1_700_000_000_000);
  vi.spyOn(Math, "random").mockReturnValue(0.07);
  expect(getUID()).toBe("170000000000007");
  expect(getShortUID()).toBe((43_856_000_000_007).toString(36));
});
