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
