import type { Interval } from "../../../music/pitch/Interval";
import { IntervalNumber } from "../../../music/pitch/IntervalNumber";
import type { Note } from "../../../music/pitch/Note";
import { Direction } from "../Direction";
import { drawUntil } from "../../../core/utils/drawUntil";
import { getRandomNote } from "../questions/getRandomNote";
import { spell } from "../questions/intervalQuestion";
import { moveByOctaves } from "../questions/moveByOctaves";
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

/** Finds the notes of an interval. Gives nothing when they do not find room. */
export function placeInterval(
  interval: Interval,
  direction: Direction,
  { octave1, octave2, fixedRoot, compound }: IntervalPlace,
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
  const addedOctaves = compound && interval.getNumber() < IntervalNumber.Octave ? randomInt(room + 1) : 0;
  other = moveByOctaves(other, side === Direction.Down ? -addedOctaves : addedOctaves);
  return { root, addedOctaves, notes: isDescending && !fixedRoot ? [other, root] : [root, other] };
}

/** A root from which the whole drill can be played, or at least some of it. */
export function drawFixedRoot(config: IntervalRecognitionConfig, randomInt: RandomInt): Note | undefined {
  const { intervals, octave1, octave2 } = config;
  const sides = getSides(config);
  const countSides = (root: Note, interval: Interval) =>
    sides.filter((side) => {
      const octave = spell(root, interval, side)?.getSoundingOctave() ?? 0;
      return octave >= octave1 && octave <= octave2;
    }).length;
  return drawUntil(
    () => {
      const root = getRandomNote(octave1, octave2, randomInt);
      return intervals.some((interval) => countSides(root, interval) > 0) ? root : undefined;
    },
    (root) =>
      intervals.every((interval) => {
        // Within two octaves, no root has room for an octave on both sides.
        const isTooWide = interval.getNumber() >= IntervalNumber.Octave && octave2 - octave1 <= 1;
        return countSides(root, interval) >= (isTooWide ? 1 : sides.length);
      }),
  );
}

/** On which sides of a fixed root the other notes come to lie. Those that sound together with it are always above. */
function getSides({ mode, direction }: IntervalRecognitionConfig): Direction[] {
  const { Up, Down, Both } = Direction;
  if (mode === PlayMode.Harmonic || direction === Up) return [Up];
  return direction === Both || mode === PlayMode.Both ? [Up, Down] : [Down];
}
