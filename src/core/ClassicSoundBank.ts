/** The instruments that Zavelin and Yoskel play. Settings store the numbers. */
export enum ClassicSoundBank {
  Piano = 0,
  Guitar = 1,
  PianoVintage = 2,
  Rhodes = 3,
  Harpsichord = 4,
  Harp = 5,
  Strings = 6,
  StringsPizzicato = 7,
  /** No instrument of its own: another one is drawn while a drill runs. */
  Random = 100,
}

/** Every instrument that has samples. */
export const classicSoundBanks: readonly ClassicSoundBank[] = [
  ClassicSoundBank.Piano,
  ClassicSoundBank.Guitar,
  ClassicSoundBank.PianoVintage,
  ClassicSoundBank.Rhodes,
  ClassicSoundBank.Harpsichord,
  ClassicSoundBank.Harp,
  ClassicSoundBank.Strings,
  ClassicSoundBank.StringsPizzicato,
];

/**
 * As number of questions between two random instruments it means one instrument for the whole drill, and because no
 * drill is as long, it does so even where nobody asks for it.
 */
export const randomSoundBankOncePerDrill = 1_000_000;
