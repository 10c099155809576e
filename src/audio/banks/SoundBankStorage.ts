import type { Table } from "dexie";
import type { ClassicSoundBank } from "../../core/ClassicSoundBank";
import { SoundBankManagerStatus } from "../../core/SoundBankManagerStatus";
import { TransientStore } from "../../core/stores/TransientStore";
import { AudioFileLocation } from "../mixer/AudioFileLocation";
import { ClassicSoundBanks } from "./ClassicSoundBanks";
import type { RhythmSoundBank } from "./RhythmSoundBank";
import { sampleRates } from "./sampleRates";
import { SoundBankDatabase, type SoundBankData } from "./SoundBankDatabase";

/** The part of an audio source that names its file. */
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
    const row = await getTable(source).get(source.getFilename());
    if (!row) throw new Error(`Audio source doesn't seem to exist in database. AudioSource: ${source.toString()}`);
    return row.data;
  },

  /**
   * For a file that is gone or cannot be read: browsers throw all of them away when the disk is full. A drill would go on
   * in silence and judge the answers, so its screen gives way until the next check has fetched the file again.
   */
  onUnreadableFile(source: StoredSound): void {
    getTable(source)
      .delete(source.getFilename())
      .catch(() => {});
    const { soundBankManagerStatus, soundBankManagerDownloadProgress: progress } = TransientStore.getState();
    if (soundBankManagerStatus !== SoundBankManagerStatus.Ready) return;
    const payload = { status: SoundBankManagerStatus.Error, progress, lackRoom: true };
    TransientStore.dispatch({ type: "SetSoundBankManagerStatus", payload });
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

function getTable(source: StoredSound): Table<SoundBankData, string> {
  const { classicSoundBankDataTable, rhythmSoundBankDataTable } = SoundBankStorage.getSoundBankDatabase();
  const isClassic = source.getFileLocation() === AudioFileLocation.ClassicDatatable;
  return isClassic ? classicSoundBankDataTable : rhythmSoundBankDataTable;
}
