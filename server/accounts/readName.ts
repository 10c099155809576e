export const SHORTEST_NAME = 3;
export const LONGEST_NAME = 32;

/** The name that somebody typed, or nothing when it is too short, too long or holds signs that nobody can read. */
export function readName(text: string): string | undefined {
  const name = text.trim();
  return name.length >= SHORTEST_NAME && name.length <= LONGEST_NAME && !/\p{Cc}/u.test(name) ? name : undefined;
}
