import {
  clearClassicAudioEngine,
  getAudioEngineSampleRate,
  getCurrentClassicAudioEngine,
  getStartedClassicAudioEngine,
} from "../audio/audioEngines";
import { getCurrentRhythmAudioEngine } from "../audio/getRhythmAudioEngine";
import { getAppDataStore } from "../core/stores/AppDataStore";
import type { ClassicSoundBank } from "../core/ClassicSoundBank";
import { getString } from "../core/texts/getString";
import { getDrillAccentColor, getDrillActionBarColor } from "./drillColors";
import { getKeyboardShortcutString } from "./getKeyboardShortcutString";
import { getLastDrillPath } from "./getLastDrillPath";
import { resetCustomDrills, resetProgression, resetScoresAndStars, resetTutorials } from "./resets";

/** What many screens ask of an app. It only gathers: whatever a folder before this one needs too, lives there. */
export const AppHelper = {
  getAppDataStore,
  getLastDrillPath,
  getKeyboardShortcutString,
  getDrillActionBarColor,
  getDrillAccentColor,

  getClassicSoundBankFullName: (bank: ClassicSoundBank) => getString(`sound_bank_${bank}`, "sound_banks"),
  getClassicSoundBankDesc: (bank: ClassicSoundBank) => getString(`sound_bank_desc_${bank}`, "sound_banks"),

  getAudioEngineSampleRate,
  getStartedClassicAudioEngine,
  getCurrentClassicAudioEngine,
  clearClassicAudioEngine,
  getCurrentRhythmAudioEngine,

  resetTutorials,
  resetScoresAndStars,
  resetProgression,
  resetCustomDrills,
};
