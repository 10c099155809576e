import { escapeMarkup } from "../utils/texts";

// The tags around raised text and raised accidentals in the names of notes and chords.
export const openingSuperscriptTag = "{";
export const closingSuperscriptTag = "}";
export const openingAlterationTag = "[";
export const closingAlterationTag = "]";

/** The characters under which the music font keeps its signs. "#" and "b" stand for themselves. */
const doubleSharp = "×";
const doubleFlat = "º";
const natural = "§";

/**
 * Turns the marks in the names of notes and chords into markup: "C[#]{7}" gets a raised sharp and a raised 7, and
 * "C[[#]]" a sharp on the line.
 */
export function buildStringForDisplay(text: string): string {
  let markup = text.replace(/\[\[([^[\]]+)\]\]|\[([^[\]]+)\]/g, (_, inline?: string, raised?: string) =>
    inline === undefined ? `<sup>${accidental(raised!)}</sup>` : accidental(inline),
  );
  while (markup.includes("{") && markup.includes("}")) markup = markup.replace("}", "</sup>").replace("{", "<sup>");
  return markup;
}

/** Lets no line end within "C–E–G" or within a beat that is counted "1-la-li". */
export function keepChainsWhole(text: string): string {
  const wordJoiner = "\u2060";
  return text.replace(/–(?=\S)|(?<=\d(?:-\p{L}+)*)-(?=\p{L})/gu, `$&${wordJoiner}`);
}

const plainSigns: Readonly<Record<string, string>> = { b: "♭", n: "♮", "#": "♯" };

/** The same marks for where there can be no markup, as in a text field: "C[#]{7}" becomes "C♯7". Named symbols lose their names. */
export function buildPlainString(text: string): string {
  return text
    .replace(/<\/?span[^>]*>/g, "")
    .replace(/\[+([bn#]+)\]+/g, (_, signs: string) => signs.replace(/./g, (sign) => plainSigns[sign]!))
    .replace(/[{}]/g, "");
}

const signsByGlyph: Readonly<Record<string, string>> = {
  ...plainSigns,
  [natural]: "♮",
  [doubleSharp]: "♯♯",
  [doubleFlat]: "♭♭",
};

/** The sign that the music font draws for a character: "♭" for "b". */
export const getSignOfGlyph = (glyph: string): string => signsByGlyph[glyph] ?? glyph;

function accidental(signs: string): string {
  let glyph = signs.charAt(0);
  if (signs.length > 1) glyph = glyph === "#" ? doubleSharp : doubleFlat;
  else if (glyph === "n") glyph = natural;
  return `<span class="accidental">${glyph}</span>${signs.slice(2)}`;
}

/** Markup of a symbol that is read out by its name: "M" and "m" are one letter to the ear. */
export function getNamedSymbol(symbol: string, name: string): string {
  return `<span class="symbol" title="${escapeMarkup(name)}">${symbol}</span>`;
}

/** Markup of a link. `RichText` gives it its colour and opens it outside the window. */
export function getLink(href: string, label = href): string {
  return `<a href="${escapeMarkup(href)}">${escapeMarkup(label)}</a>`;
}
