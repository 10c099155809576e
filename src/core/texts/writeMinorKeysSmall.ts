/** German, Polish and Norwegian write fis-Moll, but Fis-Dur. Texts of other languages stay as they are. */
export function writeMinorKeysSmall(text: string): string {
  return text.replace(/\b[A-H](?=[^\s-]*-[Mm]oll)/g, (letter) => letter.toLowerCase());
}
