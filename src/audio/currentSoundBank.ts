import type { AppId } from "../core/AppId";
import { ClassicSoundBank } from "../core/ClassicSoundBank";
import { SettingsStore } from "../core/stores/SettingsStore";

/** The apps that play a classic sound bank. */
export type ClassicApp = AppId.ZAV | AppId.YOSK;

/** The bank that was drawn last, for the apps whose user leaves it to chance. */
export const drawnSoundBanks: Partial<Record<ClassicApp, ClassicSoundBank>> = {};

/** Never `Random`: always a bank that can be played. */
export function getCurrentSoundBank(app: ClassicApp): ClassicSoundBank {
  const { soundBank } = SettingsStore.getState()[app];
  return soundBank === ClassicSoundBank.Random ? (drawnSoundBanks[app] ?? ClassicSoundBank.Piano) : soundBank;
}
