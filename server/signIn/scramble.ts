/** Writes a text as `decryptToken` of the suite reads it. That hides the text from a glance, no more. */
export function scramble(text: string, shift: number): string {
  const base64 = Buffer.from(text).toString("base64");
  const raised = Array.from(base64, (character) => String.fromCharCode(character.charCodeAt(0) + shift));
  // The address-safe alphabet: on its way, a "+" would become a blank.
  return Buffer.from(raised.reverse().join("")).toString("base64url");
}
