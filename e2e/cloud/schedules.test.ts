import { join } from "node:path";
import { afterAll, beforeAll, test } from "vitest";
import { openBackendForTests, type BackendForTests } from "../../server/backendForTests";
import { buildProgram, type Program } from "../devices/DeviceForTests";
import { seeds } from "../devices/seeds";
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
