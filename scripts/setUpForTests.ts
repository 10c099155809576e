import { createHash } from "node:crypto";
import { configureGlobal } from "fast-check";
import { afterEach, beforeEach, vi } from "vitest";
import { createChance } from "../src/core/utils/chance";
import { waitLimitMs } from "./timeLimitsForTests";

/** Runs before every test file, so that no result depends on the speed of the machine or on luck. */

// vitest has no setting for these two, which would give up after one second.
const { waitFor, waitUntil } = vi;
const patience = { timeout: waitLimitMs, interval: 5 };
vi.waitFor = (check) => waitFor(check, patience);
vi.waitUntil = (check) => waitUntil(check, patience);

if ("document" in globalThis) {
  const { cleanup, configure } = await import("@testing-library/react");
  configure({ asyncUtilTimeout: waitLimitMs });
  // What a test leaves on the page goes on with its animations, and fails when the page has gone.
  afterEach(cleanup);
  // jsdom lays nothing out, so no box ever changes its size.
  globalThis.ResizeObserver = class {
    observe() {}
    unobserve() {}
    disconnect() {}
  };
}

configureGlobal({ seed: 1 });

seedChance("outside the tests");
// Seeded by its name, a test draws the same numbers whether it runs alone or after others.
beforeEach(({ task }) => seedChance(task.name));

function seedChance(name: string): void {
  const draw = createChance(1 + createHash("sha256").update(name).digest().readUIntBE(0, 3));
  const steps = 2 ** 31;
  Math.random = () => draw(steps) / steps;
}
