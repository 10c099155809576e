import { ClassicSoundBank } from "../../core/ClassicSoundBank";
import { clamp } from "../../core/utils/numbers";
import { createDownloadProgress, type SoundBankDownloadProgressMap } from "../../core/stores/SoundBankDownloadProgress";
import { ClassicSoundBanks } from "./ClassicSoundBanks";

/** How many files of some sound banks have been checked, and downloaded where they were missing. */
export interface CheckedFiles {
  /** -1: the check has not begun. */
  downloaded: number;
  readonly total: number;
}

/** All rhythm banks together; the piano weighs 1. */
const rhythmWeight = 0.2;

const weigh = (bank: ClassicSoundBank) =>
  ClassicSoundBanks.getFileSize(bank, 48000) / ClassicSoundBanks.getFileSize(ClassicSoundBank.Piano, 48000);

const isRunning = ({ downloaded, total }: CheckedFiles) => downloaded >= 0 && downloaded < total;

/** Puts the state of all checks and downloads into the form that the screens show. */
export function buildDownloadProgress(
  isDownloading: boolean,
  rhythmFiles: CheckedFiles,
  classicFiles: ReadonlyMap<ClassicSoundBank, CheckedFiles>,
  queue: readonly ClassicSoundBank[],
): SoundBankDownloadProgressMap {
  const rhythm = {
    ...rhythmFiles,
    percentageEstimate: rhythmFiles.downloaded / rhythmFiles.total,
    downloading: isRunning(rhythmFiles),
    queued: false,
  };
  const global = { ...createDownloadProgress(), downloading: isDownloading };
  const map: SoundBankDownloadProgressMap = { global, rhythm };
  let weight = rhythmWeight;
  let done = rhythm.percentageEstimate * rhythmWeight;
  global.downloaded = Math.max(rhythm.downloaded, 0);
  global.total = rhythm.total;
  for (const [bank, files] of classicFiles) {
    const queued = files.downloaded === -1 && queue.includes(bank);
    const percentageEstimate = estimateClassicPart(files);
    map[bank] = { ...files, percentageEstimate, downloading: isRunning(files), queued };
    const isWanted = bank === ClassicSoundBank.Piano || files.downloaded >= 0 || queued;
    if (!isWanted) continue;
    global.downloaded += Math.max(files.downloaded, 0);
    global.total += files.total;
    weight += weigh(bank);
    done += percentageEstimate * weigh(bank);
  }
  global.percentageEstimate = clamp(done / weight, 0, 1);
  return map;
}

/** Roughly by size: low notes come first and ring longer. Every bank is counted as if its files went from 2 to 1. */
function estimateClassicPart({ downloaded, total }: CheckedFiles): number {
  const checked = Math.max(downloaded, 0);
  return (2 * checked - (checked * (checked - 1)) / 2 / (total - 1)) / (1.5 * total);
}
