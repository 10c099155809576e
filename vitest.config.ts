import { defineConfig } from "vitest/config";

export default defineConfig({
  test: {
    include: ["{src,protocol,host,server,scripts,assets,e2e}/**/*.test.{ts,tsx}", "oxlint.test.mjs"],
    restoreMocks: true,
    unstubGlobals: true,
  },
});
