/*
 * Records where each piece of work begins and ends in one list, whose order then shows how the
 * turns were given.
 */
import { expect, test } from "vitest";
import { Turns } from "./Turns";

test("one user's work is done piece by piece, although some fails, and another's comes in between", async () => {
  const turns = new Turns();
  const order: string[] = [];
  const work = (name: string) => async () => {
    order.push(`${name} begins`);
    await Promise.resolve();
    order.push(`${name} ends`);
    if (name === "a2") throw new Error(name);
  };
  const flood = ["a1", "a2", "a3"].map((name) => turns.take(1, work(name)));
  await Promise.allSettled([...flood, turns.take(2, work("b"))]);
  expect(order.filter((step) => step.startsWith("a"))).toEqual(
    ["a1", "a2", "a3"].flatMap((name) => [`${name} begins`, `${name} ends`]),
  );
  // User 2 has no earlier piece to await, so b runs in the same round of immediates as a1, while
  // a2 gets a later one.
  expect(order.indexOf("b ends")).toBeLessThan(order.indexOf("a2 begins"));
});
