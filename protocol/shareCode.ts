/** A code as the server gave it out: whoever types or pastes one may use small letters, blanks and hyphens. */
export function normalizeShareCode(typed: string): string {
  return typed.replace(/[\s-]/g, "").toUpperCase();
}
