import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { inTurn } from "./inTurn.mjs";

test("of starts at the same moment, one works at a time, and only while something is due", async () => {
  const [folder, checkout] = [mkdtempSync(join(tmpdir(), "lorvan-turn-")), process.cwd()];
  process.chdir(folder);
  onTestFinished(() => {
    process.chdir(checkout);
    rmSync(folder, { recursive: true });
  });
  vi.spyOn(console, "log").mockImplementation(() => {});
  const steps: string[] = [];
  let due = 2;
  const start = () =>
    inTurn(
      () => due > 0,
      async () => {
        steps.push("begins");
        await new Promise((resolve) => setTimeout(resolve, 50));
        due--;
        steps.push("ends");
      },
    );
  await Promise.all([start(), start(), start(), start()]);
  expect(steps).toEqual(["begins", "ends", "begins", "ends"]);
});
