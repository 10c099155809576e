/** Answers the next question of a drill without having heard or read it. */
type Guesser = (earlier: readonly string[]) => string | undefined;

function getMostFrequent(answers: readonly string[]): string | undefined {
  const counts = new Map<string, number>();
  for (const answer of answers) counts.set(answer, (counts.get(answer) ?? 0) + 1);
  return [...counts].sort(([, one], [, other]) => other - one)[0]?.[0];
}

const guessers: readonly Guesser[] = [
  // Always the same, always the most frequent, never the last
  (earlier) => earlier[0],
  getMostFrequent,
  (earlier) => getMostFrequent(earlier.filter((answer) => answer !== earlier.at(-1))),
  // The one that has not come for the longest time
  (earlier) => [...new Set(earlier.toReversed())].at(-1),
  // What usually follows the last one
  (earlier) => getMostFrequent(earlier.filter((_, place) => place > 0 && earlier[place - 1] === earlier.at(-1))),
];

/** How often the luckiest of them is wrong in a run. */
export function countWrongGuesses(answers: readonly string[]): number {
  const countWrong = (guess: Guesser) =>
    answers.filter((answer, place) => guess(answers.slice(0, place)) !== answer).length;
  return Math.min(...guessers.map(countWrong));
}
