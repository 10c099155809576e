import { OggVorbisDecoder } from "@wasm-audio-decoders/ogg-vorbis";
import { MPEGDecoder } from "mpg123-decoder";
import { readFile } from "node:fs/promises";
import { resample } from "../../host/sounds/resample";
import { soundRate } from "./soundRate";

interface Wanted {
  /** One, when there was only one microphone: a decoded MP3 has two sides all the same. */
  channels: number;
  /** What comes later is left out. */
  longestSeconds?: number;
}

/** The sides of an Ogg Vorbis or MP3 file. */
export async function decodeRecording(path: string, wanted: Wanted): Promise<Float32Array[]> {
  const bytes = await readFile(path);
  const decoder = path.endsWith(".ogg") ? new OggVorbisDecoder() : new MPEGDecoder();
  await decoder.ready;
  const decoded = decoder instanceof OggVorbisDecoder ? await decoder.decodeFile(bytes) : decoder.decode(bytes);
  decoder.free();
  const { channelData, sampleRate } = decoded;
  const seconds = Math.min(channelData[0]!.length / sampleRate, wanted.longestSeconds ?? Infinity);
  const frames = Math.floor(seconds * soundRate);
  return channelData
    .slice(0, wanted.channels)
    .map((side) =>
      sampleRate === soundRate ? side.subarray(0, frames) : resample(side, 0, sampleRate / soundRate, frames),
    );
}
