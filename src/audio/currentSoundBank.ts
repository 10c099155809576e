import type { AppId } from "../core/AppId";
import { ClassicSoundBank } from "../core/ClassicSoundBank";
import { SettingsStore } from "../core/stores/SettingsStore";
import { TransientStore } from "../core/stores/TransientStore";

/** The apps that play a classic sound bank. */
export type ClassicApp = AppId.ZAV | AppId.YOSK;

/** The bank that was drawn last, for the apps whose user leaves it to chance. */
export const drawnSoundBanks: Partial<Record<ClassicApp, ClassicSoundBank>> = {};

/** Never `Random`: always a bank that can be played. The piano takes the place of one whose files are not all there. */
export function getCurrentSoundBank(app: ClassicApp): ClassicSoundBank {
  const { soundBank } = SettingsStore.getState()[app];
  const bank = soundBank === ClassicSoundBank.Random ? drawnSoundBanks[app] : soundBank;
  return bank !== undefined && isComplete(bank) ? bank : ClassicSoundBank.Piano;
}

/** Whether all files of a bank have been found or fetched since the start. */
export function isComplete(bank: ClassicSoundBank): boolean {
  const { downloaded, total } = TransientStore.getState().soundBankManagerDownloadProgress[bank]!;
  return downloaded >= total;
}
