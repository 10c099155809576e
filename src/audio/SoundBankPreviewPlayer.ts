import type { ClassicSoundBank } from "../core/ClassicSoundBank";
import { arrayRemove } from "../core/utils/lists";
import { sleep } from "../core/utils/time";
import { ClassicSoundBanks } from "./banks/ClassicSoundBanks";

const fadeSteps = 10;
const fadeStepMs = 20;

/** The preview that each bank has played last. */
const indexes = new Map<ClassicSoundBank, number>();
/** The sounds that play or are about to, oldest first. */
const audioElements: HTMLAudioElement[] = [];

/** Lets an instrument be heard before it is downloaded. The mixer cannot do that: it plays only stored samples. */
export const SoundBankPreviewPlayer = {
  /** Plays the next of the bank's short pieces. False when its file cannot be had, as just after the very first start. */
  async previewSoundBank(bank: ClassicSoundBank): Promise<boolean> {
    const index = ((indexes.get(bank) ?? -1) + 1) % ClassicSoundBanks.getNumberOfPreviewFiles(bank);
    indexes.set(bank, index);
    const player = new Audio(ClassicSoundBanks.getPreviewURL(bank, index));
    audioElements.push(player);
    player.addEventListener("ended", () => arrayRemove(audioElements, player));
    try {
      await player.play();
    } catch {
      // A later preview may have ended this one before it began, which is no failure.
      const wasOvertaken = !audioElements.includes(player);
      arrayRemove(audioElements, player);
      return wasOvertaken;
    }
    // Only the older ones: a later one that is still loading is what the user wants to hear.
    for (const older of audioElements.splice(0, audioElements.indexOf(player))) void fadeOut(older);
    return true;
  },
};

async function fadeOut(player: HTMLAudioElement): Promise<void> {
  for (let step = fadeSteps - 1; step > 0; step--) {
    player.volume = step / fadeSteps;
    await sleep(fadeStepMs);
  }
  player.pause();
}
