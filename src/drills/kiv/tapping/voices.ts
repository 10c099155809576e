import { TwoVoiceLayout } from "../../../core/choices/TwoVoiceLayout";

// Which of two voices a tap is meant for. The upper one is 0.

export type Hand = "left" | "right";

/** On an instrument the upper voice begins with middle C. */
const lowestOctaveOfUpperVoice = 4;

export function getUpperHand(layout: TwoVoiceLayout): Hand {
  return layout === TwoVoiceLayout.topLeft_bottomRight ? "left" : "right";
}

export function getVoiceOfHand(hand: Hand, layout: TwoVoiceLayout): number {
  return hand === getUpperHand(layout) ? 0 : 1;
}

export function getVoiceOfOctave(octave: number): number {
  return octave >= lowestOctaveOfUpperVoice ? 0 : 1;
}
