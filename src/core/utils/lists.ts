/** Takes every occurrence of an item out of a list and tells how many there were. */
export function arrayRemove<Item>(list: Item[], item: Item): number {
  const lengthBefore = list.length;
  for (let i = list.length - 1; i >= 0; i--) {
    if (list[i] === item) list.splice(i, 1);
  }
  return lengthBefore - list.length;
}

/** Whether both lists are there and hold the same items in the same places. */
export function arrayEquals(a: readonly unknown[] | undefined, b: readonly unknown[] | undefined): boolean {
  return a !== undefined && a.length === b?.length && a.every((item, i) => item === b[i]);
}
