import type { BackendForTests } from "../../server/backendForTests";
import type { User } from "../../src/core/stores/User";
import { createChance } from "../../src/core/utils/chance";
import type { RandomInt } from "../../src/core/utils/RandomInt";
import { Courier, type World } from "../devices/Courier";
import { clockErrorMs, DeviceForTests, type Message, type Program } from "../devices/DeviceForTests";
import type { Edit } from "./Edit";
import { History } from "./History";
import type { Page } from "./pageForTests";

export interface Person {
  readonly user: User;
  readonly history: History;
  readonly computers: Computer[];
}

/** People with computers whose clocks differ, around one server. */
export class Classroom implements World {
  nowMs: number;
  readonly backend: BackendForTests;
  private readonly program: Program<Page>;
  private readonly chance: RandomInt;
  private readonly devices: DeviceForTests<Page>[] = [];

  constructor(backend: BackendForTests, program: Program<Page>, chance: RandomInt) {
    this.backend = backend;
    this.program = program;
    this.chance = chance;
    // Uids are made from the clock, and all classrooms share one server.
    this.nowMs = Date.UTC(2030, 0, 1) + 100 * chance(2 ** 30);
  }

  async addPerson(numberOfComputers: number): Promise<Person> {
    const person: Person = { user: await this.backend.createUser(), history: new History(), computers: [] };
    while (person.computers.length < numberOfComputers) person.computers.push(await this.signIn(person));
    return person;
  }

  /** On a new computer, which is not among the person's own. */
  async signIn(owner: Person): Promise<Computer> {
    const errorMs = this.chance(2 * clockErrorMs) - clockErrorMs;
    const device = new DeviceForTests(this.program, () => this.nowMs + errorMs, createChance(1 + this.chance(2 ** 30)));
    this.devices.push(device);
    const computer = new Computer(this, device, owner);
    await computer.restart();
    computer.page.signIn(owner.user);
    return computer;
  }

  close(): void {
    for (const device of this.devices) device.close();
  }
}

/** As in "GET userScores/abc". */
const describe = ({ url, options }: Message) => `${options?.method} ${new URL(url).pathname.slice("/v3/".length)}`;

export class Computer extends Courier<Page> {
  readonly owner: Person;
  /** What has reached the server. */
  readonly requests: string[] = [];
  /** Whether every message is lost. */
  isOffline = false;
  /** What the user has open, perhaps since before a sync. Each entry goes on with it. */
  opened: (() => unknown)[] = [];
  /** The messages that the user has read here. */
  readonly read: string[] = [];

  constructor(world: World, device: DeviceForTests<Page>, owner: Person) {
    super(world, device);
    this.owner = owner;
  }

  async restart(): Promise<void> {
    this.opened = [];
    this.device.close();
    await this.device.start();
    await this.page.whenStored();
  }

  /** Closes the window as a user does. The host lets the page send what still waits, but not for ever. */
  async closeAndOpen(mostRequests: number): Promise<void> {
    const last = this.requests.length + mostRequests;
    await this.carryUntil(() => this.page.finishSending() || this.requests.length >= last);
    this.read.push(...this.page.snacks);
    await this.restart();
  }

  async restartWithoutDatabases(): Promise<void> {
    this.device.emptyDatabases();
    await this.restart();
  }

  /** Goes on with everything that is open. */
  async endAll(): Promise<void> {
    for (const end of this.opened.splice(0)) await end();
    await this.page.whenStored();
  }

  /** The creator's edits since this was last called. */
  takeEdits(): readonly Edit[] {
    this.read.push(...this.page.snacks.splice(0));
    return this.page.edits.splice(0).map((edit) => ({ ...edit, computer: this }));
  }

  /** Answers whether it has worked. */
  sync(): Promise<boolean> {
    return this.withNetwork(this.page.sync());
  }

  /** Starts a sync unless one is running, and goes on until such a request waits to be sent, or the sync is over. */
  async syncUntil(request: RegExp): Promise<void> {
    if (!this.page.isSyncing()) void this.page.sync();
    await this.carryUntil(() => {
      const [message] = this.device.messages;
      return message ? message.answer === undefined && request.test(describe(message)) : !this.page.isSyncing();
    });
  }

  /** Answers the waiting request in the server's place. */
  async answerWith(answer: object): Promise<void> {
    this.device.messages[0]!.answer = JSON.stringify(answer);
    await this.carry(false);
  }

  /** Stays when warned of a loss, and otherwise signs in again at once. Answers whether there was a warning. */
  async signOutAndIn(isOnline: boolean): Promise<boolean> {
    this.device.navigator.onLine = isOnline;
    const isSignedOut = await this.withNetwork(
      this.page.signOut(async () => false),
      !isOnline,
    );
    this.device.navigator.onLine = true;
    if (isSignedOut) this.page.signIn(this.owner.user);
    return !isSignedOut;
  }

  override carry(isLost: boolean, isBusy?: () => boolean): Promise<void> {
    return super.carry(isLost || this.isOffline, isBusy);
  }

  protected override serve(message: Message): Promise<void> {
    this.requests.push(describe(message));
    return super.serve(message);
  }
}
