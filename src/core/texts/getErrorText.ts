import english from "../../../assets/texts/en/web.errors.json";
import { getString } from "./getString";

export type ErrorTextKey = keyof typeof english.all;

/** A failure may come before the texts have arrived, or keep them from arriving. It is then told in English. */
export function getErrorText(key: ErrorTextKey): string {
  const text = getString(key, "web");
  return text === key ? english.all[key] : text;
}
