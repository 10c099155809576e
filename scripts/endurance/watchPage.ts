/** Counts everything that the browser does not count by itself. */
export interface PageWatch {
  timeouts: Set<number>;
  intervals: Set<number>;
  frames: Set<number>;
  /** How often any of these has come due. */
  callbacks: number;
  /** Sent to the loudspeaker, silence included. */
  soundBuffers: number;
  /** How much has gone to a running loudspeaker, silence aside. */
  soundSeconds: number;
}

declare global {
  var pageWatch: PageWatch;
}

/**
 * Runs in the page, before the page's own script. It is sent there as text, so it can use nothing from outside, and must
 * not name a function of its own: tsx would wrap that in a helper.
 */
export function watchPage(): void {
  const watch: PageWatch = {
    timeouts: new Set(),
    intervals: new Set(),
    frames: new Set(),
    callbacks: 0,
    soundBuffers: 0,
    soundSeconds: 0,
  };
  globalThis.pageWatch = watch;

  for (const [name, waiting] of [
    ["setTimeout", watch.timeouts],
    ["setInterval", watch.intervals],
    ["requestAnimationFrame", watch.frames],
  ] as const) {
    const start = window[name].bind(window) as (...args: unknown[]) => number;
    Reflect.set(window, name, (callback: (...args: unknown[]) => void, ...rest: unknown[]) => {
      const id = start(
        (...args: unknown[]) => {
          watch.callbacks++;
          if (waiting !== watch.intervals) waiting.delete(id);
          callback(...args);
        },
        ...rest,
      );
      waiting.add(id);
      return id;
    });
  }

  // Timeouts and intervals share their numbers, and either function ends both.
  for (const [name, kinds] of [
    ["clearTimeout", [watch.timeouts, watch.intervals]],
    ["clearInterval", [watch.timeouts, watch.intervals]],
    ["cancelAnimationFrame", [watch.frames]],
  ] as const) {
    const cancel = window[name].bind(window) as (id: number) => void;
    Reflect.set(window, name, (id: number) => {
      for (const waiting of kinds) waiting.delete(id);
      cancel(id);
    });
  }

  const play = Reflect.get(AudioBufferSourceNode.prototype, "start");
  Reflect.set(AudioBufferSourceNode.prototype, "start", function (this: AudioBufferSourceNode, ...args: []) {
    const { buffer, context } = this;
    watch.soundBuffers++;
    const isLoud = buffer?.getChannelData(0).some((level) => Math.abs(level) > 0.001);
    if (buffer && isLoud && context.state === "running") watch.soundSeconds += buffer.duration;
    play.apply(this, args);
  });
}
