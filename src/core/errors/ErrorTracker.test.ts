/*
 * Runs `ErrorTracker.send` against a stubbed global `fetch`: once to take apart the request it
 * makes, once to see where the error goes when the request fails.
 */
import { expect, test, vi } from "vitest";
import { ErrorTracker } from "./ErrorTracker";

const project = "https://0123456789abcdef@errors.example/42";
const build = { release: "1.2", dist: "120" };

test("a report says what failed, where and in which build, and keeps the user's token to itself", async () => {
  const fetch = vi.fn(async (_url: string, _options: { readonly body: string }) => new Response());
  vi.stubGlobal("fetch", fetch);
  vi.stubGlobal("location", { href: "lorvan://lorvan/app/#/?auth=c2VjcmV0" });
  const tracker = new ErrorTracker(project, "", build);
  tracker.setContext("audioSourceLoadedWithError", "piano/4_0.wav");
  await tracker.send(new RangeError("No such note"));

  // The user name in `project` becomes the key in the query, and its path "/42" becomes
  // "/api/42/envelope/".
  const [url, { body }] = fetch.mock.calls[0]!;
  expect(url).toBe("https://errors.example/api/42/envelope/?sentry_key=0123456789abcdef");
  const [header, item, event] = body.split("\n").map((line) => JSON.parse(line));
  expect(header).toEqual({ dsn: project, event_id: expect.stringMatching(/^[0-9a-f]{32}$/) });
  expect(item).toEqual({ type: "event" });
  expect(event).toMatchObject({
    ...build,
    request: { url: "lorvan://lorvan/app/#/" },
    contexts: { audioSourceLoadedWithError: { value: "piano/4_0.wav" } },
    exception: { values: [{ type: "RangeError", value: "No such note" }] },
  });
  // `readStack` reverses the stack, so the last frame is the innermost call: the place in this
  // test where the error was made.
  const frames = event.exception.values[0].stacktrace.frames;
  expect(frames.at(-1).filename).toContain("ErrorTracker.test.ts");
});

test("an error that cannot be reported is written to the console instead of being lost", async () => {
  vi.stubGlobal("fetch", async () => new Response(null, { status: 429 }));
  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  const error = new Error("No such note");
  await new ErrorTracker(project, "/relay", build).send(error);
  // `send` logs only from its `catch`, so this relies on the imported `fetch` rejecting a 429.
  // `flat` joins the arguments of both warnings.
  expect(warn.mock.calls.flat()).toContain(error);
});
