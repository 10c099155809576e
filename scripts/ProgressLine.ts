/** Shows how far several pieces of work are in one line that is written over, where the output is a terminal. */
export class ProgressLine {
  private readonly pieces = new Map<string, string>();

  set(piece: string, progress: string): void {
    this.pieces.set(piece, progress);
    this.draw();
  }

  /** Leaves a line behind that stays. */
  finish(piece: string, result: string): void {
    this.pieces.delete(piece);
    this.clear();
    console.log(`  ${piece}: ${result}`);
    this.draw();
  }

  private draw(): void {
    if (!process.stdout.isTTY || this.pieces.size === 0) return;
    const line = [...this.pieces].map(([piece, progress]) => `${piece} ${progress}`).join(" · ");
    this.clear();
    // A line that wraps could not be written over.
    process.stdout.write(`  ${line}`.slice(0, process.stdout.columns - 1));
  }

  clear(): void {
    if (process.stdout.isTTY) process.stdout.write("\r\x1b[K");
  }
}
