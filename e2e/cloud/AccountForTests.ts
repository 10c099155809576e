import assert from "node:assert/strict";
import { APIStatus } from "../../protocol/APIStatus";
import type { BackendForTests } from "../../server/backendForTests";
import type { User } from "../../src/core/stores/User";
import type { DeviceForTests, Message } from "./DeviceForTests";
import type { Deed, Event, Session } from "./history";

export interface Upload {
  /** As it was when the upload was built. */
  readonly knew: ReadonlySet<Event>;
  readonly newAnswers: number;
  isAccepted: boolean;
  isHeard: boolean;
}

/** What has happened to one account, seen from above all its devices. */
export class AccountForTests {
  history: Event[] = [];
  inCloud: ReadonlySet<Event> = new Set();
  readonly uploads: Upload[] = [];
  nowMs = Date.UTC(2030, 0, 1);
  readonly backend: BackendForTests;
  readonly user: User;

  constructor(backend: BackendForTests, user: User) {
    this.backend = backend;
    this.user = user;
  }
}

/** A sync that needs more has no end. */
const mostMessages = 200;

const isRequest = ({ url, options }: Message, method: string, path: string) =>
  options?.method === method && new URL(url).pathname === `/v3/${path}`;
const isUpload = (message: Message) => isRequest(message, "POST", "cloudSync/data");

/** A device on that account. It carries the device's messages, and so follows what the device knows. */
export class SignedInDevice {
  numberOfFetches = 0;

  private readonly account: AccountForTests;
  private readonly device: DeviceForTests;
  private knows = new Set<Event>();
  private session!: Session;
  /** What the cloud knew at the last fetch. */
  private fetched: ReadonlySet<Event> = new Set();
  /** The one that was built since the last fetch. It may be sent several times. */
  private upload?: Upload;

  constructor(account: AccountForTests, device: DeviceForTests) {
    this.account = account;
    this.device = device;
  }

  get page() {
    return this.device.page;
  }

  async restart(): Promise<void> {
    this.device.close();
    await this.device.start();
    this.page.onMerge(() => {
      for (const event of this.fetched) this.knows.add(event);
      this.session.hasSynced = true;
    });
  }

  signIn(): void {
    this.page.signIn(this.account.user);
    this.knows = new Set();
    this.session = { inCloudAtSignIn: this.account.inCloud, hasSynced: false, hasResetBeforeSyncing: false };
  }

  /** Offline the user agrees to lose what is unsent, which is then as if it had never happened. */
  async signOut(isOnline: boolean): Promise<void> {
    const { account, device } = this;
    let wasAsked = false;
    device.navigator.onLine = isOnline;
    await this.withNetwork(
      this.page.signOut(async () => (wasAsked = true)),
      !isOnline,
    );
    device.navigator.onLine = true;

    const unsent = new Set([...this.knows].filter((event) => !account.inCloud.has(event)));
    if (isOnline) assert(!wasAsked, "The user is warned although the server answers");
    else if (wasAsked) account.history = account.history.filter((event) => !unsent.has(event));
  }

  record(deed: Deed): void {
    const { session, account } = this;
    const event = { ...deed, knew: new Set(this.knows), session, hadSynced: session.hasSynced, timeMs: account.nowMs };
    if (deed.is === "reset" && !session.hasSynced) session.hasResetBeforeSyncing = true;
    this.knows.add(event);
    account.history.push(event);
  }

  async startSync(force: boolean): Promise<void> {
    this.page.sync(force);
    await this.settle();
  }

  finishSync(): Promise<void> {
    return this.carryUntil(() => !this.page.isSyncing());
  }

  /** Until the upload waits to be sent, or its answer to be heard. */
  syncUntil(stage: "built" | "accepted"): Promise<void> {
    return this.carryUntil(() => {
      const [message] = this.device.messages;
      const isThere = message && isUpload(message) && (stage === "built" || this.upload?.isAccepted);
      return isThere || !this.page.isSyncing();
    });
  }

  /** Carries, or loses, all messages until the work is done. */
  async withNetwork<Result>(work: Promise<Result>, isLost = false): Promise<Result> {
    let isDone = false;
    const [result] = await Promise.all([work.finally(() => (isDone = true)), this.carryUntil(() => isDone, isLost)]);
    return result;
  }

  /** Moves one request to the server or one answer back, or loses it. */
  async carry(isLost: boolean, isBusy?: () => boolean): Promise<void> {
    const [message] = this.device.messages;
    if (!message) return;
    this.account.nowMs += 7;
    if (!isLost && message.answer === undefined) return this.serve(message);

    this.device.messages.shift();
    if (isLost) {
      message.getLost();
    } else {
      if (isUpload(message) && isSuccess(message.answer!)) this.upload!.isHeard = true;
      message.arrive(message.answer!);
    }
    await this.settle(isBusy);
  }

  private async carryUntil(isDone: () => boolean, isLost = false): Promise<void> {
    await this.settle(() => !isDone());
    for (let count = 0; !isDone(); count++) {
      assert(count < mostMessages, "A sync does not end");
      await this.carry(isLost, () => !isDone());
    }
  }

  private async serve(message: Message): Promise<void> {
    const { account } = this;
    message.answer = await (await account.backend.fetch(message.url, message.options)).text();
    if (isRequest(message, "GET", "cloudSync")) {
      this.numberOfFetches++;
      this.fetched = account.inCloud;
      this.upload = undefined;
    } else if (isUpload(message) && isSuccess(message.answer)) {
      this.upload!.isAccepted = true;
      account.inCloud = this.upload!.knew;
    }
  }

  private async settle(isBusy?: () => boolean): Promise<void> {
    await this.device.settle(isBusy);
    if (this.upload || !this.device.messages.some(isUpload)) return;
    const state = this.page.getState();
    const newAnswers = state.questionsAnsweredCorrectly - state.questionsAnsweredCorrectly_synced;
    this.upload = { knew: new Set(this.knows), newAnswers, isAccepted: false, isHeard: false };
    this.account.uploads.push(this.upload);
  }
}

function isSuccess(answer: string): boolean {
  return (JSON.parse(answer) as { status: APIStatus }).status === APIStatus.Success;
}
