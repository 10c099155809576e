import { soundRate } from "./soundRate";

const headerBytes = 44;
const bytesPerSample = 2;
const highest = 0x7fff;

/** A sound as a WAV file of 16 bits. */
export function encodeWav(sides: readonly Float32Array[]): Buffer {
  const channels = sides.length;
  const frames = sides[0]!.length;
  const file = Buffer.alloc(headerBytes + bytesPerSample * channels * frames);
  file.write("RIFF", 0);
  file.writeUInt32LE(file.length - 8, 4);
  file.write("WAVEfmt ", 8);
  file.writeUInt32LE(16, 16); // bytes of the format that follows
  file.writeUInt16LE(1, 20); // plain samples
  file.writeUInt16LE(channels, 22);
  file.writeUInt32LE(soundRate, 24);
  file.writeUInt32LE(bytesPerSample * channels * soundRate, 28);
  file.writeUInt16LE(bytesPerSample * channels, 32);
  file.writeUInt16LE(8 * bytesPerSample, 34);
  file.write("data", 36);
  file.writeUInt32LE(file.length - headerBytes, 40);
  const samples = new Int16Array(file.buffer, file.byteOffset + headerBytes, channels * frames);
  for (const [side, from] of sides.entries())
    // Rounded, not cut: the soft end of a note would else be distorted.
    for (let i = 0; i < frames; i++) samples[i * channels + side] = Math.round(highest * from[i]!);
  return file;
}
