import { ClassicSoundBank } from "../../core/ClassicSoundBank";
import type { DataState } from "../../core/stores/DataStore";
import type { SoundBankDownloadProgressMap } from "../../core/stores/SoundBankDownloadProgress";
import { roundToMaximumPlaces } from "../../core/utils/numbers";
import type { ClassicApp } from "../currentSoundBank";
import { ClassicSoundBanks } from "./ClassicSoundBanks";

/** The piano and the banks that the user has asked for, whether all their files are there yet or not. */
export function getAvailableSoundBanks(app: ClassicApp, data: DataState): ClassicSoundBank[] {
  return ClassicSoundBanks.getSoundBankList(app).filter(
    (bank) => bank === ClassicSoundBank.Piano || data.additionalClassicSoundBanksEnabled.includes(bank),
  );
}

/** The space that an app's banks take on the disk. One that is on its way counts as far as it has come. */
export function getUsedSpaceAsMB(app: ClassicApp, progress: SoundBankDownloadProgressMap, rate: number): number {
  const bytes = ClassicSoundBanks.getSoundBankList(app).reduce(
    (sum, bank) => sum + ClassicSoundBanks.getFileSize(bank, rate) * (progress[bank]?.percentageEstimate ?? 0),
    0,
  );
  return roundToMaximumPlaces(bytes / 1024 / 1024, 2);
}
