/**
 * Runs one of the scripts beside it on a fresh checkout: `node scripts/run.mjs start`.
 * Plain JavaScript on Node's own modules, because nothing else is installed yet when it begins.
 */
import { spawnSync } from "node:child_process";
import { createHash } from "node:crypto";
import { existsSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";

const root = join(import.meta.dirname ?? ".", "..");
const installedMark = join(root, "node_modules", ".lorvan-installed");

function installPackages() {
  const lock = createHash("sha256")
    .update(readFileSync(join(root, "package-lock.json")))
    .digest("hex");
  if (existsSync(installedMark) && readFileSync(installedMark, "utf8") === lock) return;
  console.log("Installing the packages (only when they have changed)…");
  // Not "npm ci": it begins by deleting the packages, under the feet of a suite or test that may be running.
  const { status } = spawnSync(
    "npm",
    ["install", "--no-save", "--no-audit", "--no-fund", "--no-update-notifier", "--loglevel=error"],
    {
      cwd: root,
      stdio: "inherit",
      shell: process.platform === "win32",
    },
  );
  if (status !== 0)
    fail("The packages could not be installed. Check the network and the free space, then start again.");
  writeFileSync(installedMark, lock);
}

function fail(sentence) {
  console.error(sentence);
  process.exit(1);
}

const [major = 0, minor = 0] = process.versions.node.split(".").map(Number);
// What the tools that build the page ask for.
if (!((major === 20 && minor >= 19) || (major === 22 && minor >= 12) || major > 22))
  fail(`Lorvan needs Node 20.19 or a later 20, or else 22.12 or later; this is ${process.versions.node}.`);

const [script, ...args] = process.argv.slice(2);
process.argv = [process.argv[0], script, ...args];
process.chdir(root);
try {
  installPackages();
  const { register } = await import("tsx/esm/api");
  register();
  await import(`./${script}.ts`);
} catch (error) {
  // Whoever only wants to play reads one sentence; whoever develops asks for the rest.
  fail(process.env.LORVAN_DEBUG ? error : error.message);
}
