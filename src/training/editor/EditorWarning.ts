import type { TextKey } from "../../core/texts/TextKey";

/** Why the editor does not go on: a text, and what its placeholders stand for. */
export interface EditorWarning {
  readonly key: TextKey<"custom_drills">;
  readonly values?: Readonly<Record<string, string | number>>;
}
