import assert from "node:assert/strict";
import { APIStatus } from "../../protocol/APIStatus";
import type { BackendForTests } from "../../server/backendForTests";
import type { User } from "../../src/core/stores/User";
import { Courier } from "../devices/Courier";
import type { DeviceForTests, Message } from "../devices/DeviceForTests";
import type { Deed, Event, Session, Upload } from "./history";
import type { DrillParts, Page } from "./pageForTests";

/** The events of one account, seen from above all its devices. */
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

interface OpenWork {
  editor?: { readonly uid: string; readonly save: (parts: DrillParts) => Promise<void> };
  run?: { readonly uid: string; readonly task: number; readonly finish: (score: number) => Promise<void> };
  undo?: { readonly uid: string; readonly act: () => Promise<void> };
  /** What was written on the staves on the desk when they were last saved or loaded. */
  staves?: string;
}

const isRequest = ({ url, options }: Message, method: string, path: string) =>
  options?.method === method && new URL(url).pathname === `/v3/${path}`;
const isUpload = (message: Message) => isRequest(message, "POST", "cloudSync/data");

/** A device on that account. It carries the device's messages, and so follows what the device knows. */
export class SignedInDevice extends Courier<Page> {
  numberOfFetches = 0;

  private readonly account: AccountForTests;
  /** What the user has begun on this device and will go on with, perhaps after many a sync. */
  readonly open: OpenWork = {};
  private knows = new Set<Event>();
  private session!: Session;
  /** What the cloud knew at the last fetch. */
  private fetched: ReadonlySet<Event> = new Set();
  /** The one that was built since the last fetch. It may be sent several times. */
  private upload?: Upload;

  constructor(account: AccountForTests, device: DeviceForTests<Page>) {
    super(account, device);
    this.account = account;
  }

  async restart(): Promise<void> {
    for (const work of ["editor", "run", "undo"] as const) delete this.open[work];
    this.device.close();
    await this.device.start();
    this.page.onMerge(() => {
      for (const event of this.fetched) this.knows.add(event);
      this.session.hasSynced = true;
    });
  }

  /** Restarts without the databases, unless something that only this device has would be lost for good. */
  async restartWithoutDatabases(): Promise<void> {
    const { inCloud } = this.account;
    const isInDatabases = ({ is }: Event) => is === "drill" || is === "points" || is === "staves";
    if ([...this.knows].some((event) => isInDatabases(event) && !inCloud.has(event))) return;
    this.device.emptyDatabases();
    await this.restart();
  }

  signIn(): void {
    for (const work of Object.keys(this.open) as (keyof OpenWork)[]) delete this.open[work];
    this.page.signIn(this.account.user);
    this.knows = new Set();
    this.session = { inCloudAtSignIn: this.account.inCloud, hasSynced: false, hasResetBeforeSyncing: false };
  }

  get isOnline(): boolean {
    return this.device.navigator.onLine;
  }

  set isOnline(isOnline: boolean) {
    this.device.navigator.onLine = isOnline;
  }

  override carry(isLost: boolean, isBusy?: () => boolean): Promise<void> {
    return super.carry(isLost || !this.isOnline, isBusy);
  }

  /** Offline the user agrees to lose what is unsent, which is then as if it had never happened. */
  async signOut(): Promise<void> {
    const { account, isOnline } = this;
    let wasAsked = false;
    await this.withNetwork(this.page.signOut(async () => (wasAsked = true)));

    const unsent = new Set([...this.knows].filter((event) => !account.inCloud.has(event)));
    if (isOnline) assert(!wasAsked, "The user is warned although the server answers");
    else if (wasAsked) account.history = account.history.filter((event) => !unsent.has(event));
  }

  record(deed: Deed): void {
    const { session, account } = this;
    const event = {
      ...deed,
      knew: new Set(this.knows),
      session,
      hadSynced: session.hasSynced,
      timeMs: account.nowMs,
      deviceTimeMs: this.device.getNowMs(),
    };
    if (deed.is === "reset" && !session.hasSynced) session.hasResetBeforeSyncing = true;
    this.knows.add(event);
    account.history.push(event);
  }

  async startSync(force: boolean): Promise<void> {
    this.page.sync(force);
    await this.settle();
  }

  /** Until the upload waits to be sent, or its answer to be heard. */
  syncUntil(stage: "built" | "accepted"): Promise<void> {
    return this.carryUntil(() => {
      const [message] = this.device.messages;
      const isThere = message && isUpload(message) && (stage === "built" || this.upload?.isAccepted);
      return isThere || !this.page.isSyncing();
    });
  }

  protected override deliver(message: Message): void {
    if (isUpload(message) && isSuccess(message.answer!)) this.upload!.isHeard = true;
    super.deliver(message);
  }

  protected override async serve(message: Message): Promise<void> {
    const { account } = this;
    await super.serve(message);
    if (isRequest(message, "GET", "cloudSync")) {
      this.numberOfFetches++;
      this.fetched = account.inCloud;
      this.upload = undefined;
    } else if (isUpload(message) && isSuccess(message.answer!)) {
      this.upload!.isAccepted = true;
      account.inCloud = this.upload!.knew;
    }
  }

  protected override async settle(isBusy?: () => boolean): Promise<void> {
    await super.settle(isBusy);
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
