import { type Mark, rectangle } from "./Mark";
import type { StaffMetrics } from "./measureStaff";

/** From its left edge. One bar line crosses both staves. */
export function layoutBarLine(x: number, metrics: StaffMetrics, width = metrics.barLineWidth): Mark {
  const { lines, barLineHeight } = metrics;
  const top = lines[0]! - Math.floor(barLineHeight / 2);
  return rectangle(x, top, width, lines.at(-1)! - lines[0]! + barLineHeight);
}
