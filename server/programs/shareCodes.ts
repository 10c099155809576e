import { randomInt } from "node:crypto";
import { normalizeShareCode } from "../../protocol/shareCode";

/** Without vowels, so that no code spells a word, and without 0, 1 and L, which are taken for O and I. */
const CHARACTERS = "23456789BCDFGHJKMNPQRSTVWXZ";
const LENGTH = 8;
const form = new RegExp(`^[${CHARACTERS}]{${LENGTH}}$`);

/** One of 280,000 million. */
export function makeShareCode(): string {
  return Array.from({ length: LENGTH }, () => CHARACTERS[randomInt(CHARACTERS.length)]).join("");
}

/** Nothing when no program can have what was typed as its code. */
export function readShareCode(typed: string): string | undefined {
  return form.exec(normalizeShareCode(typed))?.[0];
}
