import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { ClassicSoundBank } from "../core/ClassicSoundBank";
import { SoundBankPreviewPlayer } from "./SoundBankPreviewPlayer";

const { Harp, Guitar, Strings } = ClassicSoundBank;

let players: Player[];

/** Loads until the test says how that has ended. */
class Player extends EventTarget {
  volume = 1;
  paused = false;
  start = () => {};
  fail = () => {};

  constructor(readonly url: string) {
    super();
    players.push(this);
  }

  play = () => new Promise<void>((start, fail) => Object.assign(this, { start, fail }));

  pause(): void {
    this.paused = true;
    this.fail();
  }
}

beforeEach(() => {
  players = [];
  vi.useFakeTimers();
  vi.stubGlobal("Audio", Player);
});

afterEach(() => vi.useRealTimers());

async function start(index: number, thenMs = 200): Promise<void> {
  players[index]!.start();
  await vi.advanceTimersByTimeAsync(thenMs);
}

test("the three pieces of a bank take turns, and each fades out the one before", async () => {
  for (const index of [0, 1, 2, 3]) {
    void SoundBankPreviewPlayer.previewSoundBank(Harp);
    await start(index, 90);
  }
  expect(players.map(({ url }) => url.split("_preview/")[1])).toEqual([1, 2, 3, 1].map((n) => `harp/${n}.mp3`));
  expect(players.map(({ paused }) => paused)).toEqual([true, true, false, false]);
  expect(players.slice(2).map(({ volume }) => volume)).toEqual([0.5, 1]);
});

test.each([{ order: [0, 1] }, { order: [1, 0] }])(
  "the later of two is heard when they load in order $order",
  async ({ order }) => {
    const answers = [Guitar, Strings].map((bank) => SoundBankPreviewPlayer.previewSoundBank(bank));
    for (const index of order) await start(index);
    expect(players.map(({ paused }) => paused)).toEqual([true, false]);
    expect(await Promise.all(answers)).toEqual([true, true]);
  },
);

test("a file that is missing is told, and what plays goes on", async () => {
  const answers = [Guitar, Strings].map((bank) => SoundBankPreviewPlayer.previewSoundBank(bank));
  await start(0);
  players[1]!.fail();
  expect(await Promise.all(answers)).toEqual([true, false]);
  expect(players[0]).toMatchObject({ paused: false, volume: 1 });
});
