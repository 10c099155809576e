import type { RandomInt } from "../../core/utils/RandomInt";
import type { Clef } from "../../music/pitch/Clef";
import { ClefPositions } from "../../music/pitch/ClefPositions";
import type { Note } from "../../music/pitch/Note";

/** The notes that somebody has chosen for a clef. */
interface ChosenNotes {
  readonly clef: Clef;
  /** The one in focus is there several times. */
  readonly pool: readonly Note[];
  /** Without those that have just come too often, and without one that would make a scale too long. */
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

/**
 * Draws the next note of a custom drill. The rule gives way only where the notes have gaps that are wider, for all of them have
 * to come, and in an order that nobody can foretell.
 */
export function drawChosenNote(
  { clef, pool, fresh, last, getCount }: ChosenNotes,
  { isSecondForced, widest }: StepRule,
  random: RandomInt,
): Note {
  const focus = pool.find((note, place) => pool.indexOf(note) < place);
  const chosen = [...new Set(pool)];
  // The one in focus counts, too: lying apart, it would otherwise have to wait until no note nearby is behind.
  const fewest = Math.min(...chosen.map(getCount));
  const counts = pool.filter((note) => note !== focus).map(getCount);
  const averageCount = counts.reduce((sum, count) => sum + count, 0) / counts.length;
  // Half of what its weight promises. With more, it would take turns with the only neighbour that a rule may leave it.
  const focusLead = (pool.length - counts.length) / 2;
  const isBehind = (note: Note) =>
    note === focus ? getCount(note) < focusLead * averageCount : getCount(note) === fewest;
  /** Half of the draws are between those that have come less often, so that even many notes come soon. */
  const draw = (notes: readonly Note[]): Note => {
    const due = notes.filter((note) => note === focus || isBehind(note));
    const drawn = due.length > 0 && random(2) === 0 ? due : notes;
    return drawn[random(drawn.length)]!;
  };
  // Two notes would take turns.
  if (chosen.length <= 2) return draw(fresh);
  if (!last) return draw(fresh.filter(isBehind));

  const getSteps = (note: Note) =>
    ClefPositions.getPositionOfNote(clef, note) - ClefPositions.getPositionOfNote(clef, last);
  const getDistance = (note: Note) => Math.abs(getSteps(note));
  const others = chosen.filter((note) => note !== last).sort((one, other) => getDistance(one) - getDistance(other));
  const nearest = getDistance(others[0]!);
  const isSecond = isSecondForced && nearest === 1;
  // Where all others lie farther away, the two nearest may follow. A single one could be foretold.
  const limit = nearest > widest ? getDistance(others[1]!) : widest;
  const reach = isSecond ? 1 : limit;

  const candidates = isSecond ? others.filter((note) => fresh.includes(note)) : fresh;
  const near = candidates.filter((note) => getDistance(note) <= reach);
  const goal = others.find(isBehind);
  if (!goal || near.some(isBehind)) return draw(near);
  // All notes nearby have come. The next one leads on to those that have not, over a gap if there is one.
  const isAhead = (note: Note) => Math.sign(getSteps(note)) === Math.sign(getSteps(goal));
  const farthest = Math.max(reach, getDistance(others.find(isAhead)!));
  const ahead = candidates.filter((note) => isAhead(note) && getDistance(note) <= farthest);
  return draw(ahead.length > 0 ? ahead : near);
}
