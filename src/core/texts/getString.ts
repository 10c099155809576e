import i18next from "i18next";
import { AppId } from "../AppId";
import type { TextKey, TextNamespace } from "./TextKey";

/**
 * The text of a key in the words of an app, its placeholders untouched. A key without a text, or whose texts are still
 * on their way, comes back itself.
 */
export function getString<Namespace extends TextNamespace>(
  key: TextKey<Namespace>,
  namespace: Namespace,
  app = AppId.ZAV,
): string {
  if (!i18next.language) return key;
  return i18next.t(key, { ns: `${app}-strings_${namespace}`, skipInterpolation: true });
}

/**
 * A text with its placeholders filled. Values are put in as they are, because the same text may end up in a tooltip or
 * in markup: what users wrote goes through `escapeMarkup` first when the result is shown as markup.
 */
export function formatString<Namespace extends TextNamespace>(
  key: TextKey<Namespace>,
  namespace: Namespace,
  values: Readonly<Record<string, string | number>> = {},
  app = AppId.ZAV,
): string {
  // Filled by a function and in one pass: a "$&" or a "{$name}" in somebody's name stays what it is.
  return getString(key, namespace, app).replace(/\{\$(\w+)\}/g, (placeholder, name: string) =>
    Object.hasOwn(values, name) ? String(values[name]) : placeholder,
  );
}
