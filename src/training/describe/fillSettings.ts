import type { AppId } from "../../core/AppId";
import { formatString } from "../../core/texts/getString";
import type { TextKey } from "../../core/texts/TextKey";

/** Sets a value apart from the words around it. */
export type Highlight = (value: string | number) => string;

/** The values of a list of settings by the names of its placeholders; false for one that does not apply to the drill. */
type Settings = Readonly<Record<string, string | false>>;

const marker = "DELETE";

/**
 * Fills a text whose fields are divided by bars and which ends with a full stop, as in "Scales: {$scales}\n| questions:
 * {$questions}.". A field that does not apply is left out with its words.
 */
export function fillSettings(app: AppId, key: TextKey<"custom_drills">, settings: Settings): string {
  const values = Object.entries(settings).map(([name, value]) => [name, value === false ? marker : value]);
  const fields = formatString(key, "custom_drills", Object.fromEntries(values), app).split("|");
  const kept = fields.filter((field) => !field.includes(marker)).join("|");
  return fields.at(-1)!.includes(marker) ? `${kept.trimEnd()}.` : kept;
}

/** "a, b and c". */
export function enumerate(words: readonly string[], separator: string, lastSeparator: string): string {
  return words.length < 2 ? words.join("") : words.slice(0, -1).join(separator) + lastSeparator + words.at(-1)!;
}
