export function reverse(text: string): string {
  return text.split("").reverse().join("");
}

export function capitalize(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1);
}

/** Turns line breaks, also those written as a backslash and an "n", into markup. */
export function nlToBr(text: string): string {
  return text.replace(/\r\n|\r|\n|\\n/g, "<br />");
}

/** Makes a text that people wrote show as they wrote it where markup is shown. Goes before `nlToBr`. */
export function escapeMarkup(text: string): string {
  return text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}

/** Puts something in the place of the characters from `start` up to, but not at, `end`. */
export function replaceSubstring(text: string, start: number, end: number, replacement: string): string {
  return text.slice(0, start) + replacement + text.slice(end);
}

export function deleteSubstring(text: string, start: number, end: number): string {
  return replaceSubstring(text, start, end, "");
}

export function insertString(text: string, inserted: string, at: number): string {
  return replaceSubstring(text, at, at, inserted);
}

/** The place at which `part` occurs for the nth time, or -1. Occurrences may overlap. */
export function nthIndex(text: string, part: string, n: number): number {
  let index = -1;
  for (let found = 0; found < n; found++) {
    index = text.indexOf(part, index + 1);
    if (index === -1) return -1;
  }
  return index;
}

export function convertEscapedUnicode(text: string): string {
  return text.replace(/\\u([0-9a-fA-F]{4})/g, (_, code: string) => String.fromCharCode(parseInt(code, 16)));
}

const jsonEscapes: Readonly<Record<string, string>> = {
  "\\": "\\\\",
  '"': '\\"',
  "/": "\\/",
  "\f": "\\f",
  "\n": "\\n",
  "\r": "\\r",
  "\t": "\\t",
};

const escapedCharacters = Object.fromEntries(
  Object.entries(jsonEscapes).map(([character, escape]) => [escape, character]),
);

/** The escapes under which names lie in custom drill strings. */
export function escapeJson(text: string): string {
  return text.replace(/[\\"/\f\n\r\t]/g, (character) => jsonEscapes[character]!);
}

export function unescapeJson(text: string): string {
  return text.replace(/\\[\\"/fnrt]/g, (escape) => escapedCharacters[escape]!);
}
