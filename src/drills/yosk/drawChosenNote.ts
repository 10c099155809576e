import type { RandomInt } from "../../core/utils/RandomInt";
import type { Clef } from "../../music/pitch/Clef";
import { ClefPositions } from "../../music/pitch/ClefPositions";
import type { Note } from "../../music/pitch/Note";

/** The notes that somebody has chosen for a clef. */
interface ChosenNotes {
  readonly clef: Clef;
  /** The one in focus is there several times. */
  readonly pool: readonly Note[];
  /** Without those that have just come too often. */
  readonly fresh: readonly Note[];
  /** None in a clef that has just come, which may begin anywhere. */
  readonly last?: Note;
  readonly getCount: (note: Note) => number;
}

/** How far the next note may lie from the last one. */
interface StepRule {
  readonly isSecondForced: boolean;
  /** In steps of the staff. */
  readonly widest: number;
}

/** The note in focus is to come at least so many times as often as any other. */
const focusLead = 1.5;

/**
 * Draws the next note of a custom drill. The rule holds as far as the notes allow it, for all of them have to come, and in an
 * order that nobody can foretell.
 */
export function drawChosenNote(
  { clef, pool, fresh, last, getCount }: ChosenNotes,
  { isSecondForced, widest }: StepRule,
  random: RandomInt,
): Note {
  const focus = pool.find((note, place) => pool.indexOf(note) < place);
  const counts = pool.filter((note) => note !== focus).map(getCount);
  const isBehind = (note: Note) =>
    note === focus ? getCount(note) < focusLead * Math.max(...counts) : getCount(note) === Math.min(...counts);
  /** Half of the draws are between those that have come less often, so that even many notes come soon. */
  const draw = (notes: readonly Note[]): Note => {
    const due = notes.filter((note) => note === focus || isBehind(note));
    const drawn = due.length > 0 && random(2) === 0 ? due : notes;
    return drawn[random(drawn.length)]!;
  };
  // Two notes would take turns.
  if (counts.length <= 2) return draw(fresh);
  if (!last) return draw(fresh.filter(isBehind));

  const getSteps = (note: Note) =>
    ClefPositions.getPositionOfNote(clef, note) - ClefPositions.getPositionOfNote(clef, last);
  const getDistance = (note: Note) => Math.abs(getSteps(note));
  const others = [...new Set(pool)]
    .filter((note) => note !== last)
    .sort((one, other) => getDistance(one) - getDistance(other));
  const numberOfSeconds = others.filter((note) => getDistance(note) === 1).length;
  // The only neighbour of the note in focus would come as often as that itself.
  const isSecond = isSecondForced && numberOfSeconds > (last === focus ? 1 : 0);
  if (!isSecond && widest === Infinity) return draw(fresh);

  const reach = isSecond ? 1 : Math.max(widest, getDistance(others[1]!));
  const candidates = isSecond ? others : pool.filter((note) => note !== last);
  const near = candidates.filter((note) => getDistance(note) <= reach || (note === focus && isBehind(note)));
  const goal = others.find(isBehind);
  if (!goal || near.some(isBehind)) return draw(near);
  // All notes nearby have come. The next one leads on to those that have not, over a gap if there is one.
  const ahead = others.filter((note) => Math.sign(getSteps(note)) === Math.sign(getSteps(goal)));
  const nearest = getDistance(ahead[0]!);
  // Few notes leave time to turn back. Without that, they would go up and down in scales.
  if (counts.length <= 10 && nearest <= reach && random(2) === 0) return draw(near);
  return draw(ahead.filter((note) => getDistance(note) <= Math.max(reach, nearest)));
}
