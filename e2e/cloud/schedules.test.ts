import { join } from "node:path";
import { afterAll, beforeAll, expect, test } from "vitest";
import { openBackendForTests, type BackendForTests } from "../../server/backendForTests";
import { createChance } from "../../src/core/utils/chanceForTests";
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

test("what a device's databases have lost is there again after the first sync since its start", async () => {
  const account = new AccountForTests(backend, await backend.createUser());
  const computer = new DeviceForTests(program, () => account.nowMs, createChance(1));
  const device = new SignedInDevice(account, computer);
  await device.restart();
  device.signIn();
  await device.page.saveQuickDrill("1", "Thirds");
  await device.startSync(false);
  await device.finishSync();
  await device.restartWithoutDatabases();
  await device.startSync(false);
  await device.finishSync();
  expect((await device.page.openQuickDrills()).size).toBe(1);
  computer.close();
});
