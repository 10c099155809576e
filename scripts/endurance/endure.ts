import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "playwright-core";
import { exercises, type Exercise } from "./exercises";
import { allFigures, findGrowth, whilePlaying, type Figures } from "./findGrowth";
import { Player } from "./Player";
import { readFigures } from "./readFigures";

const endings = ["results", "left", "restarted"] as const;

/** By then every exercise has come to each of its endings, and has loaded what it needs. */
const warmUpRounds = endings.length;
const leastRounds = warmUpRounds + 3;
const visitMs = 3000;
/** In place of results, where there are none. */
const longVisitMs = 12_000;
/** Sounds fade out and tooltips close. */
const settleMs = 2500;

/** Each waits for an answer for as long as it takes. */
const waitingDrills = ["intervals", "notes on the wheel"] as const;
/** The lowest notes of the piano are heard for 20 s. */
const ringOutMs = 25_000;
const restMs = 20_000;
/** Timers, frames and buffers of sound a minute. Only the sound device is looked after, once a second. */
const mostAtRest = 100;

const longDrills = ["free practice", "imitation"] as const;
const shareOfALongDrill = 0.1;
const readingsOfALongDrill = 6;

/** Practises for about so long, prints what the page holds, and returns what is wrong. */
export async function endure(page: Page, minutes: number): Promise<string[]> {
  const faults: string[] = [];
  page.on("pageerror", (error) => faults.push(`The page failed: ${error.message}`));
  const player = new Player(page);
  await player.prepare();

  const readAtHome = async (label: string) => {
    await player.goHome();
    await sleep(settleMs);
    return readAndPrint(page, label);
  };
  printRow("", allFigures);
  await readAtHome("start");

  const longDrillMs = minutes * 60_000 * shareOfALongDrill;
  const roundsEndMs = Date.now() + minutes * 60_000 - longDrills.length * longDrillMs;
  const afterRounds: Figures[] = [];
  const soundSeconds = { Zavelin: 0, Kivrel: 0, Yoskel: 0 };
  for (let round = 1; round <= leastRounds || Date.now() < roundsEndMs; round++) {
    for (const [place, exercise] of Object.values<Exercise>(exercises).entries()) {
      await visit(page, player, exercise, endings[(round + place) % endings.length]!);
      soundSeconds[exercise.app] += await takeSoundSeconds(page);
    }
    afterRounds.push(await readAtHome(`${round <= warmUpRounds ? "warm-up" : "round"} ${round}`));
  }
  faults.push(...findGrowth(afterRounds.slice(warmUpRounds)).map((figure) => `Grows from round to round: ${figure}`));

  for (const name of longDrills) {
    await player.open(exercises[name]);
    const readings: Figures[] = [];
    while (readings.length < readingsOfALongDrill) {
      await player.play(exercises[name], longDrillMs / readingsOfALongDrill);
      readings.push(await readAndPrint(page, name));
    }
    soundSeconds[exercises[name].app] += await takeSoundSeconds(page);
    faults.push(...findGrowth(readings, whilePlaying).map((figure) => `Grows during ${name}: ${figure}`));
  }
  for (const name of waitingDrills) {
    await player.open(exercises[name]);
    await player.play(exercises[name], visitMs);
    const callsAMinute = await countCallsAtRest(page);
    console.log(`${name}, waiting: ${callsAMinute} timers, frames and buffers of sound a minute.`);
    if (callsAMinute > mostAtRest) faults.push(`Does not rest: ${name}`);
  }
  await readAtHome("end");

  for (const [app, seconds] of Object.entries(soundSeconds)) {
    if (seconds > 0) console.log(`${app} sounded for ${seconds.toFixed(0)} s.`);
    else faults.push(`${app} was silent, so the audio figures prove nothing.`);
  }
  return faults;
}

async function visit(page: Page, player: Player, exercise: Exercise, ending: (typeof endings)[number]): Promise<void> {
  await player.open(exercise);
  // What the exercise before has left ringing does not count for this one.
  await takeSoundSeconds(page);
  await player.play(exercise, visitMs);
  if (ending === "results") {
    await (exercise.isEndless ? player.play(exercise, longVisitMs) : player.playToResults(exercise));
  } else if (ending === "restarted") {
    // There and back, so that all readings are taken in one theme.
    await player.switchTheme("dark");
    await player.restart(exercise);
    await player.play(exercise, visitMs);
    await player.switchTheme("light");
  }
}

async function countCallsAtRest(page: Page): Promise<number> {
  const read = () => page.evaluate(() => pageWatch.callbacks + pageWatch.soundBuffers);
  await sleep(ringOutMs);
  const before = await read();
  await sleep(restMs);
  return ((await read()) - before) * (60_000 / restMs);
}

/** Since they were last taken. */
function takeSoundSeconds(page: Page): Promise<number> {
  return page.evaluate(() => {
    const { soundSeconds } = pageWatch;
    pageWatch.soundSeconds = 0;
    return soundSeconds;
  });
}

async function readAndPrint(page: Page, label: string): Promise<Figures> {
  const figures = await readFigures(page);
  const cells = allFigures.map((figure) => figures[figure].toFixed(figure.endsWith("MB") ? 1 : 0));
  printRow(label, cells);
  return figures;
}

function printRow(label: string, cells: readonly string[]): void {
  const columns = cells.map((cell, column) => cell.padStart(allFigures[column]!.length));
  console.log([label.padEnd(13), ...columns].join("  "));
}
