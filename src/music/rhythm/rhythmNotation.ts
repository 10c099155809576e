import { Bar } from "./Bar";
import type { MusicItem } from "./MusicItem";
import { NoteValue } from "./NoteValue";
import { Tie } from "./Tie";
import { TimeSignature } from "./TimeSignature";
import { Tuplet } from "./Tuplet";

/**
 * Rhythms as we write them by hand, with spaces between the items:
 *
 *     4   8.   2..   a note: its denominator and its dots
 *     4r  8.r        a rest
 *     4b  2.b        a blank, which takes its time and is neither drawn nor played
 *     ~              a tie; one across a bar line stands on both sides of it
 *     3:2/8 8 8 8    a tuplet, here three eighths in the time of two, and what fills it
 *     |              a bar line
 *
 * Text that says anything else throws.
 */

const writeNoteValue = (noteValue: NoteValue) =>
  `${noteValue.value}${".".repeat(noteValue.dotted - 1)}${noteValue.isRest() ? "r" : ""}${noteValue.isBlank() ? "b" : ""}`;

const writeTuplet = ({ firstNumber, secondNumber, noteValue }: Tuplet) =>
  `${firstNumber}:${secondNumber}/${noteValue.value}`;

const noteValues = Object.values(NoteValue).filter((member) => member instanceof NoteValue);
const tuplets = Object.values(Tuplet).filter((member) => member instanceof Tuplet);
const timeSignatures = Object.values(TimeSignature).filter((member) => member instanceof TimeSignature);

const itemsByText = new Map<string, MusicItem>([
  ...noteValues.map((item) => [writeNoteValue(item), item] as const),
  ...tuplets.map((item) => [writeTuplet(item), item] as const),
  ["~", Tie.INSTANCE],
]);

/** The shared items of a text without bar lines: "4 ~ 8 16 16". */
export function parseItems(text: string): MusicItem[] {
  return text
    .trim()
    .split(/\s+/)
    .map((word) => {
      const item = itemsByText.get(word);
      if (!item) throw new Error(`Invalid music item "${word}" in "${text}"`);
      return item;
    });
}

/** The shared meter of a text like "6/8" or "7/8 (2+2+3)". */
export function parseTimeSignature(text: string): TimeSignature {
  const timeSignature = timeSignatures.find((shared) => shared.toString() === text);
  if (!timeSignature) throw new Error(`Invalid time signature: ${text}`);
  return timeSignature;
}

/** The bars of a text like "2 4 ~ | ~ 4 2". The first shows the time signature. Throws when one holds too much. */
export function parseBars(text: string, timeSignature: TimeSignature, tempo?: number): Bar[] {
  return text.split("|").map((items, index) => {
    const bar = new Bar(timeSignature, tempo, index === 0);
    for (const item of parseItems(items)) bar.add(item);
    return bar;
  });
}
