import { isBlank } from "../../protocol/isBlank";
import { LONGEST_NAME, SHORTEST_NAME } from "../../protocol/UserRecord";

/** The name that somebody typed, or nothing when it is too short, too long, invisible or holds control characters. */
export function readName(text: string): string | undefined {
  const name = text.trim();
  if (name.length < SHORTEST_NAME || name.length > LONGEST_NAME) return undefined;
  return isBlank(name) || /\p{Cc}/u.test(name) ? undefined : name;
}
