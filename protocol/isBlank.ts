/** Whether a name holds nothing to be seen: only blanks, and characters without ink such as a zero-width space. */
export function isBlank(name: string): boolean {
  // The last three count as symbols: an empty Braille cell, the place of an object, and a notehead without a head.
  return /^[\s\p{Cc}\p{Cf}\p{Default_Ignorable_Code_Point}\u{2800}\u{fffc}\u{1d159}]*$/u.test(name);
}
