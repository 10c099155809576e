import { fork, type ChildProcess } from "node:child_process";
import { once } from "node:events";
import {
  copyFileSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from "node:fs";
import { createServer, type Server } from "node:http";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join, resolve } from "node:path";
import { text } from "node:stream/consumers";
import { driveHost, startHost } from "../../host/driveHost";
import { setUp } from "../setUp";
import type { Measurement } from "./run";

const ROUNDS = 9;
const homeScreen = ".MainLayout";

/** A host with a page and a profile of its own. */
interface Copy {
  program: string;
  profile: string;
}

/** From the launch to the home screen of a signed-in user, against the same host with an empty page. */
export async function measure(): Promise<Measurement[]> {
  await setUp();
  const folder = mkdtempSync(join(tmpdir(), "lorvan-bench-"));
  const clock = createServer();
  await once(clock.listen(0, "127.0.0.1"), "listening");
  const accounts = await startAccountServer(folder);
  try {
    const suite = copyHost(join(folder, "suite"), readFileSync("dist/build/index.html", "utf8"), clock);
    const empty = copyHost(join(folder, "empty"), '<!doctype html><body><p class="MainLayout">', clock);
    await signIn(suite);
    const times: { suite: number[]; empty: number[] } = { suite: [], empty: [] };
    for (let round = 0; round < ROUNDS; round++) {
      times.suite.push(await timeStart(suite, clock));
      times.empty.push(await timeStart(empty, clock));
    }
    const ours = median(times.suite);
    const rival = median(times.empty);
    const what = "Launch to the home screen, against an empty page";
    return [{ what, ours, rival, unit: "ms", goal: "ratio below 2", met: ours < 2 * rival }];
  } finally {
    accounts.disconnect();
    clock.close();
    rmSync(folder, { recursive: true, force: true });
  }
}

async function startAccountServer(folder: string): Promise<ChildProcess> {
  const server = fork("dist/server/main.js", {
    env: { ...process.env, LORVAN_DATA_FOLDER: folder },
    stdio: ["ignore", "pipe", "inherit", "ipc"],
  });
  const ready = await Promise.race([once(server.stdout!, "data"), once(server, "exit").then(() => undefined)]);
  if (!ready) throw new Error("The account server did not start.");
  return server;
}

/** The page tells the clock when it has shown the home screen; all else is the built host as it stands. */
function copyHost(folder: string, page: string, clock: Server): Copy {
  const build = join(folder, "build");
  mkdirSync(build, { recursive: true });
  copyFileSync("dist/main.js", join(folder, "main.js"));
  for (const name of readdirSync("dist/build")) symlinkSync(resolve("dist/build", name), join(build, name));
  rmSync(join(build, "index.html"));
  const { port } = clock.address() as AddressInfo;
  const watch = `<script>
    new MutationObserver((_changes, observer) => {
      if (!document.querySelector("${homeScreen}")) return;
      observer.disconnect();
      requestAnimationFrame(() =>
        setTimeout(() => fetch("http://127.0.0.1:${port}", { method: "POST", body: Date.now(), mode: "no-cors" })));
    }).observe(document, { childList: true, subtree: true });
  </script>`;
  writeFileSync(join(build, "index.html"), page.replace(/(?=<body>)/, watch));
  return { program: join(folder, "main.js"), profile: join(folder, "data") };
}

async function signIn({ program, profile }: Copy): Promise<void> {
  const { process: host, page } = await driveHost(program, profile);
  const ended = once(host, "exit");
  const signInPage = page.context().waitForEvent("page");
  await page.getByText("Sign In").click();
  const site = await signInPage;
  await site.getByText("Create an account").click();
  await site.getByLabel("Name").fill("Measurement");
  await site.getByLabel("E-mail address").fill("measurement@example.org");
  await site.getByLabel("Password").fill("measurement");
  await site.getByText("Create account").click();
  await page.locator(homeScreen).waitFor();
  // Sounds that are still being stored would slow down the next starts.
  await page.waitForLoadState("networkidle", { timeout: 0 });
  void page.close();
  await ended;
}

async function timeStart({ program, profile }: Copy, clock: Server): Promise<number> {
  const startMs = Date.now();
  const host = startHost(program, profile, "--headless=new");
  const [request, response] = await once(clock, "request");
  const shownMs = Number(await text(request));
  response.end();
  host.kill();
  await once(host, "exit");
  return shownMs - startMs;
}

function median(values: number[]): number {
  return values.toSorted((a, b) => a - b)[values.length >> 1]!;
}
