import { buildStringForDisplay } from "../../core/texts/displayMarkup";
import { escapeMarkup, nlToBr } from "../../core/utils/texts";

/** The signs of notes and scales and the figures of chords. They remain when a user rewrites an automatic text. */
const musicalMark = /(\[\[[bn#]\]\]|\[(?:bb?|##?)\]|\{(?:[\d/MØb#]|add|sus)+\})/;

/** Shows a text as somebody typed it. Only its line breaks and its musical marks become markup. */
export function typedTextToMarkup(text: string): string {
  const pieces = text.split(musicalMark).map((piece, i) => {
    if (i % 2 === 1) return buildStringForDisplay(piece);
    // A typed backslash before an "n" is no line break.
    return nlToBr(escapeMarkup(piece).replaceAll("\\", "&#92;"));
  });
  return pieces.join("");
}
