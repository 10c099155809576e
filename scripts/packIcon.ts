interface IconPicture {
  size: number;
  png: Uint8Array;
}

const headerBytes = 6;
const entryBytes = 16;

/** One picture in several sizes, as browsers and desktops want it for their small places. */
export function packIcon(pictures: readonly IconPicture[]): Buffer {
  const header = Buffer.alloc(headerBytes + entryBytes * pictures.length);
  header.writeUInt16LE(1, 2);
  header.writeUInt16LE(pictures.length, 4);
  let offset = header.length;
  for (const [n, { size, png }] of pictures.entries()) {
    const at = headerBytes + entryBytes * n;
    header.writeUInt8(size, at);
    header.writeUInt8(size, at + 1);
    header.writeUInt16LE(1, at + 4);
    header.writeUInt16LE(32, at + 6);
    header.writeUInt32LE(png.length, at + 8);
    header.writeUInt32LE(offset, at + 12);
    offset += png.length;
  }
  return Buffer.concat([header, ...pictures.map(({ png }) => png)]);
}
