import { classicOctaves } from "../../audio/banks/ClassicSoundBanks";
import { ClassicSoundBank } from "../../core/ClassicSoundBank";
import { Clef } from "../../music/pitch/Clef";
import { Note } from "../../music/pitch/Note";
import { LowNotesAndAudio } from "../custom/LowNotesAndAudio";

const { AddOctaveToAllNotes, AddOctaveToLowNotes, NoAudioForAllNotes } = LowNotesAndAudio;

/** The note that is played once a note was read rightly. Absent when the instruments have no such note. */
export function getHeardNote(
  note: Note,
  clef: Clef,
  lowNotes: LowNotesAndAudio,
  bank: ClassicSoundBank,
): Note | undefined {
  if (lowNotes === NoAudioForAllNotes) return undefined;
  const isRaised = lowNotes === AddOctaveToAllNotes || (lowNotes === AddOctaveToLowNotes && isTooLowToHear(note));
  // A guitar sounds an octave below its treble clef.
  const isLowered = bank === ClassicSoundBank.Guitar && clef === Clef.TrebleClef;
  const octaves = Number(isRaised) - Number(isLowered);
  if (!classicOctaves.includes(note.getSoundingOctave() + octaves)) return undefined;
  return new Note(note.getNote(), note.getAlteration(), note.getOctave() + octaves);
}

/** The instruments begin at C2, which leaves out C flat 2. */
export function isTooLowToHear(note: Note): boolean {
  return note.getSoundingOctave() < classicOctaves[0]!;
}
