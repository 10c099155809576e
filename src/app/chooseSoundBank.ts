import type { ClassicApp } from "../audio/currentSoundBank";
import { ClassicSoundBank } from "../core/ClassicSoundBank";
import { SettingsStore } from "../core/stores/SettingsStore";
import { App } from "./App";

/** Makes a bank the instrument of an app, and fetches it if it is not there. */
export function chooseSoundBank(app: ClassicApp, bank: ClassicSoundBank): void {
  SettingsStore.dispatch({ type: "SetValue", payload: { app, key: "soundBank", value: bank } });
  if (bank !== ClassicSoundBank.Random) App.getSoundBankManager().enableClassicSoundBank(bank);
}
