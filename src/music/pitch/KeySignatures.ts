import { Alteration } from "./Alteration";
import type { KeySignature } from "./KeySignature";
import { NoteName } from "./NoteName";

const { C, D, E, F, G, A, B } = NoteName;

/** The letters in the order in which key signatures add sharps to them. Flats come the other way round. */
const orderOfSharps = [F, C, G, D, A, E, B];

export const KeySignatures = {
  getAlteration(keySignature: KeySignature, letter: NoteName): Alteration {
    const place = orderOfSharps.indexOf(letter);
    if (place === -1) throw new Error(`Not a valid note (${letter})`);
    if (place < KeySignatures.getNumberOfSharps(keySignature)) return Alteration.Sharp;
    if (6 - place < KeySignatures.getNumberOfFlats(keySignature)) return Alteration.Flat;
    return Alteration.Natural;
  },

  getNumberOfSharps(keySignature: KeySignature): number {
    return Math.max(0, keySignature);
  },

  getNumberOfFlats(keySignature: KeySignature): number {
    return Math.max(0, -keySignature);
  },
};
