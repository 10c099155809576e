/** Breaks a title into lines of about the same length. Gives fewer lines where there are too few words. */
export function smartSplit(text: string, lines: number): string {
  let broken = "";
  let rest = text;
  for (let linesAfter = lines - 1; linesAfter > 0; linesAfter--) {
    const space = findBalancedBreak(rest, linesAfter);
    if (space === -1) break;
    broken += `${rest.slice(0, space)}\n`;
    rest = rest.slice(space + 1);
  }
  return broken + rest;
}

/** The space at which a line must end for as many lines as given to share what follows it. */
function findBalancedBreak(text: string, linesAfter: number): number {
  let best = -1;
  let bestImbalance = Infinity;
  for (let space = text.indexOf(" "); space !== -1; space = text.indexOf(" ", space + 1)) {
    const imbalance = Math.abs(linesAfter * space - (text.length - 1 - space));
    if (bestImbalance <= imbalance) return best;
    best = space;
    bestImbalance = imbalance;
  }
  // The last space would leave a single word to the next line: the title looks better without that break.
  return -1;
}

/** Breaks a title so that its lines grow or shrink like steps, when that comes close to the wanted number of lines. */
export function staircaseSplit(text: string, maxLengthPerLine: number, idealNumberOfLines: number): string {
  const title = text.trim();
  if (title.length <= maxLengthPerLine) return title;
  const words = title.split(" ");
  const descending = fillLines(words, maxLengthPerLine, true);
  // Built from its last word upwards, then turned round.
  const ascending = fillLines(words.toReversed(), maxLengthPerLine, true);
  const plain = fillLines(words, maxLengthPerLine, false);

  const layouts = [
    { lines: descending, isValid: isStaircase(descending) },
    { lines: ascending.map(reverseWords).reverse(), isValid: isStaircase(ascending) },
    { lines: plain, isValid: true },
  ];
  const distance = ({ lines, isValid }: (typeof layouts)[number]) =>
    isValid ? Math.abs(lines.length - idealNumberOfLines) : Infinity;
  return layouts.reduce((best, layout) => (distance(layout) < distance(best) ? layout : best)).lines.join("\n");
}

function reverseWords(line: string): string {
  return line.split(" ").reverse().join(" ");
}

/** Each line takes as many words as fit; when `narrowing`, no line may be longer than the one before it. */
function fillLines(words: readonly string[], maxLength: number, narrowing: boolean): string[] {
  const lines: string[] = [];
  let limit = maxLength;
  let line = words[0]!;
  for (const word of words.slice(1)) {
    if (line.length + 1 + word.length <= limit) {
      line += ` ${word}`;
    } else {
      lines.push(line);
      if (narrowing) limit = line.length;
      line = word;
    }
  }
  return [...lines, line];
}

/** One long word can spoil the steps. */
function isStaircase(lines: readonly string[]): boolean {
  return lines.every((line, i) => i === 0 || line.length <= lines[i - 1]!.length);
}
