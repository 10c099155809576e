/*
 * Draws a chord as a circle button, using small text for symbols of five or more characters or
 * with "add" or "sus", so "sus4" is small despite its four characters.
 */
import type { ComponentProps } from "react";
import { Chord } from "../../../../music/pitch/Chord";
import { getChordMarkup } from "../../../../music/pitch/chordMarkup";
import type { ChordType } from "../../../../music/pitch/ChordType";
import { CircleButton } from "../CircleButton";

type ChordCircleButtonProps = { chord: ChordType } & Omit<ComponentProps<typeof CircleButton>, "text">;

export function ChordCircleButton({ chord, ...button }: ChordCircleButtonProps) {
  const symbol = Chord.getName(chord);
  const isLong = symbol.length >= 5 || /add|sus/.test(symbol);
  return <CircleButton text={getChordMarkup(chord)} smallText={isLong} {...button} />;
}
