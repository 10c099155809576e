export interface SelectEntry<Value> {
  value: Value;
  /** Markup, like the labels of groups. */
  label: string;
}

export interface SelectGroup<Value> {
  label: string;
  values: readonly SelectEntry<Value>[];
}

export type SelectEntries<Value> = readonly (SelectEntry<Value> | SelectGroup<Value>)[];

export const isGroup = <Value>(entry: SelectEntry<Value> | SelectGroup<Value>): entry is SelectGroup<Value> =>
  "values" in entry;

export function labelOf<Value>(value: Value, entries: SelectEntries<Value>): string | undefined {
  const choices = entries.flatMap((entry) => (isGroup(entry) ? entry.values : entry));
  return choices.find((choice) => choice.value === value)?.label;
}
