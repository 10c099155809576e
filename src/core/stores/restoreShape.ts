function kindOf(value: unknown): string {
  if (value === null) return "null";
  return Array.isArray(value) ? "list" : typeof value;
}

/**
 * A stored state in the shape of a fresh one. A single value of the wrong kind becomes the fresh value: JSON writes an
 * infinite score as null, which must not cost all other results. Throws when a record or a list is none, because much
 * has been lost then. Members that only one of the two has stay as they are.
 */
export function restoreShape<Value>(stored: unknown, fresh: Value, path = "state"): Value {
  if (fresh === undefined || fresh === null) return stored as Value;
  const kind = kindOf(fresh);
  if (kindOf(stored) !== kind) {
    if (typeof fresh !== "object") return fresh;
    throw new Error(`The stored ${path} is ${kindOf(stored)} in place of ${kind}`);
  }
  if (kind !== "object") return stored as Value;
  const members = Object.entries(stored as object).map(([key, value]) => [
    key,
    Object.hasOwn(fresh, key) ? restoreShape(value, fresh[key as keyof Value], `${path}.${key}`) : value,
  ]);
  return Object.fromEntries(members) as Value;
}
