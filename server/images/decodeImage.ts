export interface Image {
  readonly type: string;
  readonly bytes: Uint8Array;
}

/** Reads a data URL. Only its bytes say what it is, because a sender can claim anything. */
export function decodeImage(dataUrl: string): Image | undefined {
  const bytes = Buffer.from(dataUrl.slice(dataUrl.indexOf(",") + 1), "base64");
  const start = bytes.toString("latin1", 0, 12);
  // SVG is not among them: it can carry a script.
  if (start.startsWith("\x89PNG\r\n\x1a\n")) return { type: "image/png", bytes };
  if (start.startsWith("\xff\xd8\xff")) return { type: "image/jpeg", bytes };
  if (start.startsWith("RIFF") && start.endsWith("WEBP")) return { type: "image/webp", bytes };
  return undefined;
}
