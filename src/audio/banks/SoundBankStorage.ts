import type { ClassicSoundBank } from "../../core/ClassicSoundBank";
import { AudioFileLocation } from "../mixer/AudioFileLocation";
import { ClassicSoundBanks } from "./ClassicSoundBanks";
import type { RhythmSoundBank } from "./RhythmSoundBank";
import { sampleRates } from "./sampleRates";
import { SoundBankDatabase } from "./SoundBankDatabase";

/** What an audio source tells about its file. */
interface StoredSound {
  getFileLocation(): AudioFileLocation;
  getFilename(): string;
  toString(): string;
}

let database: SoundBankDatabase | undefined;

/** The sound files on this machine, and the ids under which they are kept. */
export const SoundBankStorage = {
  getSoundBankDatabase: (): SoundBankDatabase => (database ??= new SoundBankDatabase()),

  getClassicSoundBankId: (bank: ClassicSoundBank, rate: number, octave: number, semitone: number) =>
    `${ClassicSoundBanks.getCodeName(bank)}_${rate}_${octave}_${semitone}`,

  getRhythmSoundBankId: (bank: RhythmSoundBank, rate: number, index: number) =>
    `${bank.kind}_${bank.getCodeName()}_${rate}_${index}`,

  getRhythmSoundBankReleaseId: (bank: RhythmSoundBank, rate: number, index: number) =>
    `${SoundBankStorage.getRhythmSoundBankId(bank, rate, index)}_release`,

  getAudioDataBlob: async (source: StoredSound): Promise<Blob> => {
    const { classicSoundBankDataTable, rhythmSoundBankDataTable } = SoundBankStorage.getSoundBankDatabase();
    const isClassic = source.getFileLocation() === AudioFileLocation.ClassicDatatable;
    const row = await (isClassic ? classicSoundBankDataTable : rhythmSoundBankDataTable).get(source.getFilename());
    if (!row) throw new Error(`Audio source doesn't seem to exist in database. AudioSource: ${source.toString()}`);
    return row.data;
  },

  /** Returns at once. Whatever is asked of the table from now on waits until the files are gone. */
  deleteClassicSoundBankFiles(bank: ClassicSoundBank): void {
    const codeName = ClassicSoundBanks.getCodeName(bank);
    // With their rates: the code name alone would take the files of "strings_pizzicato" with those of "strings".
    SoundBankStorage.getSoundBankDatabase()
      .classicSoundBankDataTable.where("id")
      .startsWithAnyOf(sampleRates.map((rate) => `${codeName}_${rate}_`))
      .delete()
      .catch(() => {});
  },
};
