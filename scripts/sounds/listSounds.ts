import { classicSoundBanks, ClassicSoundBank } from "../../src/core/ClassicSoundBank";
import { listClassicSounds } from "./classic/classicSounds";
import { listRhythmSounds } from "./rhythm/rhythmSounds";
import type { Sound } from "./Sound";

/** The sounds that the window downloads before any drill opens, in its order. */
export const firstSounds: readonly Sound[] = [...listRhythmSounds(), ...listClassicSounds(ClassicSoundBank.Piano)];

const furtherBanks = classicSoundBanks.filter((bank) => bank !== ClassicSoundBank.Piano);

export const allSounds: readonly Sound[] = [...firstSounds, ...furtherBanks.flatMap(listClassicSounds)];
