import { sampleRates } from "../banks/sampleRates";

let context: AudioContext | undefined;

function openContext(): AudioContext {
  const preferred = new AudioContext();
  if (sampleRates.includes(preferred.sampleRate)) return preferred;
  // At another rate each buffer would be resampled on its own, and click where it meets the next one.
  void preferred.close();
  return new AudioContext({ sampleRate: 48000 });
}

/** The one way of the whole program to the loudspeakers: browsers open only a few of them. */
export const SharedAudioContext = {
  /** Wakes the context up when the browser has put it to sleep. Undefined where there is no sound at all. */
  getInstance(): AudioContext | undefined {
    if (typeof AudioContext === "undefined") return undefined;
    if (!context || context.state === "closed") context = openContext();
    if (context.state === "suspended") void context.resume();
    return context;
  },
};
