import type { Image } from "./decodeImage";

interface PixelSize {
  readonly width: number;
  readonly height: number;
}

/**
 * Nothing that a stranger sends is unpacked here. Answers nothing for a file that is broken, or made to keep a decoder
 * busy.
 */
export function measureImage({ type, bytes }: Image): PixelSize | undefined {
  const file = Buffer.from(bytes.buffer, bytes.byteOffset, bytes.length);
  if (type === "image/png") return measurePNG(file);
  return type === "image/jpeg" ? measureJPEG(file) : measureWebP(file);
}

function measurePNG(file: Buffer): PixelSize | undefined {
  if (file.length < 24 || file.toString("latin1", 12, 16) !== "IHDR") return undefined;
  return { width: file.readUInt32BE(16), height: file.readUInt32BE(20) };
}

/** The markers from C0 to CF, without the three among them that begin tables. */
const jpegFrameMarkers = [0xc0, 0xc1, 0xc2, 0xc3, 0xc5, 0xc6, 0xc7, 0xc9, 0xca, 0xcb, 0xcd, 0xce, 0xcf];
const JPEG_SCAN = 0xda;
const JPEG_END = 0xd9;
/** Encoders write about ten. Each takes a decoder through the whole picture again, and may be a few bytes long. */
const MOST_JPEG_SCANS = 100;

function measureJPEG(file: Buffer): PixelSize | undefined {
  let size: PixelSize | undefined;
  let scans = 0;
  for (const { marker, place } of findJPEGSegments(file)) {
    if (marker === JPEG_END) break;
    if (marker === JPEG_SCAN && ++scans > MOST_JPEG_SCANS) return undefined;
    if (!jpegFrameMarkers.includes(marker)) continue;
    size ??= { width: file.readUInt16BE(place + 7), height: file.readUInt16BE(place + 5) };
  }
  return size;
}

/**
 * Goes from segment to segment, because a camera's thumbnail lies inside one and has a frame of its own. Like a decoder
 * it passes over all that stands between them, or a stray marker could hide the frame that the decoder will find.
 */
function* findJPEGSegments(file: Buffer): Generator<{ readonly marker: number; readonly place: number }> {
  const isLone = (marker: number) => marker <= 0x01 || (marker >= 0xd0 && marker <= 0xd8);
  let place = 0;
  while ((place = file.indexOf(0xff, place)) >= 0 && place + 9 <= file.length) {
    const marker = file[place + 1]!;
    if (marker === 0xff) place += 1;
    else if (isLone(marker)) place += 2;
    else {
      yield { marker, place };
      place += 2 + file.readUInt16BE(place + 2);
    }
  }
}

/** The lossy, the lossless and the extended form each write the size in their own way. */
function measureWebP(file: Buffer): PixelSize | undefined {
  if (file.length < 30) return undefined;
  switch (file.toString("latin1", 12, 16)) {
    case "VP8 ":
      return { width: file.readUInt16LE(26) & 0x3fff, height: file.readUInt16LE(28) & 0x3fff };
    case "VP8L": {
      const bits = file.readUInt32LE(21);
      return { width: (bits & 0x3fff) + 1, height: ((bits >>> 14) & 0x3fff) + 1 };
    }
    case "VP8X":
      return { width: file.readUIntLE(24, 3) + 1, height: file.readUIntLE(27, 3) + 1 };
    default:
      return undefined;
  }
}
