import { defineConfig } from "vitest/config";
// With its ending, as Vite asks of everything that its settings import.
import { testLimitMs, waitLimitMs } from "./scripts/timeLimitsForTests.ts";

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
    restoreMocks: true,
    unstubGlobals: true,
  },
});
