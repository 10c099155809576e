/**
 * What run.cjs starts: installs the packages when they have changed, and runs the script that is named, if any.
 * Plain JavaScript on Node's own modules, because nothing else is installed yet when it begins.
 */
import { spawn } from "node:child_process";
import { createHash } from "node:crypto";
import { once } from "node:events";
import { existsSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { parseEnv } from "node:util";

const root = join(import.meta.dirname, "..");
const installedMark = join(root, "node_modules", ".lorvan-installed");
/** npm's own list of what it has installed, written once everything is there. */
const installedList = join(root, "node_modules", ".package-lock.json");

async function installPackages() {
  const lock = createHash("sha256")
    .update(readFileSync(join(root, "package-lock.json")))
    .digest("hex");
  if (existsSync(installedMark) && readFileSync(installedMark, "utf8") === lock) return;
  console.log("Installing the packages (only when they have changed)…");
  // After an installation that was cut short, "npm install" would take half a package for a whole one. "npm ci" begins
  // by deleting them all, which a suite or test that is running on whole ones should not have to survive.
  const command = existsSync(installedList) ? "npm install --no-save" : "npm ci";
  for (const file of [installedMark, installedList]) rmSync(file, { force: true });
  // Without "--include=dev", npm leaves half of them out where NODE_ENV says "production".
  const options = "--include=dev --no-audit --no-fund --no-update-notifier --loglevel=error";
  // On Windows npm is a script, which only a shell can run. Elsewhere the shell gives way to npm, so that it can be killed.
  const start = process.platform === "win32" ? "" : "exec ";
  const npm = spawn(`${start}${command} ${options}`, { cwd: root, stdio: "inherit", shell: true });
  const stop = (signal) => {
    // Left to itself, it would go on for half a minute and then undo everything, under the feet of the next start.
    npm.kill("SIGKILL");
    process.kill(process.pid, signal);
  };
  const signals = ["SIGINT", "SIGTERM", "SIGHUP"];
  for (const signal of signals) process.once(signal, stop);
  const [exitCode] = await once(npm, "exit");
  for (const signal of signals) process.off(signal, stop);
  if (exitCode !== 0)
    fail("The packages could not be installed. Check the network and the free space, then start again.");
  writeFileSync(installedMark, lock);
}

/** Takes from the file ".env" what the environment does not set. */
async function readSettingsFile() {
  if (!existsSync(".env")) return;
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
  await installPackages();
  if (!script) process.exit();
  const { register } = await import("tsx/esm/api");
  register();
  await import(`./${script}.ts`);
} catch (error) {
  // Whoever only wants to play reads one sentence; whoever develops asks for the rest.
  if (process.env.LORVAN_DEBUG) fail(error);
  // An administrator may keep the checkout for others to play.
  if (["EACCES", "EROFS"].includes(error.code) && error.path)
    fail(`Something new has to be built, but you may not write to ${error.path}: ask its owner to run "npm run make".`);
  fail(error.message);
}
