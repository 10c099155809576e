/** Whether a name holds nothing to be seen: only blanks, and characters without ink such as a zero-width space. */
export function isBlank(name: string): boolean {
  // The last two, an empty Braille cell and a notehead without a head, count as symbols.
  return /^[\s\p{Cc}\p{Cf}\p{Default_Ignorable_Code_Point}\u{2800}\u{1d159}]*$/u.test(name);
}
