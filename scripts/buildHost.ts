import { build } from "esbuild";

/** Bundles the desktop host, the thread that converts its sounds, and the account server into one file each. */
export async function buildHost(outdir = "dist"): Promise<void> {
  await build({
    entryPoints: {
      main: "host/main.ts",
      soundConverter: "host/sounds/soundConverter.ts",
      "server/main": "server/main.ts",
    },
    outdir,
    bundle: true,
    platform: "node",
    format: "esm",
    target: "node20.19",
    // Packages stay in node_modules: some bring programs or data files that they look for beside themselves.
    packages: "external",
    logLevel: "warning",
  });
}
