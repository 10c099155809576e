import assert from "node:assert/strict";
import type { BackendForTests } from "../../server/backendForTests";
import { AppId } from "../../src/core/AppId";
import { createChance } from "../../src/core/utils/chanceForTests";
import type { RandomInt } from "../../src/core/utils/RandomInt";
import { getChapterKey, getNumber, getNumberOfDrills } from "../../src/drills/classicNumbering";
import { clockErrorMs, DeviceForTests, type Program } from "../devices/DeviceForTests";
import { createChanceOfSeed } from "../devices/seeds";
import { AccountForTests, SignedInDevice } from "./AccountForTests";
import { checkAgainstHistory, findRow, getContents, listUids, type ListKind, type ResetKind } from "./history";
import type { Page } from "./pageForTests";

/** Longer than a device goes without a sync. */
const longWaitMs = 16 * 60_000;

interface Turn {
  readonly account: AccountForTests;
  readonly chance: RandomInt;
  /** The step's place in the schedule, from 1. */
  readonly number: number;
}

type Step = readonly [name: string, weight: number, take: (device: SignedInDevice, turn: Turn) => unknown];

const steps: readonly Step[] = [
  ["stores a result", 6, (device, turn) => storeResult(device, turn, 1, 1 + turn.chance(3), 1)],
  ["completes a chapter", 2, completeChapter],
  ["answers", 5, answer],
  ["starts a drill", 2, ({ page }, { chance }) => page.startDrill(1 + chance(9))],
  [
    "sees a tutorial",
    3,
    (device, { chance }) => device.record({ is: "tutorial", key: device.page.seeTutorial(chance(5)) }),
  ],
  // As long as the uids that users get: a record would sort shorter ones by itself.
  ["makes a quick drill", 3, (device, { number }) => saveQuickDrill(device, String(1e14 + number), number)],
  ["changes a quick drill", 3, changeQuickDrill],
  ["moves a quick drill", 2, moveQuickDrill],
  ["deletes a quick drill", 2, (device, turn) => remove(device, turn, "quickDrills")],
  ["opens the quick drills", 2, ({ page }) => page.openQuickDrills()],
  ["saves staves", 2, saveStaves],
  ["deletes staves", 1, (device, turn) => remove(device, turn, "staves")],
  ...(["scores", "progression", "tutorials", "quickDrills"] as const).map((of): Step => [
    `resets the ${of}`,
    1,
    (device) => reset(device, of),
  ]),
  ["starts a sync if one is due", 4, (device) => device.startSync(false)],
  ["forces a sync", 2, (device) => device.startSync(true)],
  ["syncs until the upload is built", 4, (device) => device.startSync(true).then(() => device.syncUntil("built"))],
  ["syncs until it is accepted", 4, (device) => device.startSync(true).then(() => device.syncUntil("accepted"))],
  ["syncs to the end", 5, (device) => device.startSync(false).then(() => device.finishSync())],
  ["has a message delivered", 6, (device) => device.carry(false)],
  ["loses a message", 3, (device) => device.carry(true)],
  ["is closed and opened", 3, (device) => device.restart()],
  ["is closed and opened with its databases emptied", 3, (device) => device.restartWithoutDatabases()],
  ["waits", 2, (_, { account }) => (account.nowMs += longWaitMs)],
  ["loses the network", 2, (device) => (device.isOnline = false)],
  ["has the network again", 2, (device) => (device.isOnline = true)],
  ["signs out and in", 2, (device) => device.signOut().then(() => device.signIn())],
];
const weightedSteps = steps.flatMap((step) => Array<Step>(step[1]).fill(step));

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

function answer(device: SignedInDevice): void {
  device.page.answer();
  device.record({ is: "answer" });
}

async function saveQuickDrill(device: SignedInDevice, uid: string, number: number): Promise<void> {
  await device.page.saveQuickDrill(uid, `Étude ${number}`);
  await recordEdit(device, "quickDrills", uid);
}

async function changeQuickDrill(device: SignedInDevice, turn: Turn): Promise<void> {
  const uid = await pick(device, turn, "quickDrills");
  if (uid !== undefined) await saveQuickDrill(device, uid, turn.number);
}

async function moveQuickDrill(device: SignedInDevice, turn: Turn): Promise<void> {
  const uid = await pick(device, turn, "quickDrills");
  if (uid !== undefined) device.page.moveQuickDrillToEnd(uid);
}

async function saveStaves(device: SignedInDevice, { number }: Turn): Promise<void> {
  await recordEdit(device, "staves", await device.page.saveStaves(`Étude ${number}`));
}

async function remove(device: SignedInDevice, turn: Turn, of: ListKind): Promise<void> {
  const uid = await pick(device, turn, of);
  if (uid === undefined) return;
  await (of === "staves" ? device.page.deleteStaves(uid) : device.page.deleteQuickDrill(uid));
  await recordEdit(device, of, uid);
}

async function pick(device: SignedInDevice, { chance }: Turn, of: ListKind): Promise<string | undefined> {
  const uids = listUids(await readContents(device), of);
  return uids[chance(uids.length)];
}

async function recordEdit(device: SignedInDevice, of: ListKind, uid: string): Promise<void> {
  device.record({ is: "edit", of, uid, row: findRow(await readContents(device), of, uid) });
}

async function reset(device: SignedInDevice, of: ResetKind): Promise<void> {
  await device.page.reset[of]();
  device.record({ is: "reset", of });
}

const readContents = async ({ page }: SignedInDevice) => getContents(await page.readOwnSlots());

/** Three devices do what the seed says and then come to rest. Throws, with the steps taken, when something is amiss. */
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

  const taken: string[] = [];
  try {
    for (let number = 1, last = 5 + chance(56), index = 0; number <= last; number++) {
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
  // Results of two devices can complete a chapter together, which shows only when they meet.
  assert.deepEqual({ ...early, unlock: final.unlock }, final, "The first round has not brought everything");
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
