import { once } from "node:events";
import { createServer, type Plugin, type ViteDevServer } from "vite";
import { answerPageRequest, pageAddress } from "../host/answerPageRequest";
import { sendPageFile } from "../host/chromium/servePageFiles";
import { getServerAddresses } from "../protocol/serverAddresses";
import { AccountServer, checkSharedServer, serverAddresses, settlePort } from "./accountServer";
import { makeOnce } from "./makeOnce";
import { makeOtherSounds, setUp, texts } from "./setUp";

/** `npm run dev` serves the page from its sources, with an account server that lets users sign in there. */

const { isShared } = serverAddresses;
if (!isShared && (await settlePort())) {
  throw new Error(
    "A suite is open, and its account server does not know this page. Close it, or name another LORVAN_DATA_FOLDER.",
  );
}
await setUp();
// Only now: the built page is served by a host, which puts the port in by itself.
if (!isShared)
  process.env["VITE_ACCOUNT_SERVER"] = getServerAddresses(undefined, process.env["LORVAN_PORT"]).signInHost;
const vite = await (await createServer({ plugins: [serveSounds()] })).listen();
const page = vite.resolvedUrls!.local[0]!;
const server = isShared ? undefined : new AccountServer(page);
await server?.start();
if (isShared) void checkSharedServer(page);
followTexts(vite);
void makeOtherSounds().catch((error: Error) => console.error(`Some instruments are missing: ${error.message}`));
console.log(`The page is at ${page} and the sheet of staves at ${page}scripts/sheet/`);

await Promise.race([once(process, "SIGINT"), once(process, "SIGTERM")]);
await Promise.all([vite.close(), server?.stop()]);
process.exit();

/** The desktop host knows how to give sounds at the rate of the device. */
function serveSounds(): Plugin {
  return {
    name: "serve-sounds",
    configureServer: ({ middlewares }) =>
      void middlewares.use("/static/audio", ({ method = "", url = "" }, response) => {
        const answer = answerPageRequest("dist/build", method, `${pageAddress}static/audio${url}`);
        void answer.then((file) => sendPageFile(file, response));
      }),
  };
}

/** The page loads made texts, not their sources, so the development server cannot follow them by itself. */
function followTexts({ watcher, ws }: ViteDevServer): void {
  let making = Promise.resolve();
  watcher.on("all", (_change, path) => {
    if (!/assets[\\/](texts|theory)[\\/]/.test(path)) return;
    making = making
      .then(() => makeOnce([texts]))
      .then(() => ws.send({ type: "full-reload" }))
      .catch((error: Error) => console.error(error.message));
  });
}
