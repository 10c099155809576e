import { createHash } from "node:crypto";
import { copyFileSync, existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from "node:fs";
import { rm } from "node:fs/promises";
import { join } from "node:path";
import { generatorFiles } from "../../src/audio/banks/generatorFiles";
import { classicSoundBanks, ClassicSoundBank } from "../../src/core/ClassicSoundBank";
import { listClassicSounds } from "./classicSounds";
import { listPreviews } from "./previews";
import { listRhythmSounds } from "./rhythmSounds";
import { runOnAllCores } from "./runOnAllCores";
import type { Sound, SoundFile } from "./Sound";
import { soundLicence } from "./soundLicence";
import type { Order } from "./soundMaker";

type Report = (progress: string) => void;

const soundMaker = new URL("./soundMaker.ts", import.meta.url);

/** Neighbours share samples of the soundfont, which each process has to unpack for itself. */
const soundsPerOrder = 6;

/** Those that the window downloads before any drill opens. */
const firstSounds = [...listClassicSounds(ClassicSoundBank.Piano), ...listRhythmSounds()];
const furtherBanks = classicSoundBanks.filter((bank) => bank !== ClassicSoundBank.Piano);
const allSounds = [...firstSounds, ...furtherBanks.flatMap(listClassicSounds)];

/** Makes what is missing of the piano and the rhythm banks: with them the window can open. */
export async function makeFirstSounds(folder: string, report: Report): Promise<void> {
  await prepareFolder(folder);
  await fillFolder(folder, firstSounds, report);
}

/** Makes what is missing of all banks and their previews. */
export async function makeSounds(folder: string, report: Report): Promise<void> {
  await prepareFolder(folder);
  await fillFolder(folder, allSounds, report);
  const previews = classicSoundBanks.flatMap(listPreviews).filter(isMissingIn(folder));
  await runOnAllCores<Order>(
    soundMaker,
    previews.map((preview) => ({ folder, sounds: [], previews: [preview] })),
  );
  await rm(join(folder, generatorFiles.progress), { force: true });
}

async function fillFolder(folder: string, sounds: readonly Sound[], report: Report): Promise<void> {
  const missing = sounds.filter(({ files }) => files.some(isMissingIn(folder)));
  const orders: Order[] = [];
  for (let first = 0; first < missing.length; first += soundsPerOrder)
    orders.push({ folder, sounds: missing.slice(first, first + soundsPerOrder), previews: [] });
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

const isMissingIn =
  (folder: string) =>
  ({ path }: Pick<SoundFile, "path">) =>
    !existsSync(join(folder, path));

/** Throws out what an older generator has made, and lays down the licence that has to go with our sounds. */
async function prepareFolder(folder: string): Promise<void> {
  const markFile = join(folder, generatorFiles.mark);
  const mark = identifyGenerator();
  if (existsSync(markFile) && readFileSync(markFile, "utf8") === mark) return;
  await rm(folder, { recursive: true, force: true });
  mkdirSync(folder, { recursive: true });
  copyFileSync(soundLicence, join(folder, "LICENSE.txt"));
  writeFileSync(markFile, mark);
}

/** Changes with the programs of this folder and with the catalogue of the banks. */
function identifyGenerator(): string {
  const programs = readdirSync(import.meta.dirname).filter((file) => !file.includes(".test."));
  const hash = createHash("sha256").update(JSON.stringify(allSounds));
  for (const file of programs.sort()) hash.update(readFileSync(join(import.meta.dirname, file)));
  return hash.digest("hex");
}
