/*
 * Checks how the window falls back from Electron to a browser, and when Electron is fetched. A
 * fresh temporary folder poses as Electron's package in each test, and small scripts in it leave
 * files behind that tell what was run. The first table counts the starts of the host, the second
 * looks for the trace of the installer.
 */
import { existsSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join, relative } from "node:path";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { DISK_FAULT } from "../host/explainFailure";
import { prepareWindow, showWindow } from "./showWindow";

/**
 * Kept because the tests assign to process.getuid directly, which unstubbing the environment does
 * not undo.
 */
const { getuid } = process;
let folder: string;

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), "lorvan-window-"));
  for (const channel of ["log", "error"] as const) vi.spyOn(console, channel).mockImplementation(() => {});
});

afterEach(() => {
  vi.unstubAllEnvs();
  process.getuid = getuid;
  rmSync(folder, { recursive: true });
});

test.each([
  { electron: "does not come up", program: "process.exit(127)", isEnded: false, starts: 2 },
  { electron: "crashes", program: "process.kill(process.pid, 9)", isEnded: false, starts: 2 },
  { electron: "is closed", program: "", isEnded: false, starts: 1 },
  { electron: "is ended by Ctrl+C", program: "process.exit(1)", isEnded: true, starts: 1 },
  {
    electron: "finds a full disk",
    program: `process.exit(${DISK_FAULT})`,
    isEnded: false,
    starts: 1,
    code: DISK_FAULT,
  },
])("when Electron $electron, the host is started $starts times", async ({ program, isEnded, starts, code = 0 }) => {
  // With the clock standing still, no time passes between start and exit, so a failure counts as
  // an early one however slow the machine is.
  vi.spyOn(Date, "now").mockReturnValue(0);
  vi.stubEnv("LORVAN_BROWSER", "any");
  // Node stands in for Electron. The host ends as given the first time, and then in order.
  writeFileSync(join(folder, "path.txt"), relative(join(folder, "dist"), process.execPath));
  const [host, starting] = [join(folder, "host.cjs"), join(folder, "starts")];
  // Each start adds one letter, so a size of 1 marks the first. A second start does nothing and
  // exits with 0: after a crash, two letters and the code 0 are left.
  writeFileSync(
    host,
    `const { appendFileSync, statSync } = require("fs");
    appendFileSync(${JSON.stringify(starting)}, "x");
    if (statSync(${JSON.stringify(starting)}).size === 1) { ${program} }`,
  );

  // A signal that is already aborted fires no event, so the host is not killed but exits with 1 by
  // itself, and showWindow turns that into 0.
  const end = isEnded ? AbortSignal.abort() : new AbortController().signal;
  expect(await showWindow([host], end, folder)).toBe(code);
  expect(readFileSync(starting, "utf8")).toHaveLength(starts);
});

test.each([
  { machine: "a browser", browser: "any", fetches: false },
  { machine: "no browser", fetches: true },
  { machine: "neither browser nor network", installer: "process.exit(1)", fetches: true, fault: "install one" },
  { machine: "no browser, for root", isRoot: true, fetches: false, fault: "Google Chrome" },
])("on a machine with $machine, Electron is fetched: $fetches", async (machine) => {
  const { browser = "", installer = "", isRoot, fetches, fault } = machine;
  vi.spyOn(process, "platform", "get").mockReturnValue(isRoot ? "linux" : "win32");
  process.getuid = () => (isRoot ? 0 : 1000);
  for (const name of ["PATH", "ProgramFiles", "ProgramFiles(x86)", "LOCALAPPDATA"]) vi.stubEnv(name, folder);
  vi.stubEnv("LORVAN_BROWSER", browser);
  const fetched = join(folder, "fetched");
  const fetch = `require("fs").writeFileSync(${JSON.stringify(fetched)}, "");`;
  // The trace is written before the installer can fail, so a failed fetch still counts as tried.
  writeFileSync(join(folder, "install.js"), fetch + installer);

  const preparing = prepareWindow(folder);
  if (fault) await expect(preparing).rejects.toThrow(fault);
  else await preparing;
  expect(existsSync(fetched)).toBe(fetches);
});
