import { AppId } from "../../../core/AppId";
import { formatString } from "../../../core/texts/getString";

// Two devices may save different staves under one name. The later ones to arrive are kept beside the others, as a copy.

/** "Groove" becomes "Groove (2)", and that "Groove (3)". */
export function findFreeName(name: string, taken: readonly string[]): string {
  const start = name.replace(/ \(\d+\)$/, "");
  for (let number = 2; ; number++) {
    const free = `${start} (${number})`;
    if (!taken.includes(free)) return free;
  }
}

/** The sentence that tells the user where their own version is. */
export function describeCopy(name: string, copy: string): string {
  return formatString("free_practice_copy_saved_message", "free_practice", { name, copy }, AppId.KIV);
}
