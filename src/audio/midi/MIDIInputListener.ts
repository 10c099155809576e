import type { Alteration } from "../../music/pitch/Alteration";
import type { NoteName } from "../../music/pitch/NoteName";

/** Hears the keys of MIDI instruments. Times are in nanoseconds of the page's clock, the velocity goes from 0 to 1. */
export interface MIDIInputListener {
  onNoteOn?(note: NoteName, alteration: Alteration, octave: number, velocity: number, timeNanos: number): void;
  onNoteOff?(note: NoteName, alteration: Alteration, octave: number, timeNanos: number): void;
}
