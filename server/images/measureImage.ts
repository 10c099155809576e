import type { Image } from "./decodeImage";

interface PixelSize {
  readonly width: number;
  readonly height: number;
}

/** From the file's header alone: nothing that a stranger sends is unpacked here. Nothing for a header that is broken. */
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

/** Walks from segment to segment, because a camera's thumbnail lies inside one and has a frame of its own. */
function measureJPEG(file: Buffer): PixelSize | undefined {
  let place = 2;
  while (place + 9 <= file.length && file[place] === 0xff) {
    const marker = file[place + 1]!;
    if (jpegFrameMarkers.includes(marker)) {
      return { width: file.readUInt16BE(place + 7), height: file.readUInt16BE(place + 5) };
    }
    const isPadding = marker === 0xff;
    place += isPadding ? 1 : 2 + file.readUInt16BE(place + 2);
  }
  return undefined;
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
