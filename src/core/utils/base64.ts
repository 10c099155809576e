/** The Base64 form of a text's UTF-8 bytes. */
export function encodeBase64(text: string): string {
  return btoa(joinCharCodes(new TextEncoder().encode(text)));
}

/** In pieces: together they are too many arguments for a call, and one by one those of a large program take seconds. */
export function joinCharCodes(codes: Uint8Array | Uint16Array): string {
  const pieceLength = 8192;
  let text = "";
  for (let start = 0; start < codes.length; start += pieceLength) {
    text += String.fromCharCode(...codes.subarray(start, start + pieceLength));
  }
  return text;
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
