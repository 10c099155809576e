import { mkdtempSync, rmSync, statSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test } from "vitest";
import { inTurn } from "./inTurn.mjs";

test("work that keeps its process busy is still heard of, so that nobody else begins", async () => {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-turn-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const lock = join(folder, "lock");
  const [before, after] = await inTurn(lock, async () => {
    const readBeat = () => statSync(lock).mtimeMs;
    const before = readBeat();
    // As the disk does while it takes in what was written.
    Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, 3000);
    return [before, readBeat()];
  });
  expect(after).toBeGreaterThan(before!);
});
