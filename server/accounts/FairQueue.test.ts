/*
 * Starts eight pieces of work for three senders at once and records the order in which they begin
 * and how many overlap.
 */
import { expect, test } from "vitest";
import { FairQueue } from "./FairQueue";

test("only two run side by side, also after one has failed, and those who wait take turns by sender", async () => {
  const queue = new FairQueue(2);
  const begun: string[] = [];
  const running = new Set<string>();
  let mostRunning = 0;
  const work = async (name: string) => {
    begun.push(name);
    mostRunning = Math.max(mostRunning, running.add(name).size);
    await Promise.resolve();
    running.delete(name);
    if (name === "flood 2") throw new Error("It fails.");
  };
  const names = ["flood 1", "flood 2", "flood 3", "flood 4", "flood 5", "school 1", "school 2", "home 1"];
  await Promise.allSettled(names.map((name) => queue.run(name.split(" ")[0]!, () => work(name))));
  // Each sender goes to the back after a turn while it has more waiting, so flood 4 comes only
  // after school 1 and home 1.
  const turns = ["flood 3", "school 1", "home 1", "flood 4", "school 2", "flood 5"];
  expect(begun).toEqual(["flood 1", "flood 2", ...turns]);
  expect(mostRunning).toBe(2);
});
