import { randomSoundBankOncePerDrill } from "../core/ClassicSoundBank";
import { SettingsStore } from "../core/stores/SettingsStore";
import type { ClassicApp } from "./currentSoundBank";
import { RandomSoundBankHelper } from "./RandomSoundBankHelper";

/** Decides, for one run of a drill, when the instrument changes for those who leave it to chance. */
export class SoundBankRotation {
  /** How many questions the present instrument has played. */
  private questionsWithBank?: number;

  constructor(private readonly app: ClassicApp) {}

  /**
   * Comes before everything that is new to the ear, and never before what is heard again. Several phrases in a row count
   * as one when the first says that it `startsGroup`; `isForced` asks for another instrument in any case.
   */
  changeSoundBank(startsGroup = false, isForced = false): void {
    const { randomSoundBankFrequency: frequency } = SettingsStore.getState()[this.app];
    const played = this.questionsWithBank;
    const canForce = isForced && frequency !== randomSoundBankOncePerDrill;
    if (played === undefined || played >= frequency || canForce) {
      RandomSoundBankHelper.setNextRandomSoundBank(this.app);
      this.questionsWithBank = startsGroup ? 0 : 1;
      // What the user tries out has its own instrument, and so has the question after it.
      if (played !== undefined && canForce) this.questionsWithBank = frequency;
    } else if (!startsGroup) {
      this.questionsWithBank = played + 1;
    }
  }
}
