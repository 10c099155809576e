import { isInDesktopHost } from "../../core/platform";
import { sleep } from "../../core/utils/time";
import { sampleRates } from "../banks/sampleRates";

const devicePollMs = 1000;
/** Until then, whatever was queued has been heard, and the user may have gone on to the next drill. */
const restAfterMs = 5000;

let context: AudioContext | undefined;
/** Whether there was a device when the context was opened or woken up. Without one the browser plays into the void. */
let hasDevice = true;
/** The browsers that show our own window tell of every device. Electron or another one may keep them all to itself. */
let tellsOfDevices = isInDesktopHost && !navigator.userAgent.includes("Electron");

/** How many engines want to be heard. */
let users = 0;
let restTimer: ReturnType<typeof setTimeout> | undefined;
let isResting = false;

/** A context that runs wakes the processor hundreds of times a second, even for silence. */
function restWhenUnused(): void {
  clearTimeout(restTimer);
  if (users > 0) return;
  restTimer = setTimeout(() => {
    isResting = true;
    // Fails when the context is closed.
    context?.suspend().catch(() => {});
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
  const closeUnlessHeard = async () => {
    if (opened.state !== "running" || !(await findDevice())) await closeContext(opened);
  };
  // Not at once: it may wake up again on another device, and one that goes on failing needs a pause between two tries.
  opened.addEventListener("error", () => setTimeout(closeUnlessHeard, devicePollMs));
  await closeWhenDeviceComes(opened);
}

/** A context that was opened or woken up without a device does not notice when there is one. */
async function closeWhenDeviceComes(deaf: AudioContext): Promise<void> {
  hasDevice = await findDevice();
  if (hasDevice) return;
  do await sleep(devicePollMs);
  while (!(await findDevice()));
  await closeContext(deaf);
}

function closeContext(useless: AudioContext): Promise<void> {
  // It may be closed already.
  return useless.close().catch(() => {});
}

/** The one way of the whole program to the loudspeakers: browsers open only a few of them. */
export const SharedAudioContext = {
  /**
   * Undefined where there is no sound at all. Who has sound already tells its rate: after a change of devices, the new one
   * may prefer another. While somebody holds the context, it is also woken up.
   */
  getInstance(sampleRate?: number): AudioContext | undefined {
    if (typeof AudioContext === "undefined") return undefined;
    if (!context || context.state === "closed") {
      context = openContext(sampleRate);
      isResting = false;
      void closeWhenUseless(context);
      restWhenUnused();
    }
    if (users > 0 && (isResting || context.state === "suspended")) {
      // Fails when the context is closed before it has woken up.
      context.resume().catch(() => {});
      // Nobody tells a context that sleeps that its device has gone.
      if (isResting && hasDevice) void closeWhenDeviceComes(context);
      isResting = false;
    }
    return context;
  },

  /** Keeps the context awake until `release`. */
  hold(): void {
    users++;
    clearTimeout(restTimer);
  },

  release(): void {
    users--;
    restWhenUnused();
  },

  /** False only when it is certain that nothing can be heard. */
  hasDevice: () => hasDevice,
};
