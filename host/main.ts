/*
 * Picks the platform for the runtime it finds itself in, runs the host on it, and turns a failure
 * into one sentence and an exit code.
 */
import { join } from "node:path";
import { PROTOCOL_NAME } from "./answerPageRequest";
import { ChromiumPlatform } from "./chromium/ChromiumPlatform";
import { ElectronPlatform } from "./electron/ElectronPlatform";
import { explainFailure } from "./explainFailure";
import { runHost } from "./runHost";

const appName = "Lorvan";

/**
 * Only Electron sets this version, and its module is loaded only there.
 */
const platform = process.versions["electron"]
  ? new ElectronPlatform(await import("electron"), appName, PROTOCOL_NAME)
  : new ChromiumPlatform(appName, PROTOCOL_NAME);

// Not awaited: Electron is not ready before this module has run to its end.
runHost(platform, appName, join(import.meta.dirname, "build")).catch((error: unknown) => {
  const { sentence, exitCode } = explainFailure(error);
  console.error(sentence);
  process.exit(exitCode);
});
