import Dexie, { type Table } from "dexie";
import { AppId } from "../../core/AppId";
import { debugLogging } from "../../core/build";
import { ClassicSoundBank, classicSoundBanks } from "../../core/ClassicSoundBank";
import { DataStore } from "../../core/stores/DataStore";
import type { ErrorExplanation } from "../../core/errors/ErrorRecord";
import { ErrorHandler } from "../../core/errors/ErrorHandler";
import { ErrorType } from "../../core/errors/ErrorType";
import { Log } from "../../core/errors/Log";
import { SettingsStore } from "../../core/stores/SettingsStore";
import { displaySimpleSnack } from "../../core/snacks";
import { SoundBankManagerStatus } from "../../core/SoundBankManagerStatus";
import { TransientStore } from "../../core/stores/TransientStore";
import { formatString, getString } from "../../core/texts/getString";
import { getAudioEngineSampleRate } from "../audioEngines";
import { buildDownloadProgress, type CheckedFiles } from "./buildDownloadProgress";
import { classicFilesPerBank } from "./ClassicSoundBanks";
import { fetchGeneratorMark, fetchSoundFile } from "./fetchSounds";
import type { SoundBankData } from "./SoundBankDatabase";
import { listClassicFiles, listRhythmFiles, type SoundBankFile } from "./soundBankFiles";
import { SoundBankStorage } from "./SoundBankStorage";

const { Initializing, DownloadingCoreSoundBank, DownloadingAdditionalSoundBank, Ready } = SoundBankManagerStatus;

const noRoomExplanation: ErrorExplanation = { title: "error_general_title", text: "error_no_room_text" };

/** Sees to it that the sound files are on this machine before anything plays, and tells the screens how far it is. */
export class SoundBankManager {
  private readonly classicSoundBanksToDownload: ClassicSoundBank[];
  private readonly rhythmSoundBankCheckedFiles: CheckedFiles;
  private readonly classicSoundBanksCheckedFiles: ReadonlyMap<ClassicSoundBank, CheckedFiles>;
  private isCheckingQueue = false;

  /** The files are checked at once, or as soon as `mayCheck` resolves. */
  constructor(mayCheck = Promise.resolve()) {
    const { additionalClassicSoundBanksEnabled } = DataStore.getState();
    this.classicSoundBanksToDownload = [...new Set([ClassicSoundBank.Piano, ...additionalClassicSoundBanksEnabled])];
    this.rhythmSoundBankCheckedFiles = { downloaded: -1, total: listRhythmFiles(48000).length };
    this.classicSoundBanksCheckedFiles = new Map(
      classicSoundBanks.map((bank) => [bank, { downloaded: -1, total: classicFilesPerBank }]),
    );
    if (debugLogging) Log.D("SoundBankManager: Initializing...");
    this.updateState(Initializing);
    void mayCheck.then(() => this.init());
  }

  enableClassicSoundBank(soundBank: ClassicSoundBank): void {
    if (soundBank === ClassicSoundBank.Piano) return;
    DataStore.dispatch({ type: "EnableAdditionalClassicSoundBank", payload: { soundBank } });
    const queue = this.classicSoundBanksToDownload;
    const isChecked = this.classicSoundBanksCheckedFiles.get(soundBank)!.downloaded >= 0;
    if (!isChecked && !queue.includes(soundBank)) queue.push(soundBank);
    // A check that is running takes the bank from the queue itself. It may not have found anything to download yet.
    const isIdle = TransientStore.getState().soundBankManagerStatus === Ready && !this.isCheckingQueue;
    if (isIdle) void this.checkQueue();
    this.updateState();
  }

  /** Also ends a download that is running or waiting. */
  disableClassicSoundBank(soundBank: ClassicSoundBank): void {
    if (soundBank === ClassicSoundBank.Piano) return;
    for (const app of [AppId.ZAV, AppId.YOSK] as const) {
      if (SettingsStore.getState()[app].soundBank !== soundBank) continue;
      SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "soundBank", value: ClassicSoundBank.Piano } });
    }
    DataStore.dispatch({ type: "DisableAdditionalClassicSoundBank", payload: { soundBank } });
    const place = this.classicSoundBanksToDownload.indexOf(soundBank);
    if (place >= 0) this.classicSoundBanksToDownload.splice(place, 1);
    this.classicSoundBanksCheckedFiles.get(soundBank)!.downloaded = -1;
    SoundBankStorage.deleteClassicSoundBankFiles(soundBank);
    this.updateState();
  }

  updateState(status = TransientStore.getState().soundBankManagerStatus, lackRoom?: boolean): void {
    const progress = buildDownloadProgress(
      status === DownloadingCoreSoundBank || status === DownloadingAdditionalSoundBank,
      this.rhythmSoundBankCheckedFiles,
      this.classicSoundBanksCheckedFiles,
      this.classicSoundBanksToDownload,
    );
    TransientStore.dispatch({ type: "SetSoundBankManagerStatus", payload: { status, progress, lackRoom } });
  }

  private async init(): Promise<void> {
    try {
      const mark = await fetchGeneratorMark();
      // Without an answer the stored sounds stay: they are all there is.
      if (mark) await SoundBankStorage.getSoundBankDatabase().keepOnlySoundsOf(mark);
      await this.checkRhythmSoundBanks();
      await this.checkClassicSoundBanks();
      if (debugLogging) Log.D("SoundBankManager: Initialization complete");
      this.updateState(Ready);
    } catch (error) {
      Log.E("SoundBankManager: An error occurred during initialization: ", error);
      const lackRoom = error instanceof Dexie.DexieError;
      this.updateState(SoundBankManagerStatus.Error, lackRoom);
      ErrorHandler.onError({
        type: ErrorType.SoundBankManagerGeneralError,
        fatal: false,
        display: true,
        thrownError: error,
        explanation: lackRoom ? noRoomExplanation : undefined,
        doNotReport: isNetworkFailure(error),
      });
    }
  }

  private async checkQueue(): Promise<void> {
    this.isCheckingQueue = true;
    await this.checkClassicSoundBanks();
    this.isCheckingQueue = false;
    if (debugLogging) Log.D("SoundBankManager: Sound bank download complete");
    this.updateState(Ready);
  }

  private async checkRhythmSoundBanks(): Promise<void> {
    const { rhythmSoundBankDataTable: table } = SoundBankStorage.getSoundBankDatabase();
    this.rhythmSoundBankCheckedFiles.downloaded = 0;
    const storedIds = await readIds(table);
    for (const file of listRhythmFiles(getAudioEngineSampleRate())) {
      if (!storedIds.has(file.id)) await this.download(file, table, DownloadingCoreSoundBank);
      this.rhythmSoundBankCheckedFiles.downloaded++;
    }
  }

  private async checkClassicSoundBanks(): Promise<void> {
    for (;;) {
      const bank = this.classicSoundBanksToDownload.shift();
      if (bank === undefined) return;
      try {
        await this.checkClassicSoundBank(bank);
      } catch (error) {
        // Nothing can be played without the piano. Any other instrument is one of several.
        if (bank === ClassicSoundBank.Piano) throw error;
        await this.putOff(bank, error);
      }
    }
  }

  /** The files that have come stay, and so does the user's choice: the next start tries again. */
  private async putOff(bank: ClassicSoundBank, thrownError: unknown): Promise<void> {
    Log.E(`SoundBankManager: The sound bank ${bank} cannot be had: `, thrownError);
    this.classicSoundBanksCheckedFiles.get(bank)!.downloaded = -1;
    const soundBank = getString(`sound_bank_${bank}`, "sound_banks");
    const cause = getString(await findCause(thrownError), "sound_banks");
    displaySimpleSnack(formatString("sound_bank_put_off", "sound_banks", { soundBank, cause }));
  }

  private async checkClassicSoundBank(bank: ClassicSoundBank): Promise<void> {
    const { classicSoundBankDataTable: table } = SoundBankStorage.getSoundBankDatabase();
    const status = bank === ClassicSoundBank.Piano ? DownloadingCoreSoundBank : DownloadingAdditionalSoundBank;
    const checkedFiles = this.classicSoundBanksCheckedFiles.get(bank)!;
    checkedFiles.downloaded = 0;
    const isWanted = () => checkedFiles.downloaded >= 0;
    const storedIds = await readIds(table);
    for (const file of listClassicFiles(bank, getAudioEngineSampleRate())) {
      if (!storedIds.has(file.id)) await this.download(file, table, status, isWanted);
      if (!isWanted()) {
        // Disabled meanwhile. The last file may have arrived after all others had been deleted.
        SoundBankStorage.deleteClassicSoundBankFiles(bank);
        return;
      }
      checkedFiles.downloaded++;
    }
  }

  private async download(
    { id, url }: SoundBankFile,
    table: Table<SoundBankData, string>,
    status: SoundBankManagerStatus,
    isWanted = () => true,
  ): Promise<void> {
    if (debugLogging) Log.D(`SoundBankManager: Downloading sound bank file ${id}`);
    this.updateState(status);
    const data = await fetchSoundFile(url, isWanted);
    if (data) await table.put({ id, data });
  }
}

/** All at once: asked for one by one, they would hold up every start. */
async function readIds(table: Table<SoundBankData, string>): Promise<ReadonlySet<string>> {
  return new Set(await table.toCollection().primaryKeys());
}

/** The text that tells why a bank is not complete. */
async function findCause(error: unknown) {
  if (error instanceof Dexie.DexieError) {
    // The limit that the browser sets itself, or the end of the disk. It may notice only when a transaction ends.
    const isDiskFull = /QuotaExceededError|IOError/.test(error.toString());
    return isDiskFull ? "sound_bank_cause_disk_full" : "sound_bank_cause_not_saved";
  }
  // A file that is missing and a host that has ended both refuse the request.
  const isAnswered = (await fetchGeneratorMark()) !== undefined;
  return isAnswered ? "sound_bank_cause_missing" : "sound_bank_cause_no_answer";
}

function isNetworkFailure(error: unknown): boolean {
  if (!(error instanceof Error)) return false;
  return /NetworkError|Failed to fetch/.test(error.message) || error.name.includes("AbortError");
}
