import type { Note } from "../../music/pitch/Note";
import { PlayMode } from "./PlayMode";

/** Notes as a drill lets them hear. */
export interface Phrase {
  readonly notes: readonly Note[];
  /** Ms from note to note; 0: they sound together. */
  readonly speed: number;
  /** Only the two modes that do both play the notes twice. */
  readonly mode?: PlayMode;
}

interface TimedNote {
  readonly note: Note;
  readonly startMs: number;
  /** Absent for a note that rings out. */
  readonly durationMs?: number;
}

/** Gives each note its time. With `sustains` it rings on under the next ones; else it ends when the next begins. */
export function timePhrase({ notes, speed, mode }: Phrase, sustains: boolean): TimedNote[] {
  const last = notes.length - 1;
  const chordAt = (startMs: number, durationMs?: number) => notes.map((note) => ({ note, startMs, durationMs }));
  const arpeggioAt = (startMs: number, getSustainedDuration: (place: number) => number | undefined) =>
    notes.map((note, place) => ({
      note,
      startMs: startMs + speed * place,
      durationMs: sustains || place === last ? getSustainedDuration(place) : speed,
    }));

  if (speed > 0 && mode === PlayMode.MelodicThenHarmonic) {
    const chordStart = speed * (notes.length + 2);
    return [...arpeggioAt(0, (place) => chordStart - speed * place), ...chordAt(chordStart)];
  }
  if (speed > 0 && mode === PlayMode.HarmonicThenMelodic) {
    return [...chordAt(0, speed * 4), ...arpeggioAt(speed * 4, () => undefined)];
  }
  return speed > 0 ? arpeggioAt(0, () => undefined) : chordAt(0);
}
