import { mkdtempSync, rmSync, utimesSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { makeOnce } from "./makeOnce";

test("a product is made for its settings, and again after work that was cut short or a change of its sources", async () => {
  const [folder, checkout] = [mkdtempSync(join(tmpdir(), "lorvan-made-")), process.cwd()];
  process.chdir(folder);
  vi.spyOn(console, "log").mockImplementation(() => {});
  onTestFinished(() => {
    process.chdir(checkout);
    rmSync(folder, { recursive: true });
  });
  for (const source of ["source", "other"]) writeFileSync(source, "one");
  const make = async (settings: string, isCutShort = false) => {
    let isMade = false;
    const work = async () => {
      isMade = true;
      writeFileSync("result", settings);
      if (isCutShort) throw new Error("cut short");
    };
    await makeOnce([{ name: "page", sources: ["source", "other"], settings, result: "result", make: work }]).catch(
      () => {},
    );
    return isMade;
  };

  expect(await make("home")).toBe(true);
  expect(await make("home")).toBe(false);
  expect(await make("school", true)).toBe(true);
  // The settings are the old ones again, but the result is not.
  expect(await make("home")).toBe(true);

  // As a clock that went ahead has left it. It hides no later change.
  utimesSync("other", 4e9, 4e9);
  expect(await make("home")).toBe(true);
  writeFileSync("source", "two");
  expect(await make("home")).toBe(true);
  expect(await make("home")).toBe(false);
});
