import "fake-indexeddb/auto";
import { setImmediate as nextTurn } from "node:timers/promises";
import { runInThisContext } from "node:vm";
import Dexie from "dexie";
import { build, type Plugin } from "esbuild";
import { IDBFactory } from "fake-indexeddb";
import type { RandomInt } from "../../src/core/utils/RandomInt";

/** No device's clock is further from the true one. */
export const clockErrorMs = 5 * 60_000;

/** Shorter waits end at once: nothing is learnt by them, since the order of what happens is the schedule's. */
const shortestAlarmMs = 60_000;

/** The state of a page that its device has to know. */
export interface SyncingPage {
  readonly isSyncing: () => boolean;
}

/** The globals that the page gets from its device and not from the test. */
const ownNames = ["Date", "Math", "setTimeout", "fetch", "localStorage", "navigator", "console", "Dexie"] as const;
type Surroundings = Record<(typeof ownNames)[number], unknown>;

/** Runs all modules of the page afresh, and leaves `page` in the surroundings. */
export type Program<Page> = (surroundings: Surroundings & { page?: Page }) => Promise<void>;

/** `pageFile` puts its `page` into the global object. */
export async function buildProgram<Page>(pageFile: string): Promise<Program<Page>> {
  const dexieOfTheDevice: Plugin = {
    name: "dexie",
    setup(bundle) {
      bundle.onResolve({ filter: /^dexie$/ }, ({ path }) => ({ path, namespace: "device" }));
      bundle.onLoad({ filter: /./, namespace: "device" }, () => ({ contents: "export default globalThis.Dexie" }));
    },
  };
  const { outputFiles } = await build({
    entryPoints: [pageFile],
    bundle: true,
    write: false,
    format: "esm",
    target: "es2022",
    define: { "import.meta.env": "{}" },
    plugins: [dexieOfTheDevice],
  });
  const body = `"use strict"; const { ${ownNames.join(", ")} } = globalThis; { ${outputFiles[0]!.text} }`;
  return runInThisContext(`(async (globalThis) => { ${body} })`) as Program<Page>;
}

/** A request on its way to the server or, once it has an `answer`, back. */
export interface Message {
  readonly url: string;
  readonly options?: RequestInit;
  answer?: string;
  arrive(answer: string): void;
  getLost(): void;
}

/** A computer with its own clock, storage and copy of the program. Its requests wait until somebody carries them. */
export class DeviceForTests<Page extends SyncingPage> {
  page!: Page;
  readonly messages: Message[] = [];
  readonly navigator = { onLine: true };

  private readonly program: Program<Page>;
  readonly getNowMs: () => number;
  private readonly chance: RandomInt;
  private readonly stored = new Map<string, string>();
  private indexedDB = new IDBFactory();
  private readonly databases: { close(): void }[] = [];
  private alarms: { readonly timeMs: number; readonly ring: () => void }[] = [];

  constructor(program: Program<Page>, getNowMs: () => number, chance: RandomInt) {
    this.program = program;
    this.getNowMs = getNowMs;
    this.chance = chance;
  }

  async start(): Promise<void> {
    const { stored, indexedDB, databases } = this;
    const surroundings: Parameters<Program<Page>>[0] = {
      Date: Object.assign(class extends Date {}, { now: this.getNowMs }),
      Math: Object.create(Math, { random: { value: () => this.chance(2 ** 30) / 2 ** 30 } }),
      setTimeout: (act: () => void, delayMs = 0) => {
        if (delayMs < shortestAlarmMs) setImmediate(act);
        else this.alarms.push({ timeMs: this.getNowMs() + delayMs, ring: act });
      },
      fetch: (url: string, options?: RequestInit) =>
        url.includes("/v3/") ? this.send(url, options) : new Response("a picture"),
      localStorage: { getItem: (name: string) => stored.get(name) ?? null, setItem: stored.set.bind(stored) },
      navigator: this.navigator,
      console: { ...console, warn() {} },
      Dexie: class extends Dexie {
        constructor(name: string) {
          super(name, { indexedDB, IDBKeyRange, cache: "disabled" });
          databases.push(this);
        }
      },
    };
    await this.program(surroundings);
    this.page = surroundings.page!;
  }

  /** From the next start on. A browser throws all its databases away when it finds one damaged, but not `stored`. */
  emptyDatabases(): void {
    this.indexedDB = new IDBFactory();
  }

  /** Closes the device. Whatever waits for an answer waits for ever. */
  close(): void {
    this.messages.length = 0;
    this.alarms = [];
    for (const database of this.databases.splice(0)) database.close();
  }

  /** Lets the device work until it needs the network or is no longer busy. */
  async settle(isBusy = this.page.isSyncing): Promise<void> {
    const isDue = ({ timeMs }: { timeMs: number }) => timeMs <= this.getNowMs();
    const due = this.alarms.filter(isDue);
    this.alarms = this.alarms.filter((alarm) => !due.includes(alarm));
    for (const { ring } of due) ring();
    while (this.messages.length === 0 && isBusy()) await nextTurn();
  }

  private send(url: string, options?: RequestInit): Promise<Response> {
    return new Promise((resolve, reject) => {
      const arrive = (answer: string) => resolve(new Response(answer));
      this.messages.push({ url, options, arrive, getLost: () => reject(new TypeError("Failed to fetch")) });
    });
  }
}
