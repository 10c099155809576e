/**
 * Runs only so many pieces of work side by side (a semaphore). While others wait, their senders take turns, so that a
 * flood from one holds up nobody else.
 */
export class FairQueue {
  /** In the order of their turns. Each sender has at least one piece of work there. */
  private readonly waiting = new Map<string, (() => void)[]>();

  constructor(private free: number) {}

  async run<Result>(sender: string, work: () => Promise<Result>): Promise<Result> {
    if (this.free > 0) this.free--;
    else await new Promise<void>((begin) => this.enqueue(sender, begin));
    try {
      return await work();
    } finally {
      this.beginNext();
    }
  }

  private enqueue(sender: string, begin: () => void): void {
    const line = this.waiting.get(sender);
    if (line) line.push(begin);
    else this.waiting.set(sender, [begin]);
  }

  private beginNext(): void {
    const [next] = this.waiting;
    if (!next) {
      this.free++;
      return;
    }
    const [sender, line] = next;
    this.waiting.delete(sender);
    line.shift()!();
    if (line.length > 0) this.waiting.set(sender, line);
  }
}
