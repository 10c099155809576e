import { fork } from "node:child_process";
import { once } from "node:events";
import { existsSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { connect, createServer, type AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join, resolve } from "node:path";
import { pathToFileURL } from "node:url";
import { expect, onTestFinished, test, vi } from "vitest";
import { claimFolder } from "../server/storage/claimFolder";
import { AccountServer, settlePort } from "./accountServer";
import { findPortForTests } from "./findPortForTests";

/** Servers that run a stand-in, and look for others of their user in a folder of their own. */
function prepareServers(standIn: string, count = 1) {
  const folder = mkdtempSync(join(tmpdir(), "lorvan-server-"));
  const program = join(folder, "server.cjs");
  writeFileSync(program, standIn);
  vi.stubEnv("LORVAN_DATA_FOLDER", folder);
  const servers = Array.from({ length: count }, () => new AccountServer("http://localhost/", program));
  onTestFinished(async () => {
    vi.unstubAllEnvs();
    vi.useRealTimers();
    await Promise.all(servers.map((server) => server.stop()));
    rmSync(folder, { recursive: true });
  });
  return { folder, servers, server: servers[0]! };
}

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
  const { server } = prepareServers(standIn);
  const told: string[] = [];
  for (const channel of ["log", "error"] as const)
    vi.spyOn(console, channel).mockImplementation((line) => told.push(line));
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });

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

test("a start uses the server that holds its user's folder, and never that of somebody else at the usual port", async () => {
  const dataFolder = mkdtempSync(join(tmpdir(), "lorvan-data-"));
  const accounts = join(dataFolder, "accounts");
  mkdirSync(accounts);
  const strangersServer = createServer().listen(0, "127.0.0.1");
  await once(strangersServer, "listening");
  const taken = String((strangersServer.address() as AddressInfo).port);
  vi.stubEnv("LORVAN_DATA_FOLDER", dataFolder);
  vi.stubEnv("LORVAN_PORT", taken);
  onTestFinished(() => {
    vi.unstubAllEnvs();
    strangersServer.close();
    rmSync(dataFolder, { recursive: true });
  });

  expect(await settlePort()).toBe(false);
  expect(process.env["LORVAN_PORT"]).not.toBe(taken);

  const claim = await claimFolder(accounts, "20440");
  expect(await settlePort()).toBe(true);
  expect(process.env["LORVAN_PORT"]).toBe("20440");

  // As if somebody without the key of the folder listened at its address.
  writeFileSync(join(accounts, "in-use.key"), "another key");
  expect(await settlePort()).toBe(false);
  claim!.close();
});

test("a start waits until the server of a suite that has gone has ended, and then needs one of its own", async () => {
  const dataFolder = mkdtempSync(join(tmpdir(), "lorvan-data-"));
  const accounts = join(dataFolder, "accounts");
  mkdirSync(accounts);
  const [program, closed] = [join(dataFolder, "server.ts"), join(dataFolder, "closed")];
  writeFileSync(
    program,
    `import { writeFileSync } from "node:fs";
    import { claimFolder } from ${JSON.stringify(pathToFileURL(resolve("server/storage/claimFolder")))};
    void claimFolder(${JSON.stringify(accounts)}, "20440").then(() => process.send!("holds it"));
    // As long as it may take to close a database.
    process.on("disconnect", () => setTimeout(() => {
      writeFileSync(${JSON.stringify(closed)}, "");
      process.exit();
    }, 300));`,
  );
  vi.stubEnv("LORVAN_DATA_FOLDER", dataFolder);
  vi.stubEnv("LORVAN_PORT", String(await findPortForTests()));
  const server = fork(program, { execArgv: ["--import", "tsx"] });
  onTestFinished(() => {
    vi.unstubAllEnvs();
    server.kill("SIGKILL");
    rmSync(dataFolder, { recursive: true });
  });
  await once(server, "message");
  expect(await settlePort()).toBe(true);

  const hasEnded = once(server, "exit");
  server.disconnect();
  expect(await settlePort()).toBe(false);
  expect(existsSync(closed)).toBe(true);
  // An ending process falls silent a moment before it lets go of the folder.
  await hasEnded;
  const claim = await claimFolder(accounts);
  expect(claim).toBeDefined();
  claim!.close();
});

/** Listens like the server, or fails like it. */
const standInAtPort = `
  const server = require("http").createServer();
  server.once("error", () => process.exit(1)).listen(process.env.LORVAN_PORT, "127.0.0.1", () => process.send("listening"));
  process.on("disconnect", () => process.exit());
`;

test("of two suites that find the same port free, one moves to another", async () => {
  const { servers } = prepareServers(standInAtPort, 2);
  const port = String(await findPortForTests());
  const places: (string | undefined)[] = [];
  for (const server of servers) {
    vi.stubEnv("LORVAN_PORT", port);
    await server.start();
    places.push(process.env["LORVAN_PORT"]);
  }
  expect(places[0]).toBe(port);
  expect(places[1]).not.toBe(port);
});

test("a start that finds this user's server in place of its own says nothing, and follows when that has ended", async () => {
  const { folder, server } = prepareServers(standInAtPort);
  mkdirSync(join(folder, "accounts"));
  const told = vi.spyOn(console, "error").mockImplementation(() => {});
  const port = String(await findPortForTests());
  const sister = createServer().listen(Number(port), "127.0.0.1");
  await once(sister, "listening");
  vi.stubEnv("LORVAN_PORT", port);
  const claim = await claimFolder(join(folder, "accounts"), port);
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });

  await server.start();
  claim!.close();
  await once(sister.close(), "close");
  await vi.waitFor(async () => {
    vi.advanceTimersByTime(1000);
    const visitor = connect(Number(port), "127.0.0.1");
    await once(visitor, "connect");
    visitor.destroy();
  });
  expect(process.env["LORVAN_PORT"]).toBe(port);
  expect(told).not.toHaveBeenCalled();
});
