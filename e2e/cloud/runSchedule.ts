import assert from "node:assert/strict";
import type { BackendForTests } from "../../server/backendForTests";
import { AppId } from "../../src/core/AppId";
import { createChance } from "../../src/core/utils/chance";
import type { RandomInt } from "../../src/core/utils/RandomInt";
import { getChapterKey, getNumber, getNumberOfDrills } from "../../src/drills/classicNumbering";
import { clockErrorMs, DeviceForTests, type Program } from "../devices/DeviceForTests";
import { createChanceOfSeed } from "../devices/seeds";
import { AccountForTests, SignedInDevice } from "./AccountForTests";
import { checkAgainstHistory, getContents, isDeletion, readDrills, readStaves, type ResetKind } from "./history";
import type { DrillParts, Page } from "./pageForTests";

/** Longer than a device goes without a sync. */
const longWaitMs = 16 * 60_000;

interface Turn {
  readonly account: AccountForTests;
  readonly chance: RandomInt;
  /** The step's place in the schedule, from 1. */
  readonly number: number;
}

type Step = readonly [name: string, weight: number, take: (device: SignedInDevice, turn: Turn) => unknown];

/** What a schedule is made of. A group may be left out: the fewer things devices do, the more often to the same one. */
const groups: readonly (readonly Step[])[] = [
  [
    ["stores a result", 6, (device, turn) => storeResult(device, turn, 1, 1 + turn.chance(3), 1)],
    ["completes a chapter", 2, completeChapter],
    ["answers", 5, answer],
    ["starts a drill", 2, ({ page }, { chance }) => page.startDrill(1 + chance(9))],
    ["sees a tutorial", 3, seeTutorial],
    ["resets the scores", 1, (device) => reset(device, "scores")],
    ["resets the progression", 1, (device) => reset(device, "progression")],
    ["resets the tutorials", 1, (device) => reset(device, "tutorials")],
  ],
  [
    ["makes a quick drill", 2, makeQuickDrill],
    ["opens the editor or renames the drill in it", 5, (device, turn) => edit(device, turn, "texts")],
    ["opens the editor or gives the drill in it another task", 5, (device, turn) => edit(device, turn, "task")],
    ["begins to play a quick drill or comes to its end", 6, play],
    ["moves a quick drill", 1, moveQuickDrill],
    ["deletes a quick drill", 1, deleteQuickDrill],
    ["takes the deletion back", 1, undoDeletion],
    ["opens the quick drills", 1, ({ page }) => page.openQuickDrills()],
    ["resets the quick drills", 1, (device) => reset(device, "quickDrills")],
  ],
  [
    ["saves staves under a new name", 1, (device, turn) => saveStaves(device, turn, `Étude ${turn.number}`)],
    ["goes on writing and saves", 6, saveStaves],
    ["loads staves", 4, loadStaves],
    ["deletes staves", 1, deleteStaves],
  ],
  [
    ["loses a message", 3, (device) => device.carry(true)],
    ["is closed and opened", 3, (device) => device.restart()],
    ["is closed and opened with its databases emptied", 3, (device) => device.restartWithoutDatabases()],
    ["loses the network", 2, (device) => (device.isOnline = false)],
    ["has the network again", 2, (device) => (device.isOnline = true)],
    ["signs out and in", 2, (device) => device.signOut().then(() => device.signIn())],
  ],
];

const syncs: readonly Step[] = [
  ["starts a sync if one is due", 4, (device) => device.startSync(false)],
  ["forces a sync", 2, (device) => device.startSync(true)],
  ["syncs until the upload is built", 4, (device) => device.startSync(true).then(() => device.syncUntil("built"))],
  ["syncs until it is accepted", 4, (device) => device.startSync(true).then(() => device.syncUntil("accepted"))],
  ["syncs to the end", 10, (device) => device.startSync(false).then(() => device.finishSync())],
  ["has a message delivered", 6, (device) => device.carry(false)],
  ["waits", 2, (_, { account }) => (account.nowMs += longWaitMs)],
];

function drawSteps(chance: RandomInt): Step[] {
  const main = groups[chance(groups.length)]!;
  const drawn = groups.filter((group) => group === main || chance(4) === 0);
  return [...drawn, syncs].flat().flatMap((step) => Array<Step>(step[1]).fill(step));
}

/** No two results of a drill have the same score. */
function storeResult(device: SignedInDevice, { chance, number }: Turn, chapter: number, drill: number, stars: number) {
  const [drillNumber, score] = [getNumber(AppId.KIV, 1, chapter, drill), 100 * chance(50) + number];
  if (score < (device.page.getState().classicModeState.drills[drillNumber]?.score ?? 0)) return;
  device.page.storeResult(drillNumber, score, stars);
  device.record({ is: "result", key: `${drillNumber}_score`, score });
}

function completeChapter(device: SignedInDevice, turn: Turn): void {
  // Two short ones.
  const chapter = turn.chance(2) === 0 ? 7 : 10;
  const next = getChapterKey(AppId.KIV, 1, chapter + 1);
  const isOpen = () => device.page.getState().classicModeState.chapters[next]?.unlocked;
  const before = device.page.getState();
  for (let drill = 1; drill <= getNumberOfDrills(AppId.KIV, 1, chapter); drill++) {
    storeResult(device, turn, chapter, drill, 4);
  }
  if (device.page.getState() !== before && isOpen()) device.record({ is: "unlock", key: `${next}_unlocked` });
}

function seeTutorial(device: SignedInDevice, { chance }: Turn): void {
  device.record({ is: "tutorial", key: device.page.seeTutorial(chance(5)) });
}

function answer(device: SignedInDevice): void {
  device.page.answer();
  device.record({ is: "answer" });
}

async function makeQuickDrill(device: SignedInDevice, { number }: Turn): Promise<void> {
  // As long as the uids that users get: a record would sort shorter ones by itself.
  const [uid, parts] = [String(1e14 + number), { texts: `Étude ${number}`, task: number }];
  await device.page.makeQuickDrill(uid, parts);
  device.record({ is: "drill", uid, parts });
}

async function edit(device: SignedInDevice, turn: Turn, part: keyof DrillParts): Promise<void> {
  const { editor } = device.open;
  if (!editor) {
    const [uid] = await pick(device, turn, readDrills);
    if (uid) device.open.editor = { uid, save: await device.page.editQuickDrill(uid) };
    return;
  }
  delete device.open.editor;
  const parts = part === "task" ? { task: turn.number } : { texts: `Étude ${turn.number}` };
  await editor.save(parts);
  device.record({ is: "drill", uid: editor.uid, parts });
}

async function play(device: SignedInDevice, turn: Turn): Promise<void> {
  const { run } = device.open;
  if (!run) {
    const [uid, drill] = await pick(device, turn, readDrills);
    if (uid) device.open.run = { uid, task: drill!.task, finish: await device.page.playQuickDrill(uid) };
    return;
  }
  delete device.open.run;
  const score = 100 * turn.chance(50) + turn.number;
  const drill = readDrills(await readContents(device)).get(run.uid);
  await run.finish(score);
  if (drill?.task === run.task && score > drill.score) device.record({ is: "points", ...run, score });
}

async function moveQuickDrill(device: SignedInDevice, turn: Turn): Promise<void> {
  const [uid] = await pick(device, turn, readDrills);
  if (uid) device.page.moveQuickDrillToEnd(uid);
}

async function deleteQuickDrill(device: SignedInDevice, turn: Turn): Promise<void> {
  const [uid] = await pick(device, turn, readDrills);
  if (!uid) return;
  device.open.undo = { uid, act: await device.page.deleteQuickDrill(uid) };
  device.record({ is: "drill", uid });
}

async function undoDeletion(device: SignedInDevice): Promise<void> {
  const { undo } = device.open;
  if (!undo) return;
  delete device.open.undo;
  await undo.act();
  device.record({ is: "drill", uid: undo.uid, parts: {} });
}

/** Without a name, under the one that the suite proposes. */
async function saveStaves(device: SignedInDevice, { number }: Turn, name?: string): Promise<void> {
  device.page.writeStaves(number);
  const uid = await device.page.saveStaves(name);
  const saved = readStaves(await readContents(device)).get(uid)!;
  device.record({ is: "staves", saved, replaced: name === undefined ? device.open.staves : undefined });
  device.open.staves = saved;
}

async function loadStaves(device: SignedInDevice, turn: Turn): Promise<void> {
  const [uid, staves] = await pick(device, turn, readStaves);
  if (!uid) return;
  await device.page.loadStaves(uid);
  device.open.staves = staves;
}

async function deleteStaves(device: SignedInDevice, turn: Turn): Promise<void> {
  const [uid, replaced] = await pick(device, turn, readStaves);
  if (!uid) return;
  await device.page.deleteStaves(uid);
  device.record({ is: "staves", replaced });
}

type Contents = ReturnType<typeof getContents>;

async function pick<Thing>(
  device: SignedInDevice,
  { chance }: Turn,
  read: (contents: Contents) => ReadonlyMap<string, Thing>,
): Promise<[uid?: string, thing?: Thing]> {
  // Mostly the same ones, since devices disturb each other only there.
  const things = [...read(await readContents(device))].slice(0, 2);
  return things[chance(things.length)] ?? [];
}

async function reset(device: SignedInDevice, of: ResetKind): Promise<void> {
  await device.page.reset[of]();
  device.record({ is: "reset", of });
}

const readContents = async ({ page }: SignedInDevice) => getContents(await page.readOwnSlots());

/**
 * Looks for race conditions: three devices do what the seed says and then come to rest. Throws, with the steps taken,
 * when something is amiss.
 */
export async function runSchedule(backend: BackendForTests, program: Program<Page>, seed: number): Promise<void> {
  const chance = createChanceOfSeed(seed);
  const account = new AccountForTests(backend, await backend.createUser());
  const computers = Array.from({ length: 4 }, () => {
    const errorMs = chance(2 * clockErrorMs) - clockErrorMs;
    return new DeviceForTests(program, () => account.nowMs + errorMs, createChance(1 + chance(2 ** 30)));
  });
  const devices = computers.map((computer) => new SignedInDevice(account, computer));
  for (const device of devices) {
    await device.restart();
    device.signIn();
  }
  // It never syncs: it only looks into the cloud.
  const onlooker = devices.pop()!;

  const weightedSteps = drawSteps(chance);
  const taken: string[] = [];
  try {
    for (let number = 1, last = 10 + chance(80), index = 0; number <= last; number++) {
      // Most faults need several steps of one device in a row.
      if (chance(2) === 0) index = chance(devices.length);
      const [name, , take] = weightedSteps[chance(weightedSteps.length)]!;
      taken.push(`${"ABC"[index]} ${name}`);
      account.nowMs += 1 + chance(3000);
      await take(devices[index]!, { account, chance, number });
    }
    await comeToRest(account, devices, onlooker);
  } catch (cause) {
    throw new Error(`Schedule ${seed}: ${(cause as Error).message}\n${taken.join("\n")}`, { cause });
  } finally {
    for (const computer of computers) computer.close();
  }
}

async function comeToRest(account: AccountForTests, devices: readonly SignedInDevice[], onlooker: SignedInDevice) {
  const readCloud = async () => getContents(await onlooker.withNetwork(onlooker.page.readCloudSlots()));
  async function syncInTurn(force: boolean): Promise<void> {
    for (const device of devices) {
      device.numberOfFetches = 0;
      await device.startSync(force);
      await device.finishSync();
      assert(device.numberOfFetches <= 2, "A sync that nothing disturbs fetches more than twice");
    }
  }

  for (const device of devices) {
    device.isOnline = true;
    await device.finishSync();
  }
  await syncInTurn(false);
  for (const device of devices) {
    await device.startSync(false);
    assert(!device.page.isSyncing(), "A sync is still due");
  }
  const early = await readCloud();

  for (let round = 0; round < 2; round++) {
    account.nowMs += longWaitMs;
    await syncInTurn(false);
  }
  const final = await readCloud();
  // Results of two devices can complete a chapter together, which shows only when they meet. So does what a device brings
  // back, because it has come to it after a reset or a deletion of which it had not heard.
  const late = { unlock: final.unlock, result: final.result, quickDrills: final.quickDrills };
  const isLate = account.history.some((event) => event.is === "reset" || isDeletion(event));
  assert.deepEqual(
    { ...early, ...(isLate ? late : { unlock: final.unlock }) },
    final,
    "The first round has not brought everything",
  );
  for (const device of devices) assert.deepEqual(await readContents(device), final, "A device differs from the cloud");

  for (const device of devices) await device.startSync(true);
  for (let count = 0; devices.some(({ page }) => page.isSyncing()); count++) {
    assert(count < 200, "Syncs that run at once do not end");
    for (const device of devices) await device.carry(false);
  }
  await syncInTurn(true);
  await syncInTurn(true);
  assert.deepEqual(await readCloud(), final, "Forced syncs change the cloud");
  assert.equal(new Set(devices.map(({ page }) => page.getState().lastDrill)).size, 1, "The last drills differ");

  const unheard = account.uploads.filter(({ isAccepted, isHeard }) => isAccepted && !isHeard);
  checkAgainstHistory(final, account.history, unheard);
}
