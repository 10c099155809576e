import type { AppId } from "../../core/AppId";
import { debugLogging, verboseLogging } from "../../core/build";
import { Log } from "../../core/errors/Log";
import type { MIDIInputName } from "../../core/stores/settingsDefaults";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { displaySimpleSnack } from "../../core/snacks";
import { getString } from "../../core/texts/getString";
import { sleep, toNanos } from "../../core/utils/time";
import { Alteration } from "../../music/pitch/Alteration";
import { NoteName } from "../../music/pitch/NoteName";
import { includesInput } from "./excludedInputs";
import type { MIDIInputListener } from "./MIDIInputListener";
import { MIDIPorts, type KeyMessage } from "./MIDIPorts";

/** The apps that can be played on an instrument. */
export type MIDIApp = AppId.KIV | AppId.YOSK;

/** Debounces the keys: worn contacts report one twice. */
const midiRepeatWindowNs = 30_000_000;
const enablingPollMs = 50;
const failureSnackDelayMs = 2000;

const { C, D, E, F, G, A, B } = NoteName;
/** From C upwards. Where two neighbours are the same, the second is the black key. */
const notesOfKeys = [C, C, D, D, E, F, F, G, G, A, A, B] as const;

let isEnabling = false;
let listener: MIDIInputListener | undefined;
/** When each key was last passed on, in nanoseconds. */
const lastNoteOnMessageTimestamps = new Map<number, number>();
const lastNoteOffMessageTimestamps = new Map<number, number>();

/** Brings what is played on MIDI instruments to the screen that listens. */
export const MIDIHelper = {
  /** Inputs that the user has excluded for this app stay silent. */
  init(app: MIDIApp): void {
    if (isEnabling || MIDIPorts.isEnabled()) return;
    void enable(app);
  },

  disable(): void {
    MIDIPorts.disable().then(
      () => debugLogging && Log.D("MIDIHelper: MIDI input disabled"),
      (error) => Log.W("MIDIHelper: Disabling MIDI input failed", error),
    );
  },

  /** There is one listener: the last that was set. */
  setListener(newListener: MIDIInputListener | undefined): void {
    listener = newListener;
  },

  getListener: () => listener,

  /** Turns MIDI input on for it, and leaves it so. Empty where there is none. */
  async getAvailableInputs(): Promise<MIDIInputName[]> {
    while (isEnabling) await sleep(enablingPollMs);
    if (!MIDIPorts.isEnabled()) {
      try {
        await MIDIPorts.enable();
      } catch (error) {
        Log.W("MIDIHelper: MIDI input is not available", error);
        return [];
      }
    }
    return MIDIPorts.getInputs().flatMap(({ manufacturer, name }) => {
      if (manufacturer !== null && name !== null) return [{ manufacturer, name }];
      Log.W("MIDIHelper: Error getting input name or manufacturer");
      return [];
    });
  },

  getNoteFromMIDIPitch: (key: number): NoteName => notesOfKeys[key % 12]!,
  getAlterationFromMIDIPitch: (key: number) =>
    notesOfKeys[key % 12] === notesOfKeys[(key % 12) - 1] ? Alteration.Sharp : Alteration.Natural,
  getOctaveFromMIDIPitch: (key: number) => Math.floor(key / 12) - 1,
};

async function enable(app: MIDIApp): Promise<void> {
  isEnabling = true;
  try {
    await MIDIPorts.enable();
    listenToInputs(SettingsStore.getState()[app].excludedMIDIInputs);
  } catch (error) {
    Log.W("MIDIHelper: Enabling MIDI input failed", error);
    setTimeout(() => {
      displaySimpleSnack(getString("pref_midi_unsupported", "settings"));
    }, failureSnackDelayMs);
  } finally {
    isEnabling = false;
  }
}

function listenToInputs(excluded: readonly MIDIInputName[]): void {
  const listen = () => {
    for (const input of MIDIPorts.getInputs()) {
      const isExcluded = includesInput(excluded, input);
      if (debugLogging) {
        const text = `${input.manufacturer} ${input.name}`;
        Log.D(`MIDIHelper: ${isExcluded ? `Input ${text} is excluded` : `Starting to listen on input ${text}`}`);
      }
      if (!isExcluded) MIDIPorts.listen(input, onKey);
    }
  };
  listen();
  // An instrument may be plugged in, or its cable slip out and come back, while it is wanted.
  MIDIPorts.watch(listen);
}

function onKey({ isOn, key, velocity, timeMs }: KeyMessage): void {
  if (!listener) return;
  const timeNanos = toNanos(timeMs);
  const timestamps = isOn ? lastNoteOnMessageTimestamps : lastNoteOffMessageTimestamps;
  const previous = timestamps.get(key) ?? -Infinity;
  if (timeNanos < previous + midiRepeatWindowNs) {
    if (debugLogging) {
      const kind = isOn ? "on" : "off";
      Log.D(
        `MIDIHelper: Note ${kind} message received, but not enough time has passed since the last note ${kind} message. Timestamp: ${timeNanos}, previous timestamp: ${previous}, delta: ${timeNanos - previous}`,
      );
    }
    return;
  }
  timestamps.set(key, timeNanos);
  const note = MIDIHelper.getNoteFromMIDIPitch(key);
  const alteration = MIDIHelper.getAlterationFromMIDIPitch(key);
  const octave = MIDIHelper.getOctaveFromMIDIPitch(key);
  if (verboseLogging) {
    const what = `note: ${note}, alteration: ${alteration}, octave: ${octave}`;
    Log.V(`MIDIHelper: Note ${isOn ? "on" : "off"} message received, ${what}${isOn ? `, velocity: ${velocity}` : ""}`);
  }
  if (isOn) listener.onNoteOn?.(note, alteration, octave, velocity, timeNanos);
  else listener.onNoteOff?.(note, alteration, octave, timeNanos);
}
