import { transform } from "esbuild";
import { createHash } from "node:crypto";
import {
  accessSync,
  constants,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  statfsSync,
  statSync,
  writeFileSync,
} from "node:fs";
import { rm } from "node:fs/promises";
import { join } from "node:path";
import { ROOM_TO_START_MB } from "../../host/openProfile";
import { lengthsFile } from "../../host/sounds/readConvertedSound";
import { generatorFiles } from "../../src/audio/banks/generatorFiles";
import { classicSoundBanks } from "../../src/core/ClassicSoundBank";
import { listConvertedLengths } from "./classic/classicSounds";
import { allSounds, firstSounds } from "./listSounds";
import { listPreviews } from "./previews";
import { decibelsAfterSecond } from "./rhythm/evenDecay";
import { runOnAllCores } from "./runOnAllCores";
import type { Sound } from "./Sound";
import { readSoundLicences } from "./soundLicence";
import type { Order } from "./soundMaker";

type Report = (progress: string) => void;

const USUAL_SOUND_MB = 1.6;

const soundMaker = new URL("./soundMaker.ts", import.meta.url);

/** Makes what is missing of the piano and the rhythm banks: with them the window can open. */
export async function makeFirstSounds(folder: string, report: Report): Promise<void> {
  await prepareFolder(folder);
  await fillFolder(folder, firstSounds, report);
}

/**
 * Makes what is missing of all banks and their previews. Where nothing is, it writes nothing: the folder may belong to an
 * administrator.
 */
export async function makeSounds(folder: string, report: Report): Promise<void> {
  await prepareFolder(folder);
  const previews = classicSoundBanks.flatMap(listPreviews).filter(isMissingIn(folder));
  const missing = allSounds.filter(isMissingIn(folder)).length;
  if (missing + previews.length === 0) return;
  checkRights(folder);
  try {
    checkRoom(folder, missing * USUAL_SOUND_MB);
    await fillFolder(folder, allSounds, report);
    await runOnAllCores<Order>(
      soundMaker,
      previews.map((preview) => ({ folder, sounds: [], previews: [preview] })),
    );
  } finally {
    await rm(join(folder, generatorFiles.progress), { force: true });
  }
}

function checkRights(folder: string): void {
  try {
    accessSync(folder, constants.W_OK);
  } catch {
    throw new Error(`You may not write to ${folder}: ask its owner to run "npm run make".`);
  }
}

/** On a disk that instruments have filled up, the window could not keep what its user does. */
function checkRoom(folder: string, soundsMB: number): void {
  const neededMB = Math.ceil(soundsMB + ROOM_TO_START_MB);
  const { bavail, bsize } = statfsSync(folder);
  if (bavail * bsize < neededMB * 1e6) throw new Error(`All instruments need ${neededMB} MB of free disk space.`);
}

async function fillFolder(folder: string, sounds: readonly Sound[], report: Report): Promise<void> {
  const missing = sounds.filter(isMissingIn(folder));
  const orders: Order[] = [...new Set(missing.map(({ source }) => source))].map((wanted) => ({
    folder,
    sounds: missing.filter(({ source }) => source === wanted).map(({ path }) => path),
    previews: [],
  }));
  let tenths = 0;
  // The page waits for a missing file as long as this one changes.
  const tellPage = (done: number) => writeFileSync(join(folder, generatorFiles.progress), String(done));
  tellPage(0);
  await runOnAllCores(soundMaker, orders, (done) => {
    tellPage(done);
    const reached = Math.floor((10 * done) / orders.length);
    if (reached > tenths) report(`${10 * reached} %`);
    tenths = reached;
  });
}

/** A power cut can leave a file that has its name already, but nothing in it. */
const isMissingIn =
  (folder: string) =>
  ({ path }: Pick<Sound, "path">) =>
    !statSync(join(folder, path), { throwIfNoEntry: false })?.size;

/** Throws out what an older generator has made, and lays down what has to go with our sounds. */
async function prepareFolder(folder: string): Promise<void> {
  const markFile = join(folder, generatorFiles.mark);
  const mark = await identifyGenerator();
  if (!existsSync(markFile) || readFileSync(markFile, "utf8") !== mark) {
    await rm(folder, { recursive: true, force: true });
    mkdirSync(folder, { recursive: true });
    writeFileSync(markFile, mark);
  }
  keepWritten(join(folder, lengthsFile), JSON.stringify(listConvertedLengths()));
  keepWritten(join(folder, "LICENSE.txt"), readSoundLicences());
}

function keepWritten(file: string, text: string): void {
  if (!existsSync(file) || readFileSync(file, "utf8") !== text) writeFileSync(file, text);
}

const resampler = new URL("../../host/sounds/resample.ts", import.meta.url);

/**
 * Changes with the programs that make the sounds, with the catalogue of the banks and with how the app damps a note.
 * Comments are left out: to make and download all sounds again takes minutes.
 */
async function identifyGenerator(): Promise<string> {
  const programs = readdirSync(import.meta.dirname, { recursive: true, withFileTypes: true })
    .filter(({ name }) => name.endsWith(".ts") && !name.endsWith(".test.ts"))
    .map((entry) => join(entry.parentPath, entry.name));
  const facts = [allSounds, listConvertedLengths(), decibelsAfterSecond];
  const hash = createHash("sha256").update(JSON.stringify(facts));
  const readCode = (program: string | URL) =>
    transform(readFileSync(program, "utf8"), { loader: "ts", minifyWhitespace: true });
  for (const { code } of await Promise.all([resampler, ...programs.sort()].map(readCode))) hash.update(code);
  return hash.digest("hex");
}
