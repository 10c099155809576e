import type { SmartKeyboardConfiguration } from "../../drills/custom/SmartKeyboardConfiguration";
import { NoteName } from "../../music/pitch/NoteName";

export interface KeyboardSize {
  /** In px, as the height. */
  readonly width: number;
  readonly height: number;
  /** The white ones. */
  readonly numberOfKeys: number;
  readonly startingNote: NoteName;
}

interface BlackKey {
  /** The letter of the white key to its left. */
  readonly letter: NoteName;
  /** In px, inside the keyboard's border. */
  readonly left: number;
  readonly width: number;
}

const sideMargins = 196;
const narrowestKey = 58;
const maximumHeight = 360;

/** As on a piano, the outer keys of a group lean away from its middle. */
const leaning: Readonly<Partial<Record<NoteName, number>>> = {
  [NoteName.C]: -1,
  [NoteName.D]: 1,
  [NoteName.F]: -1,
  [NoteName.G]: 0,
  [NoteName.A]: 1,
};

/** The letter of the white key so many to the right. */
export function stepLetter(letter: NoteName, steps: number): NoteName {
  return ((((letter - 1 + steps) % 7) + 7) % 7) + 1;
}

/** As many keys as a place has room for: around the octave of C, or around what suits a drill. */
export function fitKeyboard(zoneWidth: number, zoneHeight: number, smart?: SmartKeyboardConfiguration): KeyboardSize {
  const width = Math.max(0, Math.round(zoneWidth - sideMargins));
  const numberOfKeys = Math.max(7, Math.floor(width / narrowestKey));
  return {
    width,
    height: Math.round(Math.min(0.88 * width, zoneHeight, maximumHeight)),
    numberOfKeys,
    startingNote: smart
      ? getSmartStart(smart, numberOfKeys)
      : stepLetter(NoteName.C, -Math.floor((numberOfKeys - 7) / 2)),
  };
}

/** Seven keys grow to the ideal ones, in turn at the left and the right, and from there on at both sides alike. */
function getSmartStart(smart: SmartKeyboardConfiguration, numberOfKeys: number): NoteName {
  const { sevenKeyStartingNote, idealStartingNote, idealNumberOfKeys } = smart;
  const idealKeys = Math.max(7, Math.min(idealNumberOfKeys, numberOfKeys));
  const wantedAtTheLeft = (sevenKeyStartingNote - idealStartingNote + 7) % 7;
  const towardsIdeal = Math.min(wantedAtTheLeft, Math.ceil((idealKeys - 7) / 2));
  return stepLetter(sevenKeyStartingNote, -towardsIdeal - Math.ceil((numberOfKeys - idealKeys) / 2));
}

/** Places the black keys. Those cut by an edge are moved inwards a little, so that they can still be hit. */
export function layoutBlackKeys({ width, numberOfKeys, startingNote }: KeyboardSize): BlackKey[] {
  const innerWidth = width - 2;
  const whiteWidth = innerWidth / numberOfKeys;
  const keys: BlackKey[] = [];
  for (let boundary = 0; boundary <= numberOfKeys; boundary++) {
    const letter = stepLetter(startingNote, boundary - 1);
    const lean = leaning[letter];
    if (lean === undefined) continue;
    const inwards = Number(boundary === 0) - Number(boundary === numberOfKeys);
    const centre = (boundary + 0.1 * lean + 0.08 * inwards) * whiteWidth;
    const blackWidth = Math.round(0.58 * whiteWidth);
    const start = Math.round(centre - blackWidth / 2);
    const left = Math.max(0, start);
    keys.push({ letter, left, width: Math.min(innerWidth, start + blackWidth) - left });
  }
  return keys;
}
