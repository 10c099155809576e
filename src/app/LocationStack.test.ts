import fc from "fast-check";
import { expect, test } from "vitest";
import { LocationStack, type Place } from "./LocationStack";

const step = fc.oneof(
  fc.record({ kind: fc.constantFrom("PUSH" as const, "REPLACE" as const), pathname: fc.constantFrom("/", "/kivrel") }),
  fc.record({ kind: fc.constant("POP" as const), steps: fc.integer({ min: -3, max: 3 }) }),
);

test("knows what lies behind the user after any walk through the history", () => {
  fc.assert(
    fc.property(fc.array(step), (steps) => {
      const stack = new LocationStack();
      let history: Place[] = [{ pathname: "/", key: "start" }];
      let current = 0;
      stack.report(history[0]!, "POP");
      for (const [number, move] of steps.entries()) {
        if (move.kind === "POP") {
          current = Math.min(Math.max(current + move.steps, 0), history.length - 1);
        } else {
          const place = { pathname: move.pathname, key: String(number) };
          if (move.kind === "REPLACE") history[current] = place;
          else history = [...history.slice(0, ++current), place];
        }
        stack.report(history[current]!, move.kind);
        expect(stack.getCurrent()).toBe(history[current]);
        expect(stack.getEntriesBehind()).toEqual(history.slice(0, current).reverse());
      }
    }),
  );
});

test("does not guess at entries from before a reload", () => {
  const stack = new LocationStack();
  stack.report({ pathname: "/kivrel", key: "reloaded" }, "POP");
  stack.report({ pathname: "/", key: "older" }, "POP");
  expect(stack.getEntriesBehind()).toEqual([]);
  stack.report({ pathname: "/about", key: "new" }, "PUSH");
  expect(stack.getEntriesBehind()).toEqual([{ pathname: "/", key: "older" }]);
});

test("forgets what the browser has forgotten", () => {
  const stack = new LocationStack();
  for (let visit = 1; visit <= 60; visit++) stack.report({ pathname: "/", key: String(visit) }, "PUSH");
  expect(stack.getCurrent()?.key).toBe("60");
  expect(stack.getEntriesBehind().at(-1)?.key).toBe("11");
});
