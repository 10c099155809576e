import { afterEach, beforeEach, expect, test, vi } from "vitest";

/** What the browser tells of. */
let devices: { kind: string }[];
let opened: FakeAudioContext[];
let SharedAudioContext: typeof import("./SharedAudioContext").SharedAudioContext;

class FakeAudioContext extends EventTarget {
  state = "running";
  readonly sampleRate: number;

  constructor({ sampleRate } = { sampleRate: 48000 }) {
    super();
    this.sampleRate = sampleRate;
    opened.push(this);
  }

  async close() {
    if (this.state === "closed") throw new Error("Closed twice");
    this.state = "closed";
  }
}

const speaker = { kind: "audiooutput" };

beforeEach(async () => {
  vi.useFakeTimers();
  vi.stubGlobal("AudioContext", FakeAudioContext);
  vi.stubGlobal("navigator", { mediaDevices: { enumerateDevices: async () => devices } });
  opened = [];
  await openBrowser();
});
afterEach(() => vi.useRealTimers());

/** Each test has one of its own. */
async function openBrowser(): Promise<void> {
  vi.resetModules();
  ({ SharedAudioContext } = await import("./SharedAudioContext"));
}

async function open(sampleRate?: number): Promise<unknown> {
  const context = SharedAudioContext.getInstance(sampleRate);
  await vi.advanceTimersByTimeAsync(10);
  return context;
}

test("after a device has failed, another context takes over, at the rate of the sound", async () => {
  devices = [speaker];
  const first = await open();
  opened[0]!.dispatchEvent(new Event("error"));
  opened[0]!.dispatchEvent(new Event("error"));
  expect(await open(44100)).toBe(first);
  await vi.advanceTimersByTimeAsync(1000);
  expect(await open(44100)).not.toBe(first);
  expect(opened[1]).toMatchObject({ state: "running", sampleRate: 44100 });
});

test("a device that was there is missed until there is one again, and then heard through a new context", async () => {
  devices = [speaker];
  await open();
  devices = [{ kind: "audioinput" }];
  await opened[0]!.close();
  const intoTheVoid = await open();
  expect(SharedAudioContext.hasDevice()).toBe(false);
  await vi.advanceTimersByTimeAsync(5000);
  expect(await open()).toBe(intoTheVoid);
  devices = [speaker];
  await vi.advanceTimersByTimeAsync(1000);
  expect(await open()).not.toBe(intoTheVoid);
  expect(SharedAudioContext.hasDevice()).toBe(true);
});

test.each([
  { hostname: "lorvan", browser: "that of our own window has none", hasDevice: false },
  { hostname: "localhost", browser: "another one may keep its devices to itself", hasDevice: true },
])("of browsers that tell of no device, $browser", async ({ hostname, hasDevice }) => {
  vi.stubGlobal("location", { hostname });
  await openBrowser();
  devices = [];
  await open();
  expect(SharedAudioContext.hasDevice()).toBe(hasDevice);
});
