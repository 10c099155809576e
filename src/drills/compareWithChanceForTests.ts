/** What each run of a drill has asked, one question after the other. */
type Runs = readonly (readonly string[])[];

function getLongestRow(run: readonly string[]): number {
  let [longest, length] = [0, 0];
  for (const [place, question] of run.entries()) {
    length = question === run[place - 1] ? length + 1 : 1;
    longest = Math.max(longest, length);
  }
  return longest;
}

const countDifferent = (run: readonly string[]) => new Set(run).size;

const getAverage = (runs: Runs, measure: (run: readonly string[]) => number) =>
  runs.reduce((sum, run) => sum + measure(run), 0) / runs.length;

function getPercentage(runs: Runs, question: string): number {
  const asked = runs.flat();
  return (100 * asked.filter((other) => other === question).length) / asked.length;
}

/**
 * Names what pupils would find odd in a drill beside one in which chance alone draws the questions: some that come far too
 * often or hardly ever, the same one several times in a row, and too few different ones.
 */
export function findUnlikeChance(runs: Runs, byChance: Runs): string[] {
  const odd: string[] = [];
  const compare = (what: string, measure: (runs: Runs) => number, isOdd: (ours: number, usual: number) => boolean) => {
    const [ours, usual] = [measure(runs), measure(byChance)];
    if (isOdd(ours, usual)) odd.push(`${what}: ${ours.toFixed(1)} in place of ${usual.toFixed(1)}`);
  };
  for (const question of new Set([...runs, ...byChance].flat())) {
    compare(
      `percentage of ${question}`,
      (list) => getPercentage(list, question),
      (ours, usual) => ours > 1.7 * usual + 1 || ours < usual / 1.7 - 1,
    );
  }
  compare(
    "in a row",
    (list) => getAverage(list, getLongestRow),
    (ours, usual) => ours > usual + 1,
  );
  compare(
    "different ones",
    (list) => getAverage(list, countDifferent),
    (ours, usual) => ours < 0.9 * usual,
  );
  return odd;
}
