/** Whole and never rounded up: 100 is reached with the last one only. */
export function getPercentage(done: number, total: number): number {
  return total > 0 ? Math.trunc((done * 100) / total) : 0;
}
