import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { AccountServer } from "./accountServer";

/** Fails twice for one reason, then listens and is killed, then stays. */
const standIn = `
  const fs = require("fs");
  fs.appendFileSync(__filename + ".starts", "x");
  const starts = fs.statSync(__filename + ".starts").size;
  if (starts <= 2) {
    console.error("The disk is full.");
    process.exit(1);
  }
  process.on("disconnect", () => process.exit());
  process.stdout.write("Start " + starts + " listens", () => starts === 3 && process.kill(process.pid, "SIGKILL"));
`;

test("a server that does not start is explained once and holds nothing up; one that dies is started again", async () => {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-server-"));
  const program = join(folder, "server.cjs");
  writeFileSync(program, standIn);
  const told: string[] = [];
  for (const channel of ["log", "error"] as const)
    vi.spyOn(console, channel).mockImplementation((line) => told.push(line));
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  const server = new AccountServer("http://localhost/", program);
  onTestFinished(async () => {
    vi.useRealTimers();
    await server.stop();
    rmSync(folder, { recursive: true });
  });

  await server.start();
  await vi.waitFor(() => {
    vi.advanceTimersByTime(1000);
    expect(told).toContain("Start 4 listens");
  });
  expect(told).toEqual([
    "The account server did not start, so nobody can sign in for now. The disk is full.",
    "Start 3 listens",
    "The account server has ended and is started again.",
    "Start 4 listens",
  ]);
});
