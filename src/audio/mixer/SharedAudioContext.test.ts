import { afterEach, beforeEach, expect, test, vi } from "vitest";

/** The devices that the browser reports. */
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

  fail() {
    this.state = "suspended";
    this.dispatchEvent(new Event("error"));
  }

  async resume() {
    this.state = "running";
  }

  async suspend() {
    this.state = "suspended";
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
  opened = [];
  await openBrowser();
});
afterEach(() => vi.useRealTimers());

/** Each test has one of its own. */
async function openBrowser(userAgent = "Chrome"): Promise<void> {
  vi.stubGlobal("navigator", { userAgent, mediaDevices: { enumerateDevices: async () => devices } });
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
  opened[0]!.fail();
  opened[0]!.fail();
  expect(await open(44100)).toBe(first);
  await vi.advanceTimersByTimeAsync(1000);
  expect(await open(44100)).not.toBe(first);
  expect(opened[1]).toMatchObject({ state: "running", sampleRate: 44100 });
});

test.each([
  { devicesLeft: [speaker], isKept: true },
  { devicesLeft: [], isKept: false },
])("a context that wakes up again is kept if it can be heard: $isKept", async ({ devicesLeft, isKept }) => {
  devices = [speaker];
  const first = await open();
  opened[0]!.fail();
  devices = devicesLeft;
  opened[0]!.state = "running";
  await vi.advanceTimersByTimeAsync(1000);
  expect((await open()) === first).toBe(isKept);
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

test("a context that nobody uses sleeps, and wakes up for the next user alone", async () => {
  devices = [speaker];
  await open();
  const isAwakeAfter = async (seconds: number) => {
    await vi.advanceTimersByTimeAsync(seconds * 1000);
    await open();
    return opened[0]!.state === "running";
  };
  expect([await isAwakeAfter(4), await isAwakeAfter(2)]).toEqual([true, false]);
  SharedAudioContext.hold();
  SharedAudioContext.hold();
  SharedAudioContext.release();
  expect(await isAwakeAfter(3600)).toBe(true);
  SharedAudioContext.release();
  expect([await isAwakeAfter(4), await isAwakeAfter(2)]).toEqual([true, false]);
  expect(opened.length).toBe(1);
});

test("a device that has gone while the context slept is missed, and heard again when it is back", async () => {
  devices = [speaker];
  const first = await open();
  await vi.advanceTimersByTimeAsync(6000);
  devices = [];
  await vi.advanceTimersByTimeAsync(6000);
  SharedAudioContext.hold();
  expect(await open()).toBe(first);
  expect(SharedAudioContext.hasDevice()).toBe(false);
  devices = [speaker];
  await vi.advanceTimersByTimeAsync(1000);
  expect(await open()).not.toBe(first);
  expect([SharedAudioContext.hasDevice(), opened[1]!.state]).toEqual([true, "running"]);
});

test.each([
  { hostname: "lorvan", browser: "that of our own window has none", hasDevice: false },
  { hostname: "lorvan", browser: "Electron may keep its devices to itself", userAgent: "Electron", hasDevice: true },
  { hostname: "localhost", browser: "another one may keep them to itself", hasDevice: true },
])("of browsers that tell of no device, $browser", async ({ hostname, userAgent, hasDevice }) => {
  vi.stubGlobal("location", { hostname });
  await openBrowser(userAgent);
  devices = [];
  await open();
  expect(SharedAudioContext.hasDevice()).toBe(hasDevice);
});
