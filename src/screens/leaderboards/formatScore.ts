import { formatGrouped } from "../../core/texts/formatNumbers";

/** No score leaves a blank, which keeps its line as high as the others. */
export function formatScore(score: number | undefined): string {
  return score ? formatGrouped(score) : "\u00a0";
}
