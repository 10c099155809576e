import { mkdtempSync, rmSync } from "node:fs";
import { Server, type ListenOptions } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { inTurn } from "./inTurn.mjs";

/** As many folders do that are shared with another system, each with a code of its own. */
function refuseSockets(code: string): void {
  const listen = Reflect.get(Server.prototype, "listen");
  vi.spyOn(Server.prototype, "listen").mockImplementation(function (this: Server, ...args: unknown[]) {
    if (!(args[0] as ListenOptions).path!.startsWith("dist")) return Reflect.apply(listen, this, args) as Server;
    queueMicrotask(() => this.emit("error", Object.assign(new Error(), { code })));
    return this;
  });
}

test.each(["", "EINVAL"])("of starts at the same moment, one works at a time, and only while due %s", async (code) => {
  if (code) refuseSockets(code);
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
