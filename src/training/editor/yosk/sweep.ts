import { clamp } from "../../../core/utils/numbers";

/** Items side by side in columns of one width, and those of them that are selected. */
export interface SelectableRow<Item> {
  readonly items: readonly Item[];
  readonly selected: readonly Item[];
}

/** Where the pointer is, in shares of the row's width and height: it is inside from 0 to just below 1. */
export interface RowPoint {
  readonly x: number;
  readonly y: number;
}

/**
 * A press and drag along a row, which selects or deselects all columns that it has passed. They are kept as a stretch,
 * because a quick hand crosses several of them between two reports of the pointer.
 */
export interface Sweep {
  readonly selects: boolean;
  readonly first: number;
  readonly last: number;
}

const isWithin = (share: number) => share >= 0 && share < 1;

export const isInsideRow = ({ x, y }: RowPoint): boolean => isWithin(x) && isWithin(y);

/** The nearest one, for a point beside the row. */
export function getColumnAt({ items }: SelectableRow<unknown>, { x }: RowPoint): number {
  return clamp(Math.floor(x * items.length), 0, items.length - 1);
}

/** A sweep does to all items what a click would do to its first. */
export function startSweep<Item>({ items, selected }: SelectableRow<Item>, column: number): Sweep {
  return { selects: !selected.includes(items[column]!), first: column, last: column };
}

export function extendSweep({ selects, first, last }: Sweep, column: number): Sweep {
  return { selects, first: Math.min(first, column), last: Math.max(last, column) };
}

/** The selection as a sweep would leave it, in the order of the row. */
export function applySweep<Item>({ items, selected }: SelectableRow<Item>, { selects, first, last }: Sweep): Item[] {
  return items.filter((item, column) => (column >= first && column <= last ? selects : selected.includes(item)));
}

/**
 * The new selection when the pointer is released or leaves the row, or none if the user has thought better of it.
 * Running over an end of the row counts once several items have changed; slipping off a single one does not.
 */
export function endSweep<Item>(row: SelectableRow<Item>, sweep: Sweep, point: RowPoint): Item[] | undefined {
  const passed = row.items.slice(sweep.first, sweep.last + 1);
  const changed = passed.filter((item) => row.selected.includes(item) !== sweep.selects);
  const counts = isInsideRow(point) || (isWithin(point.y) && changed.length > 1);
  return counts ? applySweep(row, extendSweep(sweep, getColumnAt(row, point))) : undefined;
}
