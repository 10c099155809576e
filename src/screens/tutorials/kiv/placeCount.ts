import type { PositionedStaff } from "../../../music/staff/PositionedStaff";

/** A word or part of one that is said on a note, or where a note would be. */
export interface CountedSyllable {
  readonly text: string;
  /** Said, but not played. Such ones stand in parentheses. */
  readonly isSilent: boolean;
  /** The middle of its place, in CSS pixels. */
  x: number;
}

/** The width of a letter, in CSS pixels. The silent ones are set smaller. */
const [letterWidth, silentLetterWidth] = [7.2, 6];
const leastGap = 2;

/**
 * Puts a count such as "1 (2)-and | 3-la-li" over the staff that it counts, which has to be drawn. Each word is a beat,
 * and its syllables share the beat equally.
 */
export function placeCount(count: string, staff: PositionedStaff, canvasPixelsPerPixel: number): CountedSyllable[] {
  const { timecodes } = staff.getElementTimecodes();
  const words = count.split(/ \| | /);
  let beatStart = 0;
  let isInParentheses = false;
  const syllables = staff.getBeatData()!.flatMap(({ duration }, beat) => {
    const said = words[beat]!.split("-").map((text, place, { length }) => {
      const isSilent = isInParentheses || text.startsWith("(");
      isInParentheses = isSilent && !text.endsWith(")");
      const x = staff.getTimecodeXPosition(timecodes, beatStart + (duration * place) / length);
      return { text, isSilent, x: x / canvasPixelsPerPixel };
    });
    beatStart += duration;
    return said;
  });
  moveApart(syllables);
  return syllables;
}

/** Moves syllables apart that would touch: the silent ones first, as the others should stay close to their notes. */
function moveApart(syllables: readonly CountedSyllable[]): void {
  const widthOf = ({ text, isSilent }: CountedSyllable) => text.length * (isSilent ? silentLetterWidth : letterWidth);
  const mobilityOf = ({ isSilent }: CountedSyllable) => (isSilent ? 1 : 0.1);
  // Each move may push a syllable against the next one. After so many passes all of them have found their places.
  for (let pass = 0; pass < 50; pass++) {
    for (const [index, next] of syllables.slice(1).entries()) {
      const previous = syllables[index]!;
      const distance = (widthOf(previous) + widthOf(next)) / 2 + leastGap;
      const overlap = Math.max(0, distance - (next.x - previous.x));
      const share = mobilityOf(next) / (mobilityOf(previous) + mobilityOf(next));
      previous.x -= overlap * (1 - share);
      next.x += overlap * share;
    }
  }
}
