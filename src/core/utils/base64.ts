/** The Base64 form of a text's UTF-8 bytes. */
export function encodeBase64(text: string): string {
  let binary = "";
  // Byte by byte: a whole profile is too long for one call with so many arguments.
  for (const byte of new TextEncoder().encode(text)) binary += String.fromCharCode(byte);
  return btoa(binary);
}

/** Reads both the standard and the URL-safe alphabet. Fails on anything that is no UTF-8 text in Base64. */
export function decodeBase64(base64: string): string {
  const binary = atob(base64.replaceAll("-", "+").replaceAll("_", "/"));
  // A plain loop reads a whole profile many times faster than Uint8Array.from.
  const bytes = new Uint8Array(binary.length);
  for (let i = 0; i < binary.length; i++) bytes[i] = binary.charCodeAt(i);
  // A leading byte order mark may be an enciphered letter, so it has to stay.
  return new TextDecoder("utf-8", { fatal: true, ignoreBOM: true }).decode(bytes);
}
