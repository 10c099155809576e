import { listRange } from "../../../core/utils/listNumbers";
import type { Interval } from "../../../music/pitch/Interval";
import { IntervalNumber } from "../../../music/pitch/IntervalNumber";
import { Note } from "../../../music/pitch/Note";
import { Direction } from "../Direction";
import { getRandomNote } from "../questions/getRandomNote";
import { spell } from "../questions/intervalQuestion";
import { moveByOctaves } from "../questions/moveByOctaves";
import { questionRoots } from "../questions/questionRoots";
import { PlayMode } from "../PlayMode";
import type { RandomInt } from "../../../core/utils/RandomInt";
import type { IntervalRecognitionConfig, OctaveRange } from "../ZAVDrillConfig";

/** The limits between which the notes of an interval may lie. */
interface IntervalPlace extends OctaveRange {
  /** Without one, every interval has a root of its own. */
  readonly fixedRoot?: Note;
  /** An interval smaller than an octave may be widened by whole ones. */
  readonly compound: boolean;
}

export interface PlacedInterval {
  readonly root: Note;
  /** In the order in which they are heard. */
  readonly notes: readonly [Note, Note];
  /** How many octaves they lie further apart than the interval says. */
  readonly addedOctaves: number;
}

/**
 * Wide intervals fit on few roots. With one try they would hardly ever come. If all roots were tried, the widest would come
 * often, and always with the same two notes.
 */
const triesToWiden = 10;

/** Finds the notes of an interval. Gives nothing when they do not find room. */
export function placeInterval(
  interval: Interval,
  direction: Direction,
  place: IntervalPlace,
  randomInt: RandomInt,
): PlacedInterval | undefined {
  const isWidened = place.compound && canBeWidened(interval) && randomInt(2) === 0;
  for (let tries = 0; isWidened && tries < triesToWiden; tries++) {
    const wide = findRoom(interval, direction, place, 1, randomInt);
    if (wide) return wide;
  }
  return findRoom(interval, direction, place, 0, randomInt);
}

/** With at least one added octave, there may be as many as fit. */
function findRoom(
  interval: Interval,
  direction: Direction,
  { octave1, octave2, fixedRoot }: IntervalPlace,
  leastOctaves: 0 | 1,
  randomInt: RandomInt,
): PlacedInterval | undefined {
  const isDescending = direction === Direction.Down;
  // On a free root, what goes down is built upwards too and heard from its upper note.
  const side = fixedRoot && isDescending ? Direction.Down : Direction.Up;
  let root = fixedRoot ?? getRandomNote(octave1, octave2, randomInt);
  let other = spell(root, interval, side);
  if (!other) return undefined;
  if (!fixedRoot && other.getSoundingOctave() > octave2) {
    root = moveByOctaves(root, -1);
    other = moveByOctaves(other, -1);
  }
  const octave = other.getSoundingOctave();
  if (root.getSoundingOctave() < octave1 || octave < octave1 || octave > octave2) return undefined;

  const room = side === Direction.Down ? octave - octave1 : octave2 - octave;
  if (room < leastOctaves) return undefined;
  const addedOctaves = leastOctaves && leastOctaves + randomInt(room);
  other = moveByOctaves(other, side === Direction.Down ? -addedOctaves : addedOctaves);
  return { root, addedOctaves, notes: isDescending && !fixedRoot ? [other, root] : [root, other] };
}

const canBeWidened = (interval: Interval) => interval.getNumber() < IntervalNumber.Octave;

/**
 * The root of a whole drill. Every interval has to find room beside it, before it finds room on both sides, and before one
 * can be widened.
 */
export function drawFixedRoot(config: IntervalRecognitionConfig, randomInt: RandomInt): Note {
  const { intervals, octave1, octave2, compound } = config;
  const sides = getSides(config);
  /** An interval is there once for each side on which it can be played. */
  const listPlayable = (root: Note, addedOctaves: 0 | 1) =>
    intervals.flatMap((interval) =>
      sides.flatMap((side) => {
        const octave = spell(root, interval, side)?.getSoundingOctave() ?? -Infinity;
        const goal = side === Direction.Down ? octave - addedOctaves : octave + addedOctaves;
        return goal >= octave1 && goal <= octave2 ? [interval] : [];
      }),
    );

  let roots = questionRoots.flatMap(([letter, alteration]) =>
    listRange(octave1, octave2).map((octave) => new Note(letter, alteration, octave)),
  );
  const keepBest = (rate: (root: Note) => number) => {
    const best = Math.max(...roots.map(rate));
    roots = roots.filter((root) => rate(root) === best);
  };
  keepBest((root) => new Set(listPlayable(root, 0)).size);
  keepBest((root) => listPlayable(root, 0).length);
  // One of them is enough: all may find room on a single root, on which every run would begin.
  if (compound) keepBest((root) => Math.min(1, listPlayable(root, 1).length));
  return roots[randomInt(roots.length)]!;
}

/** Two octaves are too narrow for wide intervals on both sides of a fixed root. */
export function canWidenOnFixedRoot(config: OctaveRange & Pick<IntervalRecognitionConfig, "mode" | "direction">) {
  return getSides(config).length === 1 || config.octave2 - config.octave1 > 1;
}

/** On which sides of a fixed root the other notes come to lie. Those that sound together with it are always above. */
function getSides({ mode, direction }: Pick<IntervalRecognitionConfig, "mode" | "direction">): Direction[] {
  const { Up, Down, Both } = Direction;
  if (mode === PlayMode.Harmonic || direction === Up) return [Up];
  return direction === Both || mode === PlayMode.Both ? [Up, Down] : [Down];
}
