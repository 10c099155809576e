import { ClassicSoundBank } from "../../../src/core/ClassicSoundBank";
import { electricGuitar } from "./electricGuitar";
import { grandPiano } from "./grandPiano";
import { harp } from "./harp";
import { harpsichord } from "./harpsichord";
import type { Instrument } from "./Instrument";
import { pluckedStrings } from "./pluckedStrings";
import { rhodes } from "./rhodes";
import { strings } from "./strings";
import { vintagePiano } from "./vintagePiano";

export const instruments: Partial<Record<ClassicSoundBank, Instrument>> = {
  [ClassicSoundBank.Piano]: grandPiano,
  [ClassicSoundBank.Guitar]: electricGuitar,
  [ClassicSoundBank.PianoVintage]: vintagePiano,
  [ClassicSoundBank.Rhodes]: rhodes,
  [ClassicSoundBank.Harpsichord]: harpsichord,
  [ClassicSoundBank.Harp]: harp,
  [ClassicSoundBank.Strings]: strings,
  [ClassicSoundBank.StringsPizzicato]: pluckedStrings,
};
