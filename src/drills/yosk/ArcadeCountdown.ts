/** The time that is left for the note at which an arcade staff has come to rest. */
export class ArcadeCountdown {
  /** A new record for every start. It stays after a stop, so that the bar shows how much was left. */
  current?: { readonly durationMs: number };
  private timer?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly onTimeout: () => void,
    private readonly onChange: () => void,
  ) {}

  isRunning(): boolean {
    return this.timer !== undefined;
  }

  start(durationMs: number): void {
    this.stop();
    this.current = { durationMs };
    this.timer = setTimeout(this.onTimeout, durationMs);
    this.onChange();
  }

  stop(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
  }

  /** Fills the bar again. Asked in every frame of a moving staff, and silent when there is nothing to do. */
  reset(): void {
    if (!this.current) return;
    this.stop();
    this.current = undefined;
    this.onChange();
  }
}
