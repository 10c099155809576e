/** Why the editor does not go on: a text of the namespace "custom_drills", and what its placeholders stand for. */
export interface EditorWarning {
  readonly key: string;
  readonly values?: Readonly<Record<string, string | number>>;
}
