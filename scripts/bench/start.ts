/*
 * Measures how long the desktop host takes from its launch until its page shows an element of the
 * class MainLayout, for the installed suite and for an empty page. A local HTTP server serves as
 * the clock: `watchPage` writes a script into each page that posts the moment of showing, and
 * `timeStart` launches the host, waits for that post and ends the host. The account is created and
 * its host closed before the pages are changed, so that launch sends the clock nothing.
 */
import { once } from "node:events";
import { copyFileSync, mkdirSync, mkdtempSync, readFileSync, writeFileSync } from "node:fs";
import { createServer, type Server } from "node:http";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { dirname, join } from "node:path";
import { text } from "node:stream/consumers";
import { setTimeout as sleep } from "node:timers/promises";
import { createAccount } from "../../e2e/createAccount";
import { startSuite, type Suite } from "../../e2e/startSuite";
import { closeHost, removeFolderWithProfiles, startHost, type Installation } from "../../host/driveHost";
import { median } from "../median";
import { setUp } from "../setUp";
import type { Measurement } from "./run";

const ROUNDS = 9;
const homeScreen = ".MainLayout";

/** From the launch to the home screen of a signed-in user, against the same host with an empty page. */
export async function measure(): Promise<Measurement[]> {
  await setUp();
  const folder = mkdtempSync(join(tmpdir(), "lorvan-bench-"));
  const clock = createServer();
  await once(clock.listen(0, "127.0.0.1"), "listening");
  const suite = await startSuite();
  try {
    const home = await installSuite(suite);
    const empty = installEmptyPage(folder);
    const times: { home: number[]; empty: number[] } = { home: [], empty: [] };
    for (const { program } of [home, empty]) watchPage(join(dirname(program), "build", "index.html"), clock);
    for (let round = 0; round < ROUNDS; round++) {
      times.home.push(await timeStart(home, clock));
      times.empty.push(await timeStart(empty, clock));
    }
    const ours = median(times.home);
    const rival = median(times.empty);
    const what = "Launch to the home screen, against an empty page";
    return [{ what, ours, rival, unit: "ms", goal: "ratio below 2", met: ours < 2 * rival }];
  } finally {
    clock.close();
    await suite.end();
    await removeFolderWithProfiles(folder);
  }
}

async function installSuite(suite: Suite): Promise<Installation> {
  // What remains after taking out the page and the process is the program with its data folder,
  // where the next starts find the signed-in account.
  const { page, process: host, ...installation } = await suite.open();
  await createAccount(page, "Ada");
  // Sounds that are still being fetched and stored would slow down the next starts.
  let lastRequestMs = Date.now();
  page.on("request", () => (lastRequestMs = Date.now()));
  while (Date.now() - lastRequestMs < 3000) await sleep(100);
  await closeHost({ process: host, page });
  return installation;
}

export function installEmptyPage(folder: string): Installation {
  const program = join(folder, "main.js");
  copyFileSync("dist/main.js", program);
  mkdirSync(join(folder, "build"));
  writeFileSync(join(folder, "build", "index.html"), '<!doctype html><body><p class="MainLayout">');
  return { program, dataFolder: join(folder, "data") };
}

/** Makes the page tell the clock when it has shown the home screen. */
function watchPage(file: string, clock: Server): void {
  const { port } = clock.address() as AddressInfo;
  // The frame callback and the timeout after it let the browser paint first. The time is read in
  // the page, so the way of the request to the clock does not count.
  const script = `<script>
    new MutationObserver((_changes, observer) => {
      if (!document.querySelector("${homeScreen}")) return;
      observer.disconnect();
      requestAnimationFrame(() =>
        setTimeout(() => fetch("http://127.0.0.1:${port}", { method: "POST", body: Date.now(), mode: "no-cors" })));
    }).observe(document, { childList: true, subtree: true });
  </script>`;
  // The page's policy would allow neither this script nor its request.
  const page = readFileSync(file, "utf8").replace(/<meta http-equiv="Content-Security-Policy"[^>]*>/, "");
  // Standing before the body, the script watches before the element appears. A page without a
  // plain body tag would stay silent, and `timeStart` would wait for ever.
  writeFileSync(file, page.replace(/(?=<body>)/, script));
}

async function timeStart({ program, dataFolder }: Installation, clock: Server): Promise<number> {
  // Wall-clock time, because the end is read in another process, where `performance.now()` counts
  // from another zero.
  const startMs = Date.now();
  const host = startHost(program, dataFolder, "--headless=new");
  const [request, response] = await once(clock, "request");
  const shownMs = Number(await text(request));
  response.end();
  // Listening starts before the kill, so that the exit is not missed. The next start with this
  // data folder must not meet a host that is still running.
  const hasEnded = once(host, "exit");
  host.kill();
  await hasEnded;
  return shownMs - startMs;
}
