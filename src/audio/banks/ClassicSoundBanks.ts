import { AppId } from "../../core/AppId";
import { audioBase } from "../../core/build";
import { ClassicSoundBank } from "../../core/ClassicSoundBank";
import { roundToMaximumPlaces } from "../../core/utils/numbers";
import { ChannelConfiguration } from "../mixer/ChannelConfiguration";
import { sampleRates } from "./sampleRates";

/** Every classic bank has a file for each note from C2 to B6. */
export const classicOctaves: readonly number[] = [2, 3, 4, 5, 6];
export const classicSemitones: readonly number[] = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11];
export const classicFilesPerBank = classicOctaves.length * classicSemitones.length;

interface ClassicBank {
  readonly codeName: string;
  readonly channels: ChannelConfiguration;
  readonly volume: number;
  /** How long the lowest and the highest note last. Those between lie on a line. */
  readonly seconds: readonly [lowest: number, highest: number];
}

const { Mono, Stereo } = ChannelConfiguration;

/** In the order of their numbers. Played at these volumes, all are equally loud. */
const banks: readonly ClassicBank[] = [
  { codeName: "piano", channels: Stereo, volume: 0.42, seconds: [5, 3] },
  { codeName: "guitar", channels: Mono, volume: 0.34, seconds: [5, 2.7] },
  { codeName: "piano_vintage", channels: Stereo, volume: 0.37, seconds: [5, 3] },
  { codeName: "rhodes", channels: Mono, volume: 0.24, seconds: [5, 3] },
  { codeName: "harpsichord", channels: Stereo, volume: 0.38, seconds: [5, 2.1] },
  { codeName: "harp", channels: Stereo, volume: 0.33, seconds: [5, 1.6] },
  { codeName: "strings", channels: Stereo, volume: 0.42, seconds: [5, 3] },
  { codeName: "strings_pizzicato", channels: Stereo, volume: 0.42, seconds: [0.8, 0.8] },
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
    const [lowest, highest] = banks[bank]!.seconds;
    const note = classicOctaves.indexOf(octave) * classicSemitones.length + semitone;
    return Math.round((lowest + ((highest - lowest) * note) / (classicFilesPerBank - 1)) * rate);
  },

  /** Of all notes together, in bytes. */
  getFileSize(bank: ClassicSoundBank, rate: number): number {
    if (!sampleRates.includes(rate)) throw new Error(`${rate} is not a valid sample rate.`);
    const bytesPerFrame = bytesPerSample * banks[bank]!.channels;
    const sizes = classicOctaves.flatMap((octave) =>
      classicSemitones.map(
        (semitone) => headerBytes + bytesPerFrame * ClassicSoundBanks.getNumberOfFrames(bank, rate, octave, semitone),
      ),
    );
    return sizes.reduce((sum, size) => sum + size);
  },

  getFileSizeAsMB: (bank: ClassicSoundBank, rate: number, places: number) =>
    roundToMaximumPlaces(ClassicSoundBanks.getFileSize(bank, rate) / 1024 / 1024, places),

  getFileURL: (bank: ClassicSoundBank, rate: number, octave: number, semitone: number) =>
    `${audioBase}classic/${banks[bank]!.codeName}/${rate}/${octave}_${semitone}.wav`,

  /** Previews are counted from 0. */
  getPreviewURL: (bank: ClassicSoundBank, preview: number) =>
    `${audioBase}classic/_preview/${banks[bank]!.codeName}/${preview + 1}.mp3`,
};
