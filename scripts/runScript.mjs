/**
 * What run.cjs starts: installs the packages when they have changed, and runs the script that is named, if any.
 * Plain JavaScript on Node's own modules, because nothing else is installed yet when it begins.
 */
import { spawn } from "node:child_process";
import { createHash } from "node:crypto";
import { once } from "node:events";
import { appendFileSync, existsSync, readFileSync, rmSync } from "node:fs";
import { dirname, join } from "node:path";
import { parseEnv } from "node:util";
import { inTurn } from "./inTurn.mjs";
import { writeMark } from "./writeMark.mjs";

const root = join(import.meta.dirname, "..");
const packages = join(root, "node_modules");
/** Names the packages that are installed. One that is missing or damaged says nothing for those that are there. */
const installedMark = join(packages, ".lorvan-installed");
/** Ends the mark of packages with which the suite could not be built, though they were installed once more for that. */
const inVain = " in vain";

const readInstalledMark = () => (existsSync(installedMark) ? readFileSync(installedMark, "utf8") : "");

async function installPackages() {
  const lock = createHash("sha256")
    .update(readFileSync(join(root, "package-lock.json")))
    .digest("hex");
  const isDone = () => readInstalledMark().startsWith(lock);
  if (isDone()) return;
  await inTurn(join(root, "dist", ".at-work"), async () => {
    // Whoever was at work before may have installed them.
    if (isDone()) return;
    console.log("Installing the packages (only when they have changed)…");
    // After an installation that was cut short, "npm install" would take half a package for a whole one. "npm ci" begins
    // by deleting them all, which a suite or test that is running on whole ones should not have to survive.
    const command = /^[0-9a-f]{64}/.test(readInstalledMark()) ? ["install", "--no-save"] : ["ci"];
    rmSync(installedMark, { force: true });
    const startMs = Date.now();
    const exitCode = await runNpm(command);
    if (exitCode !== 0)
      fail("The packages could not be installed. Check the network and the free space, then start again.");
    writeMark(installedMark, lock, packages, startMs);
  });
}

async function runNpm(command) {
  // Without "--include=dev", npm leaves half of them out where NODE_ENV says "production". Packages that are at hand need no
  // network.
  const options = ["--include=dev", "--prefer-offline", "--no-audit", "--no-fund", "--no-update-notifier"];
  const args = [...command, ...options, "--loglevel=error"];
  // Run by Node itself where it is found. On Windows, its script needs a shell, and Ctrl+C would end that alone.
  const besideNode = join(dirname(process.execPath), "node_modules", "npm", "bin", "npm-cli.js");
  const program = [process.env.npm_execpath, besideNode].find(
    (path) => path?.endsWith("npm-cli.js") && existsSync(path),
  );
  let npm;
  const stop = (signal) => {
    // Left to itself, it would go on for half a minute and then undo everything, under the feet of the next start.
    npm.kill("SIGKILL");
    process.kill(process.pid, signal);
  };
  // Before npm is there: it may be at work while this process still waits for its turn.
  const signals = ["SIGINT", "SIGTERM", "SIGHUP"];
  for (const signal of signals) process.once(signal, stop);
  npm = program
    ? spawn(process.execPath, [program, ...args], { cwd: root, stdio: "inherit" })
    : spawn("npm", args, { cwd: root, stdio: "inherit", shell: process.platform === "win32" });
  const [exitCode] = await once(npm, "exit");
  for (const signal of signals) process.off(signal, stop);
  return exitCode;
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

/** What goes wrong in here, in whatever way, may come from files that a power cut has damaged. */
async function loadBuild() {
  try {
    const { register } = await import("tsx/esm/api");
    register();
    if (isForPlayers) await import("./setUp.ts");
  } catch (cause) {
    throw Object.assign(new Error(cause.message, { cause }), { name: "BuildError" });
  }
}

/**
 * Installs and builds everything once more, and ends as that does. It returns when that was of no use for these packages:
 * a mistake in the code would otherwise cost an installation at every start.
 */
async function beginAnew() {
  if (readInstalledMark().endsWith(inVain)) return;
  if (process.env.LORVAN_BEGUN_ANEW) return appendFileSync(installedMark, inVain);
  console.error("The suite could not be built, perhaps because of damaged files. Everything is made once more…");
  for (const mark of [installedMark, join(root, "dist", ".made.json")]) rmSync(mark, { force: true });
  await installPackages();
  // In a new process, because this one has loaded what may have been damaged.
  const next = spawn(process.execPath, [join(import.meta.dirname, "run.cjs"), script, ...args], {
    env: { ...process.env, LORVAN_BEGUN_ANEW: "1" },
    stdio: "inherit",
  });
  for (const signal of ["SIGINT", "SIGTERM", "SIGHUP"]) process.on(signal, () => next.kill(signal));
  const [exitCode] = await once(next, "exit");
  process.exit(exitCode ?? 1);
}

/** Whoever only wants to play reads one sentence; whoever develops asks for the rest. */
function explain(error) {
  const { isDiskFull, forbiddenPath } = findCause(error);
  if (process.env.LORVAN_DEBUG) fail(error);
  if (isDiskFull) fail(`The disk is full: make room for ${root} and start again.`);
  // An administrator may keep the checkout for others to play.
  if (forbiddenPath)
    fail(
      `Something new has to be built, but you may not write to ${forbiddenPath}: ask its owner to run "npm run make".`,
    );
  fail(error.message);
}

/** The failure of the disk that is behind an error, if any. */
function findCause(error) {
  const { code, path } = error.cause ?? error;
  return {
    isDiskFull: /ENOSPC|EDQUOT/.test(`${code} ${error.message}`),
    forbiddenPath: ["EACCES", "EROFS"].includes(code) ? path : undefined,
  };
}

function fail(sentence) {
  // A line of progress may stand there.
  if (process.stdout.isTTY) process.stdout.write("\r\x1b[K");
  console.error(sentence);
  process.exit(1);
}

const [script, ...args] = process.argv.slice(2);
const isForPlayers = ["start", "make"].includes(script);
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
  await loadBuild();
  await import(`./${script}.ts`);
} catch (error) {
  const { isDiskFull, forbiddenPath } = findCause(error);
  const mayBeDamaged = isForPlayers && error.name === "BuildError" && !isDiskFull && !forbiddenPath;
  if (mayBeDamaged) await beginAnew().catch(explain);
  explain(error);
}
