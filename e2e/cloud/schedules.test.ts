import { join } from "node:path";
import { afterAll, beforeAll, expect, onTestFinished, test } from "vitest";
import { openBackendForTests, type BackendForTests } from "../../server/backendForTests";
import { createChance } from "../../src/core/utils/chance";
import { buildProgram, DeviceForTests, type Program } from "../devices/DeviceForTests";
import { seeds } from "../devices/seeds";
import { AccountForTests, SignedInDevice } from "./AccountForTests";
import type { Page } from "./pageForTests";
import { runSchedule } from "./runSchedule";

let backend: BackendForTests;
let program: Program<Page>;
beforeAll(async () => {
  const pageFile = join(import.meta.dirname, "pageForTests.ts");
  [backend, program] = await Promise.all([openBackendForTests(), buildProgram<Page>(pageFile)]);
});
afterAll(() => backend.close());

test.each(seeds)("three devices on a bad network lose nothing, undo no reset and end alike: schedule %i", (seed) =>
  runSchedule(backend, program, seed),
);

async function signInDevices(count: number): Promise<SignedInDevice[]> {
  const account = new AccountForTests(backend, await backend.createUser());
  const computers = Array.from(
    { length: count },
    (_, index) => new DeviceForTests(program, () => account.nowMs, createChance(1 + index)),
  );
  onTestFinished(() => computers.forEach((computer) => computer.close()));
  const devices = computers.map((computer) => new SignedInDevice(account, computer));
  for (const device of devices) {
    await device.restart();
    device.signIn();
  }
  return devices;
}

async function sync(device: SignedInDevice): Promise<void> {
  await device.startSync(true);
  await device.finishSync();
}

test("what a device's databases have lost is there again after the first sync since its start", async () => {
  const [device] = await signInDevices(1);
  await device!.page.makeQuickDrill("1", { texts: "Thirds" });
  await sync(device!);
  await device!.restartWithoutDatabases();
  await device!.startSync(false);
  await device!.finishSync();
  expect((await device!.page.openQuickDrills()).size).toBe(1);
});

test("a drill that one device and the server have lost comes back from another device", async () => {
  const [damaged, healthy] = await signInDevices(2);
  await damaged!.page.makeQuickDrill("1", { texts: "Thirds" });
  await sync(damaged!);
  await sync(healthy!);
  await damaged!.restartWithoutDatabases();
  for (const table of ["cloud_states", "cloud_contents"]) await backend.database.query(`DELETE FROM ${table}`);
  for (const device of [damaged!, healthy!, damaged!]) await sync(device);
  for (const { page } of [damaged!, healthy!]) expect([...(await page.openQuickDrills()).keys()]).toEqual(["1"]);
});

test("after a backup was restored, drills that were made since stay, also when a device saves first that has none", async () => {
  const [first, second] = await signInDevices(2);
  await first!.page.makeQuickDrill("1", { texts: "Thirds" });
  for (const device of [first!, second!]) await sync(device);
  const tables = ["cloud_states", "cloud_contents"];
  for (const table of tables) await backend.database.query(`CREATE TABLE backup_of_${table} AS SELECT * FROM ${table}`);
  await first!.page.makeQuickDrill("2", { texts: "Fifths" });
  await sync(first!);

  for (const table of tables) {
    await backend.database.query(`DELETE FROM ${table}`);
    await backend.database.query(`INSERT INTO ${table} SELECT * FROM backup_of_${table}`);
  }
  await second!.page.makeQuickDrill("3", { texts: "Sixths" });
  for (const device of [second!, first!, second!]) await sync(device);
  for (const { page } of [first!, second!])
    expect([...(await page.openQuickDrills()).keys()].sort()).toEqual(["1", "2", "3"]);
});
