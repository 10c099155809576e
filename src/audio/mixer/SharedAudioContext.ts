import { isInDesktopHost } from "../../core/platform";
import { sleep } from "../../core/utils/time";
import { sampleRates } from "../banks/sampleRates";

const devicePollMs = 1000;
/** A browser computes silence for as long as a context runs. So long after the last output, nothing is left to ring. */
const restAfterMs = 5000;

let context: AudioContext | undefined;
/** Whether there was a device when the context was opened. Without one the browser plays into the void. */
let hasDevice = true;
/** The browsers that show our own window tell of every device. Electron or another one may keep them all to itself. */
let tellsOfDevices = isInDesktopHost && !navigator.userAgent.includes("Electron");

/** How many engines have sound to give. */
let outputs = 0;
let resting: ReturnType<typeof setTimeout> | undefined;

function restWhenUnused(): void {
  clearTimeout(resting);
  resting = setTimeout(() => {
    if (outputs === 0 && context?.state === "running") context.suspend().catch(() => {});
  }, restAfterMs);
}

function openContext(sampleRate?: number): AudioContext {
  const preferred = new AudioContext(sampleRate ? { sampleRate } : undefined);
  if (sampleRates.includes(preferred.sampleRate)) return preferred;
  // At another rate each buffer would be resampled on its own, and click where it meets the next one.
  void preferred.close();
  return new AudioContext({ sampleRate: 48000 });
}

async function findDevice(): Promise<boolean> {
  if (!navigator.mediaDevices) return true;
  const devices = await navigator.mediaDevices.enumerateDevices();
  const isListed = devices.some(({ kind }) => kind === "audiooutput");
  tellsOfDevices ||= isListed;
  return isListed || !tellsOfDevices;
}

/** Closes a context that stays silent for ever, so that a new one takes its place. */
async function closeWhenUseless(opened: AudioContext): Promise<void> {
  // It may be closed already.
  const close = () => opened.close().catch(() => {});
  const closeUnlessHeard = async () => {
    if (opened.state !== "running" || !(await findDevice())) await close();
  };
  // Not at once: it may wake up again on another device, and one that goes on failing needs a pause between two tries.
  opened.addEventListener("error", () => setTimeout(closeUnlessHeard, devicePollMs));
  hasDevice = await findDevice();
  if (hasDevice) return;
  // A context that was opened without a device does not notice when there is one.
  do await sleep(devicePollMs);
  while (!(await findDevice()));
  await close();
}

/** The one way of the whole program to the loudspeakers: browsers open only a few of them. */
export const SharedAudioContext = {
  /**
   * Wakes the context up when the browser has put it to sleep. Undefined where there is no sound at all. Who has sound
   * already tells its rate: after a change of devices, the new one may prefer another.
   */
  getInstance(sampleRate?: number): AudioContext | undefined {
    if (typeof AudioContext === "undefined") return undefined;
    if (!context || context.state === "closed") {
      context = openContext(sampleRate);
      void closeWhenUseless(context);
    }
    // Fails when the context is closed before it has woken up.
    if (context.state === "suspended") context.resume().catch(() => {});
    if (outputs === 0) restWhenUnused();
    return context;
  },

  /** Keeps the context awake until `release`. */
  hold(): void {
    outputs++;
  },

  release(): void {
    outputs--;
    restWhenUnused();
  },

  /** False only when it is certain that nothing can be heard. */
  hasDevice: () => hasDevice,
};
