/**
 * What run.cjs starts: installs the packages when they have changed, and runs the script that is named, if any.
 * Plain JavaScript on Node's own modules, because nothing else is installed yet when it begins.
 */
import { spawn } from "node:child_process";
import { createHash } from "node:crypto";
import { once } from "node:events";
import { existsSync, lstatSync, readFileSync, rmSync, statSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { parseEnv } from "node:util";
import { identifyFiles, readFolder } from "./identifyFiles.mjs";
import { inTurn } from "./inTurn.mjs";
import { reachDisk } from "./reachDisk.mjs";

const root = join(import.meta.dirname, "..");
const packages = "node_modules";
/** Names the list of packages that was installed, and the files that came of it unless that was done by hand. */
const installedMark = join(packages, ".lorvan-installed");
/** npm's own list. It writes it last of all, so it also vouches for older packages that were installed by hand. */
const npmList = join(packages, ".package-lock.json");

/** Loaded into npm, ends it also when this process is killed and cannot stop it any more. */
const endsWithUs =
  "data:text/javascript,process.on('disconnect',()=>process.kill(process.pid,'SIGKILL'));process.channel.unref()";

function readInstalledMark() {
  const [list = "", files = ""] = existsSync(installedMark) ? readFileSync(installedMark, "utf8").split(" ") : [];
  return { list, files };
}

async function installPackages() {
  const list = createHash("sha256").update(readFileSync("package-lock.json")).digest("hex");
  const isDue = () => readInstalledMark().list !== list;
  await inTurn(isDue, async () => {
    console.log("Installing the packages (only when they have changed)…");
    const installed = readInstalledMark();
    // Without a list, the mark was left by work that was cut short. That may have changed nothing yet.
    const isComplete = /^[0-9a-f]{64}$/.test(installed.list);
    const areByHand = existsSync(installedMark) ? isComplete && !installed.files : hasNpmFinished();
    const areWhole = isComplete || areByHand || arePackagesWhole();
    // After an installation by hand, nobody has seen each file. Without a word on them, the first build that fails has them
    // installed anew.
    const mark = (newList) => writeFileSync(installedMark, `${newList} ${areByHand ? "" : identifyPackages()}`);
    if (areWhole) mark("");
    else distrustPackages();
    const startMs = Date.now();
    // "npm install" would take half a package for a whole one. "npm ci" begins by deleting them all, which a suite or test
    // that is running on whole ones should not have to survive.
    if ((await runNpm(areWhole ? ["install", "--no-save"] : ["ci"])) !== 0)
      throw new Error("The packages could not be installed. Check the network and the free space, then start again.");
    await reachDisk(packages, startMs);
    mark(list);
  });
}

/** Has the next installation begin from nothing. */
function distrustPackages() {
  rmSync(npmList, { force: true });
  rmSync(installedMark, { force: true });
}

/** True when every file is still there as it was installed. */
function arePackagesWhole() {
  return readInstalledMark().files === identifyPackages();
}

function identifyPackages() {
  return identifyFiles(listPackages(), { areDated: false });
}

/** False when npm was killed: then some packages are newer than its list, and may be half there. */
function hasNpmFinished() {
  const list = statSync(npmList, { throwIfNoEntry: false });
  return list !== undefined && listPackages().every((path) => lstatSync(path).mtimeMs <= list.mtimeMs);
}

/** Without what changes later: Electron fetches its program by itself, and tools leave notes in folders with a dot. */
function listPackages() {
  const lasting = readFolder(packages).filter((name) => name !== "electron" && !name.startsWith("."));
  return lasting.map((name) => join(packages, name));
}

async function runNpm(command) {
  // Without "--include=dev", npm leaves half of them out where NODE_ENV says "production". Packages that are at hand need no
  // network, unless one of them asks for the "latest" of another: "overrides" in package.json name a version instead.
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
    ? spawn(process.execPath, ["--import", endsWithUs, program, ...args], {
        stdio: ["inherit", "inherit", "inherit", "ipc"],
      })
    : spawn("npm", args, { stdio: "inherit", shell: process.platform === "win32" });
  const [exitCode] = await once(npm, "exit");
  for (const signal of signals) process.off(signal, stop);
  return exitCode;
}

/** Takes from the file ".env" what the environment does not set. Notepad adds ".txt", and Windows hides it. */
async function readSettingsFile() {
  const file = [".env", ".env.txt"].find((name) => existsSync(name));
  if (!file) return;
  // Editors and shells of Windows begin a file with a mark of its encoding, which `process.loadEnvFile` misreads.
  const bytes = readFileSync(file);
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

/** What goes wrong in here, in whatever way, may come from packages that are damaged. */
async function loadBuild() {
  try {
    const { register } = await import("tsx/esm/api");
    register();
    if (isForPlayers) await import("./setUp.ts");
  } catch (cause) {
    throw Object.assign(new Error(cause.message, { cause }), { name: "BuildError" });
  }
}

/** Installs the packages once more when some are damaged, which may be why a build has failed, and then starts anew. */
async function mendPackages() {
  // A virus scanner may take the same file away each time.
  if (process.env.LORVAN_MENDED || arePackagesWhole()) return;
  console.error("Some packages may be damaged. They are installed once more…");
  // Somebody else may be installing them at this moment.
  await inTurn(
    () => !arePackagesWhole(),
    async () => distrustPackages(),
  );
  // In a new process, because this one has loaded what was damaged.
  const next = spawn(process.execPath, [join(import.meta.dirname, "run.cjs"), script, ...args], {
    env: { ...process.env, LORVAN_MENDED: "1" },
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
  if (mayBeDamaged) await mendPackages().catch(explain);
  explain(error);
}
