import { classicSoundBanks, type ClassicSoundBank } from "../ClassicSoundBank";

export interface DownloadProgress {
  /** Files, like `total`. */
  downloaded: number;
  total: number;
  /** From 0 to 1. */
  percentageEstimate: number;
  downloading: boolean;
  queued: boolean;
}

/** The progress of the sound banks' downloads: of all together, of those of Kivrel, and of each classic one. */
export type SoundBankDownloadProgressMap = Record<"global" | "rhythm", DownloadProgress> &
  Partial<Record<ClassicSoundBank, DownloadProgress>>;

export function createDownloadProgress(): DownloadProgress {
  return { downloaded: 0, total: 0, percentageEstimate: 0, downloading: false, queued: false };
}

export function createSoundBankDownloadProgressMap(): SoundBankDownloadProgressMap {
  const map: SoundBankDownloadProgressMap = { global: createDownloadProgress(), rhythm: createDownloadProgress() };
  for (const bank of classicSoundBanks) map[bank] = createDownloadProgress();
  return map;
}
