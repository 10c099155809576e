import type { OctaveRange } from "../ZAVDrillConfig";

/** The octaves in which the instruments have notes. */
export const playableOctaves: OctaveRange = { octave1: 2, octave2: 6 };
