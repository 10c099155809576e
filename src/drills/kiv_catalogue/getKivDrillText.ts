import { AppId } from "../../core/AppId";
import { getString } from "../../core/texts/getString";
import { kivDrillTextNumbers } from "./kivDrillTextNumbers";

/** The text on the card of a classic drill. */
export function getKivDrillText(level: number, chapter: number, drill: number): string {
  const written = kivDrillTextNumbers[level - 1]![chapter - 1]![drill - 1]!;
  return getString(`level${level}_chapter${chapter}_drill${written}`, `drills_level${level}`, AppId.KIV);
}
