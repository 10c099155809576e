import { existsSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { showWindow } from "./showWindow";

test.each([
  { electron: "does not come up", program: "process.exit(127)", isEnded: false, usesBrowser: true },
  { electron: "is closed", program: "", isEnded: false, usesBrowser: false },
  { electron: "is ended by Ctrl+C", program: "process.exit(1)", isEnded: true, usesBrowser: false },
])("when Electron $electron, a browser takes over: $usesBrowser", async ({ program, isEnded, usesBrowser }) => {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-window-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.spyOn(Date, "now").mockReturnValue(0);
  writeFileSync(join(folder, "path.txt"), "");
  writeFileSync(join(folder, "cli.js"), program);
  writeFileSync(join(folder, "host.cjs"), 'require("fs").writeFileSync(__dirname + "/shown", "")');

  const end = isEnded ? AbortSignal.abort() : new AbortController().signal;
  expect(await showWindow([join(folder, "host.cjs")], end, folder)).toBe(0);
  expect(existsSync(join(folder, "shown"))).toBe(usesBrowser);
});
