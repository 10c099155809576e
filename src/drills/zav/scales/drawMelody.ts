import type { Interval } from "../../../music/pitch/Interval";
import type { Note } from "../../../music/pitch/Note";
import type { MelodyRules } from "../configs/melodyRules";
import { moveByOctaves } from "../questions/moveByOctaves";
import { playableOctaves } from "../questions/playableOctaves";
import type { RandomInt } from "../../../core/utils/RandomInt";

/** A melody may begin with this many notes that go to and fro between two pitches. Later on, so many are too many. */
const longestAlternation = 5;

/**
 * Walks up and down the notes that `intervals` give above the tonic, octave by octave. Gives nothing when the walk gets stuck,
 * as it can where the instruments end.
 */
export function drawMelody(
  tonic: Note,
  intervals: readonly Interval[],
  { numberOfNotes, availableMoves, lowLimit, highLimit }: MelodyRules,
  randomInt: RandomInt,
): Note[] | undefined {
  const melody = [tonic];
  let position = 0;
  while (melody.length < numberOfNotes) {
    const steps = availableMoves
      .map((move) => position + move)
      .filter((goal) => goal >= lowLimit && goal <= highLimit)
      .flatMap((goal) => {
        const note = getNoteAt(goal, tonic, intervals);
        return note && !alternatesTooLong(melody, note) ? { goal, note } : [];
      });
    const step = steps[randomInt(steps.length)];
    if (!step) return undefined;
    position = step.goal;
    melody.push(step.note);
  }
  return melody;
}

/** Gives nothing beyond the notes of the instruments. */
function getNoteAt(position: number, tonic: Note, intervals: readonly Interval[]): Note | undefined {
  const notesPerOctave = intervals.length + 1;
  const octaves = Math.floor(position / notesPerOctave);
  const note = intervals[position - octaves * notesPerOctave - 1]?.addTo(tonic) ?? tonic;
  const { octave1, octave2 } = playableOctaves;
  const octave = note.getSoundingOctave() + octaves;
  return octave >= octave1 && octave <= octave2 ? moveByOctaves(note, octaves) : undefined;
}

function alternatesTooLong(melody: readonly Note[], note: Note): boolean {
  if (melody.length < longestAlternation) return false;
  const end = [...melody.slice(1 - longestAlternation), note];
  return end.every((other, place) => place < 2 || other.equals(end[place - 2]!));
}
