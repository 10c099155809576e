import { LONGEST_NAME, SHORTEST_NAME } from "../../protocol/UserRecord";

/** The name that somebody typed, or nothing when it is too short, too long or holds signs that nobody can read. */
export function readName(text: string): string | undefined {
  const name = text.trim();
  return name.length >= SHORTEST_NAME && name.length <= LONGEST_NAME && !/\p{Cc}/u.test(name) ? name : undefined;
}
