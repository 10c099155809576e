import { afterAll, beforeAll, test } from "vitest";
import { openBackendForTests, type BackendForTests } from "../../server/backendForTests";
import { buildProgram, type Program } from "./DeviceForTests";
import { runSchedule } from "./runSchedule";

/** Other seeds, or more of them: LORVAN_SCHEDULES=1-10000 npx vitest run e2e/cloud */
const [first = 1, last = first] = (process.env["LORVAN_SCHEDULES"] ?? "1-30").split("-").map(Number);
const seeds = Array.from({ length: last - first + 1 }, (_, index) => first + index);

let backend: BackendForTests;
let program: Program;
beforeAll(async () => void ([backend, program] = await Promise.all([openBackendForTests(), buildProgram()])), 60_000);
afterAll(() => backend.close());

test.each(seeds)(
  "three devices on a bad network lose nothing, undo no reset and end alike: schedule %i",
  (seed) => runSchedule(backend, program, seed),
  60_000,
);
