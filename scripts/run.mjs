/**
 * Runs a script, named by its path from here, on a fresh checkout: `node scripts/run.mjs start`.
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
  const command = "npm install --no-save --no-audit --no-fund --no-update-notifier --loglevel=error";
  // On Windows npm is a script, which only a shell can run.
  const { status } = spawnSync(command, { cwd: root, stdio: "inherit", shell: true });
  if (status !== 0)
    fail("The packages could not be installed. Check the network and the free space, then start again.");
  writeFileSync(installedMark, lock);
}

/** Takes from the file ".env" what the environment does not set. */
async function readSettingsFile() {
  if (!existsSync(".env")) return;
  // Not imported above, where a Node that is too old would fail on it before it is told so.
  const { parseEnv } = await import("node:util");
  // Editors and shells of Windows begin a file with a mark of its encoding, which `process.loadEnvFile` misreads.
  const bytes = readFileSync(".env");
  const text = new TextDecoder(bytes[0] === 0xff ? "utf-16le" : "utf-8").decode(bytes);
  for (const [name, value] of Object.entries(parseEnv(text))) process.env[name] ??= value;
}

/** npm hands SIGTERM to the shell in which it runs a script, and Debian's shell ends without handing it on. */
function endWithNpm() {
  const shell = process.ppid;
  const watch = setInterval(() => {
    if (process.ppid === shell) return;
    clearInterval(watch);
    process.kill(process.pid, "SIGTERM");
  }, 500).unref();
}

function fail(sentence) {
  // A line of progress may stand there.
  if (process.stdout.isTTY) process.stdout.write("\r\x1b[K");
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
if (process.env.npm_lifecycle_event) endWithNpm();
try {
  if (["test", "bench/run", "endurance/run", "takeScreenshots"].includes(script)) {
    // They make accounts, which must never land among real ones.
    delete process.env.LORVAN_SERVER;
    delete process.env.DATABASE_URL;
  } else {
    await readSettingsFile();
  }
  installPackages();
  const { register } = await import("tsx/esm/api");
  register();
  await import(`./${script}.ts`);
} catch (error) {
  // Whoever only wants to play reads one sentence; whoever develops asks for the rest.
  fail(process.env.LORVAN_DEBUG ? error : error.message);
}
