import { App } from "../../app/App";

/** With the digits grouped as the user's language does it. */
export function formatNumber(number: number): string {
  return number.toLocaleString(App.getTranslationHelper().getLocale());
}

/** No score leaves a blank, which keeps its line as high as the others. */
export function formatScore(score: number | undefined): string {
  return score ? formatNumber(score) : "\u00a0";
}
