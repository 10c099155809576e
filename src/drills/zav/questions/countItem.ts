import type { DrillItemStatistics, Split } from "../../run/DrillItemStatistics";

/** Counts an answer on an interval, chord, scale or degree, and again under each of the `splits` that it belongs to. */
export function countItem(
  items: Record<string, DrillItemStatistics>,
  { key, name, sortOrder }: { key: string | number; name: string; sortOrder: number },
  isCorrect: boolean,
  splits: readonly Split[] = [],
): void {
  const item = (items[key] ??= { name, sortOrder, right: 0, wrong: 0 });
  item[isCorrect ? "right" : "wrong"]++;
  for (const split of splits) {
    const right = item[`${split}_right`] ?? 0;
    const wrong = item[`${split}_wrong`] ?? 0;
    item[`${split}_right`] = isCorrect ? right + 1 : right;
    item[`${split}_wrong`] = isCorrect ? wrong : wrong + 1;
  }
}
