import { debugLogging } from "../core/build";
import { randomInt } from "../core/utils/chance";
import { ClassicSoundBank } from "../core/ClassicSoundBank";
import { DataStore } from "../core/stores/DataStore";
import { Log } from "../core/errors/Log";
import { SettingsStore } from "../core/stores/SettingsStore";
import { getCurrentClassicAudioEngine } from "./audioEngines";
import { ClassicSoundBanks } from "./banks/ClassicSoundBanks";
import { getAvailableSoundBanks } from "./banks/storedSoundBanks";
import { drawnSoundBanks, getCurrentSoundBank, isComplete, type ClassicApp } from "./currentSoundBank";

/** Changes the instrument from time to time, for those who have chosen so. */
export const RandomSoundBankHelper = {
  getCurrentSoundBank,

  /** Draws another bank than the last one, if there is any. Does nothing for a user who has chosen a bank. */
  setNextRandomSoundBank(app: ClassicApp): void {
    if (SettingsStore.getState()[app].soundBank !== ClassicSoundBank.Random) return;
    const bank = drawSoundBank(app);
    if (debugLogging) {
      Log.D(
        `ClassicAudioEngine: setNextRandomSoundBank(): switching to ${ClassicSoundBanks.getCodeName(bank)} sound bank`,
      );
    }
    drawnSoundBanks[app] = bank;
    getCurrentClassicAudioEngine(app)?.setSoundBank(bank);
  },
};

function drawSoundBank(app: ClassicApp): ClassicSoundBank {
  const { randomExcludedSoundBanks } = SettingsStore.getState()[app];
  const available = getAvailableSoundBanks(app, DataStore.getState()).filter(
    (bank) => isComplete(bank) && !randomExcludedSoundBanks.includes(bank),
  );
  if (available.length === 0) {
    Log.W("ClassicAudioEngine: No available sound bank, using the piano sound bank");
    return ClassicSoundBank.Piano;
  }
  const others = available.filter((bank) => bank !== drawnSoundBanks[app]);
  const candidates = others.length > 0 ? others : available;
  return candidates[randomInt(candidates.length)]!;
}
