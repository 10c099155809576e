import { defineConfig } from "vitest/config";
import { BaseSequencer, type TestSpecification } from "vitest/node";
// With its ending, as Vite asks of everything that its settings import.
import { testLimitMs, waitLimitMs } from "./scripts/timeLimitsForTests.ts";

/** Walks through the suite take minutes, but their files are small, and the first run would begin with the large ones. */
class WalksFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const isWalk = ({ moduleId }: TestSpecification) => Number(moduleId.includes("/e2e/"));
    return (await super.sort(files)).sort((a, b) => isWalk(b) - isWalk(a));
  }
}

export default defineConfig({
  test: {
    include: ["{src,protocol,host,server,scripts,assets,e2e}/**/*.test.{ts,tsx}", "oxlint.test.mjs"],
    // Node 25 and later have a `localStorage` of their own, which is empty here and hides that of jsdom.
    execArgv: process.allowedNodeEnvironmentFlags.has("--experimental-webstorage")
      ? ["--no-experimental-webstorage"]
      : [],
    setupFiles: ["scripts/setUpForTests.ts"],
    testTimeout: testLimitMs,
    hookTimeout: testLimitMs,
    expect: { poll: { timeout: waitLimitMs } },
    sequence: { sequencer: WalksFirst },
    // vitest would carry each logged line to its main process, and fail the run for one that comes as a test file ends.
    disableConsoleIntercept: true,
    restoreMocks: true,
    unstubGlobals: true,
  },
});
