import assert from "node:assert/strict";
import type { BackendForTests } from "../../server/backendForTests";
import type { DeviceForTests, Message, SyncingPage } from "./DeviceForTests";

/** The server and the clock that all devices of a schedule share. */
export interface World {
  readonly backend: BackendForTests;
  /** The true time. */
  nowMs: number;
}

/** A sync that needs more has no end. */
const mostMessages = 200;

/** Carries the messages of one device to the server and back, when the schedule says so. */
export class Courier<Page extends SyncingPage> {
  protected readonly device: DeviceForTests<Page>;
  private readonly world: World;

  constructor(world: World, device: DeviceForTests<Page>) {
    this.world = world;
    this.device = device;
  }

  get page(): Page {
    return this.device.page;
  }

  finishSync(): Promise<void> {
    return this.carryUntil(() => !this.page.isSyncing());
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
    this.world.nowMs += 7;
    if (!isLost && message.answer === undefined) return this.serve(message);

    this.device.messages.shift();
    if (isLost) message.getLost();
    else this.deliver(message);
    await this.settle(isBusy);
  }

  async carryUntil(isDone: () => boolean, isLost = false): Promise<void> {
    await this.settle(() => !isDone());
    for (let count = 0; !isDone(); count++) {
      assert(count < mostMessages, "A sync does not end");
      await this.carry(isLost, () => !isDone());
    }
  }

  protected async serve(message: Message): Promise<void> {
    message.answer = await (await this.world.backend.fetch(message.url, message.options)).text();
  }

  protected deliver(message: Message): void {
    message.arrive(message.answer!);
  }

  protected settle(isBusy?: () => boolean): Promise<void> {
    return this.device.settle(isBusy);
  }
}
