import { AppId } from "../../core/AppId";
import { audioBase } from "../../core/build";
import { ClassicSoundBank } from "../../core/ClassicSoundBank";
import { roundToMaximumPlaces } from "../../core/utils/numbers";
import { ChannelConfiguration } from "../mixer/ChannelConfiguration";

/** Every classic bank has a file for each note from C2 to B6. */
export const classicOctaves: readonly number[] = [2, 3, 4, 5, 6];
export const classicSemitones: readonly number[] = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11];
export const classicFilesPerBank = classicOctaves.length * classicSemitones.length;

interface ClassicBank {
  readonly codeName: string;
  readonly channels: ChannelConfiguration;
  readonly volume: number;
  /** Of all files together, at each rate. */
  readonly bytes: Readonly<Record<number, number>>;
  /** How long the highest note lasts. The lower a note, the longer it rings. */
  readonly highestSeconds: number;
}

const { Mono, Stereo } = ChannelConfiguration;

/** In the order of their numbers. Played at these volumes, all are equally loud. */
const banks: readonly ClassicBank[] = [
  {
    codeName: "piano",
    channels: Stereo,
    volume: 0.42,
    bytes: { 44100: 128_867_852, 48000: 140_264_236 },
    highestSeconds: 5,
  },
  {
    codeName: "guitar",
    channels: Mono,
    volume: 0.34,
    bytes: { 44100: 52_528_170, 48000: 57_173_222 },
    highestSeconds: 4,
  },
  {
    codeName: "piano_vintage",
    channels: Stereo,
    volume: 0.37,
    bytes: { 44100: 134_446_096, 48000: 146_335_564 },
    highestSeconds: 5,
  },
  {
    codeName: "rhodes",
    channels: Mono,
    volume: 0.24,
    bytes: { 44100: 74_524_454, 48000: 81_114_778 },
    highestSeconds: 7,
  },
  {
    codeName: "harpsichord",
    channels: Stereo,
    volume: 0.38,
    bytes: { 44100: 115_185_844, 48000: 125_371_996 },
    highestSeconds: 4,
  },
  {
    codeName: "harp",
    channels: Stereo,
    volume: 0.33,
    bytes: { 44100: 110_370_136, 48000: 120_130_380 },
    highestSeconds: 4,
  },
  {
    codeName: "strings",
    channels: Stereo,
    volume: 0.42,
    bytes: { 44100: 56_522_224, 48000: 61_520_416 },
    highestSeconds: 5.34,
  },
  {
    codeName: "strings_pizzicato",
    channels: Stereo,
    volume: 0.42,
    bytes: { 44100: 23_892_000, 48000: 26_004_636 },
    highestSeconds: 1.6,
  },
];

const ZAV_LIST: readonly ClassicSoundBank[] = [
  ClassicSoundBank.Piano,
  ClassicSoundBank.PianoVintage,
  ClassicSoundBank.Rhodes,
  ClassicSoundBank.Guitar,
  ClassicSoundBank.Harpsichord,
  ClassicSoundBank.Harp,
  ClassicSoundBank.Strings,
  ClassicSoundBank.StringsPizzicato,
];
const YOSK_LIST = ZAV_LIST.filter((bank) => bank !== ClassicSoundBank.Strings);

const numberOfPreviewFiles = 3;
const headerBytes = 44;
const bytesPerSample = 2;

/** The instruments of Zavelin and Yoskel: what they are called, how they are played and where their files lie. */
export const ClassicSoundBanks = {
  /** In the order in which the app shows them. */
  getSoundBankList: (app?: AppId): readonly ClassicSoundBank[] => (app === AppId.YOSK ? YOSK_LIST : ZAV_LIST),

  getCodeName: (bank: ClassicSoundBank) => banks[bank]!.codeName,
  getChannelConfiguration: (bank: ClassicSoundBank) => banks[bank]!.channels,
  getVolumeModifier: (bank: ClassicSoundBank) => banks[bank]!.volume,
  getNumberOfPreviewFiles: (_bank: ClassicSoundBank) => numberOfPreviewFiles,

  getNumberOfFrames(bank: ClassicSoundBank, rate: number, octave: number, semitone: number): number {
    const note = classicOctaves.indexOf(octave) * classicSemitones.length + semitone;
    return countFramesBelow(bank, rate, note + 1) - countFramesBelow(bank, rate, note);
  },

  /** The size of all notes of a bank together, in bytes. */
  getFileSize(bank: ClassicSoundBank, rate: number): number {
    const bytes = banks[bank]!.bytes[rate];
    if (bytes === undefined) throw new Error(`${rate} is not a valid sample rate.`);
    return bytes;
  },

  getFileSizeAsMB: (bank: ClassicSoundBank, rate: number, places: number) =>
    roundToMaximumPlaces(ClassicSoundBanks.getFileSize(bank, rate) / 1024 / 1024, places),

  getFileURL: (bank: ClassicSoundBank, rate: number, octave: number, semitone: number) =>
    `${audioBase}classic/${banks[bank]!.codeName}/${rate}/${octave}_${semitone}.wav`,

  /** Previews are counted from 0. */
  getPreviewURL: (bank: ClassicSoundBank, preview: number) =>
    `${audioBase}classic/_preview/${banks[bank]!.codeName}/${preview + 1}.mp3`,
};

/**
 * How many frames all notes below one have together. The notes become shorter evenly, from the lowest to the highest;
 * because their sums are rounded and not their lengths, all files together are as large as they are said to be.
 */
function countFramesBelow(bank: ClassicSoundBank, rate: number, note: number): number {
  const { channels, highestSeconds } = banks[bank]!;
  const sampleBytes = ClassicSoundBanks.getFileSize(bank, rate) - classicFilesPerBank * headerBytes;
  const average = sampleBytes / (bytesPerSample * channels) / classicFilesPerBank;
  const highest = highestSeconds * rate;
  const lowest = 2 * average - highest;
  const step = (highest - lowest) / (classicFilesPerBank - 1);
  return Math.round(note * lowest + (step * note * (note - 1)) / 2);
}
