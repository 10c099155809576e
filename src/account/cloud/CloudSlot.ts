import { cloudSlotKey } from "../../core/build";
import { decodeBase64, encodeBase64 } from "../../core/utils/base64";
import { decrypt, encrypt } from "../../core/utils/cipher";

/** The content of a slot: flat keys and values, which every device of the account must read and write alike. */
export type CloudSlot = Readonly<Record<string, unknown>>;

/** The cipher's text is Base64 already. The format has it encoded once more. */
export function encipherSlot(slot: CloudSlot): string {
  return encodeBase64(encrypt(JSON.stringify(slot), cloudSlotKey));
}

/** Throws when the text holds no slot. */
export function decipherSlot(data: string): CloudSlot {
  const slot: unknown = JSON.parse(decrypt(decodeBase64(data), cloudSlotKey));
  if (typeof slot !== "object" || slot === null || Array.isArray(slot)) throw new Error("The data is no slot");
  return slot as CloudSlot;
}

/** Also from decimal text. What is no number counts as absent: it would spoil every sum that it entered. */
export function readNumber(slot: CloudSlot, key: string): number | undefined {
  const number = Number(slot[key] ?? NaN);
  return Number.isFinite(number) ? number : undefined;
}

/** Empty when the key is absent. */
export function readText(slot: CloudSlot, key: string): string {
  const value = slot[key];
  return typeof value === "string" || typeof value === "number" ? String(value) : "";
}

/** For what users have typed, in which other platforms write a character as "\u" and four hexadecimal digits. */
export function readEscapedText(slot: CloudSlot, key: string): string {
  // An escaped backslash is passed over whole: a "u" that was typed behind it must not become a separator.
  return readText(slot, key).replace(/\\\\|\\u([0-9a-fA-F]{4})/g, (match, code?: string) =>
    code ? String.fromCharCode(parseInt(code, 16)) : match,
  );
}
