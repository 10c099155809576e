import { fork } from "node:child_process";
import { once } from "node:events";
import { chmodSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { connect, createServer } from "node:net";
import { tmpdir } from "node:os";
import { dirname, join, resolve } from "node:path";
import { pathToFileURL } from "node:url";
import { expect, onTestFinished, test, vi } from "vitest";
import { askAddress, claimAddress } from "./claimAddress.mjs";

/** Another process that holds an address, and goes on as told once it does. */
async function startHolder(goesOn = "setInterval(() => {}, 1000)") {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-claim-"));
  const address = process.platform === "win32" ? `\\\\.\\pipe\\${folder.replaceAll("\\", "/")}` : join(folder, "claim");
  const program = join(folder, "holder.mjs");
  writeFileSync(
    program,
    `import { claimAddress } from ${JSON.stringify(pathToFileURL(resolve("protocol/claimAddress.mjs")))};
    await claimAddress(${JSON.stringify(address)}, (question) => question + " heard");
    process.send("holds it", () => { ${goesOn} });`,
  );
  // In a group of its own, as a shell starts a command.
  const holder = fork(program, { detached: true });
  onTestFinished(async () => {
    vi.useRealTimers();
    if (holder.exitCode === null && holder.signalCode === null && holder.kill("SIGKILL")) await once(holder, "exit");
    rmSync(folder, { recursive: true });
  });
  await once(holder, "message");
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval"] });
  return { address, holder };
}

test("an address is free again as soon as its holder has been killed", async () => {
  const { address, holder } = await startHolder();
  expect(await claimAddress(address, () => "")).toBeUndefined();
  expect(await askAddress(address, "a question")).toBe("a question heard");
  holder.kill("SIGKILL");
  await once(holder, "exit");
  expect(await askAddress(address, "a question")).toBeUndefined();
  const claim = await claimAddress(address, () => "");
  expect(claim).toBeDefined();
  claim!.close();
});

test("a question is answered through a pipe that closes for both directions at once, as on Windows", async () => {
  const { address } = await startHolder();
  // Node's own servers close their side as soon as the visitor has closed his.
  const pipe = createServer((visitor) => visitor.pipe(connect(address)).pipe(visitor)).listen(`${address}-pipe`);
  onTestFinished(() => void pipe.close());
  await once(pipe, "listening");
  expect(await askAddress(`${address}-pipe`, "a question")).toBe("a question heard");
});

test.skipIf(process.platform === "win32")("whoever may not ask the holder hears of it, and where", async () => {
  const { address } = await startHolder();
  chmodSync(address, 0);
  const isRoot = process.geteuid!() === 0;
  // Root may ask everybody.
  if (isRoot) process.seteuid!("nobody");
  const asking = askAddress(address, "a question");
  if (isRoot) process.seteuid!(0);
  await expect(asking).rejects.toMatchObject({ code: "EACCES", path: dirname(address) });
});

test.skipIf(process.platform === "win32")("a holder that was suspended is woken by a question", async () => {
  const { address, holder } = await startHolder();
  holder.kill("SIGSTOP");
  const asking = askAddress(address, "a question");
  vi.advanceTimersByTime(3000);
  expect(await asking).toBe("a question heard");
});

test("an answer that comes while the machine stands still is heard", async () => {
  const { address } = await startHolder();
  vi.useRealTimers();
  const asking = askAddress(address, "a question");
  Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, 10_500);
  expect(await asking).toBe("a question heard");
});

test("a holder that stays silent is named, and not waited for", async () => {
  const { address, holder } = await startHolder("for (;;);");
  const asking = askAddress(address);
  vi.advanceTimersByTime(30_000);
  await expect(asking).rejects.toThrow(process.platform === "win32" ? "another process" : `process ${holder.pid}`);
});
