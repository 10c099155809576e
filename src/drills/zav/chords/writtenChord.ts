import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import type { Note } from "../../../music/pitch/Note";
import { buildChord, closePosition, type AskedChord } from "../questions/chordQuestion";
import type { Phrase } from "../Phrase";

/** A chord that is read, or that the user has to write. */
export interface WrittenChord extends AskedChord {
  /** In close position, from the bass upwards. */
  readonly notes: readonly Note[];
}

/** Gives nothing for a chord that cannot be written on its root. */
export function writeChord(asked: AskedChord): WrittenChord | undefined {
  const { chord, root, inversion } = asked;
  const notes = buildChord((output) => chord.getPosition(root, inversion, closePosition, output));
  return notes && { ...asked, notes };
}

/** How a written chord sounds once the answer is right. */
export function getWrittenPhrase({ notes }: WrittenChord): Phrase {
  return { notes, speed: AppConfig[AppId.ZAV].arpeggiationSpeed };
}

export function isSpelledAlike(notes: readonly Note[], others: readonly Note[]): boolean {
  return notes.length === others.length && notes.every((note, place) => others[place]?.equals(note));
}
