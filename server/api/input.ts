/** What clients send, taken apart. Each reader answers nothing when the input has another form. */

export type Members = Readonly<Record<string, unknown>>;

export const MOST_STARS = 5;

/** Stands for every item that is no record: a list may hold millions of them, and new ones would take seconds. */
const noMembers: Members = {};

export function isUid(value: unknown): value is string {
  return typeof value === "string" && /^[0-9a-z]{1,16}$/.test(value);
}

export function isWholeNumber(value: unknown, lowest = 0, highest = Number.MAX_SAFE_INTEGER): value is number {
  return typeof value === "number" && Number.isInteger(value) && value >= lowest && value <= highest;
}

/** Digits alone: `Number` would also take "", "1e3" and "0x10". */
export function readWholeNumber(text: string | undefined, lowest?: number, highest?: number): number | undefined {
  const number = /^\d+$/.test(text ?? "") ? Number(text) : undefined;
  return isWholeNumber(number, lowest, highest) ? number : undefined;
}

export function readJSONObject(text: string): Members | undefined {
  const value = parseJSON(text);
  return isObject(value) ? value : undefined;
}

/** A list of records. An item that is no record comes out as one without members. */
export function readJSONRecords(text: string): readonly Members[] | undefined {
  const value = parseJSON(text);
  return Array.isArray(value) ? value.map((item) => (isObject(item) ? item : noMembers)) : undefined;
}

export function readJSONTexts(text: string): readonly string[] | undefined {
  const value = parseJSON(text);
  return Array.isArray(value) && value.every((item) => typeof item === "string") ? value : undefined;
}

export function readBase64Records(text: string): readonly Members[] | undefined {
  return readJSONRecords(Buffer.from(text, "base64").toString());
}

export function isObject(value: unknown): value is Members {
  return typeof value === "object" && value !== null && !Array.isArray(value);
}

function parseJSON(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
