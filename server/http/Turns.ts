import { setImmediate } from "node:timers/promises";

/**
 * Does the work of each user piece by piece, and everybody else's in between: a single large request can keep the whole
 * process busy for a second.
 */
export class Turns {
  /** For each user whose work is under way or waits: the end of the last piece. */
  private readonly ends = new Map<number, Promise<void>>();

  async take<Result>(user: number, work: () => Promise<Result>): Promise<Result> {
    const before = this.ends.get(user);
    let finish!: () => void;
    const end = new Promise<void>((resolve) => (finish = resolve));
    this.ends.set(user, end);
    await before;
    // Other requests that have come meanwhile are looked at here.
    await setImmediate();
    try {
      return await work();
    } finally {
      finish();
      if (this.ends.get(user) === end) this.ends.delete(user);
    }
  }
}
