/** A key of an instrument that was pressed or let go. The time is in milliseconds of the page's clock. */
export interface KeyMessage {
  readonly isOn: boolean;
  /** From 0 to 127. */
  readonly key: number;
  /** From 0 to 1. */
  readonly velocity: number;
  readonly timeMs: number;
}

const noteOff = 0x80;
const noteOn = 0x90;

let access: MIDIAccess | undefined;
/** Also those that are unplugged just now. The platform does not list them, but keeps their handlers for their return. */
const inputsListenedTo = new Set<MIDIInput>();

/** The MIDI inputs of this computer, as the platform offers them. */
export const MIDIPorts = {
  isEnabled: () => access !== undefined,

  /** Fails where there is no MIDI, and when the user does not want it. */
  async enable(): Promise<void> {
    access = await navigator.requestMIDIAccess();
  },

  async disable(): Promise<void> {
    const inputs = [...inputsListenedTo];
    inputsListenedTo.clear();
    if (access) access.onstatechange = null;
    access = undefined;
    await Promise.all(
      inputs.map((input) => {
        input.onmidimessage = null;
        return input.close();
      }),
    );
  },

  getInputs: (): MIDIInput[] => [...(access?.inputs.values() ?? [])],

  /** Until MIDI input is disabled. `onChange` is called whenever something has been plugged in or pulled out. */
  watch(onChange: () => void): void {
    if (access) access.onstatechange = onChange;
  },

  listen(input: MIDIInput, onKey: (message: KeyMessage) => void): void {
    if (inputsListenedTo.has(input)) return;
    inputsListenedTo.add(input);
    input.onmidimessage = ({ data, timeStamp }) => {
      const [status = 0, key = 0, velocity = 0] = data ?? [];
      // The lower half tells the channel, which does not matter here.
      const kind = status & 0xf0;
      if (kind !== noteOn && kind !== noteOff) return;
      // Many instruments let a key go by striking it with no force.
      onKey({ isOn: kind === noteOn && velocity > 0, key, velocity: velocity / 127, timeMs: timeStamp });
    };
  },
};
