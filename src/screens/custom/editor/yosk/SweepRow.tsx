import { useRef, useState, type KeyboardEvent, type PointerEvent, type ReactNode } from "react";
import {
  applySweep,
  endSweep,
  extendSweep,
  getColumnAt,
  isInsideRow,
  startSweep,
  type RowPoint,
  type SelectableRow,
  type Sweep,
} from "../../../../training/editor/yosk/sweep";

interface SweepRowProps<Item> {
  label: string;
  row: SelectableRow<Item>;
  nameItem: (item: Item) => string;
  onNewState: (selected: Item[]) => void;
  /** The staff, which gives the row its size. */
  children: ReactNode;
}

/**
 * Lets the items on a staff be selected by a click or in one drag. For the keyboard the row is one stop: arrows move in
 * it, Space and Enter select, and arrows with Shift take the state of an item along to the next.
 */
export function SweepRow<Item extends number>(props: SweepRowProps<Item>) {
  const { label, row, nameItem, onNewState, children } = props;
  const [shownSweep, showSweep] = useState<Sweep>();
  // The pointer can be released before its last move has been drawn.
  const sweep = useRef<Sweep>(undefined);
  const setSweep = (next?: Sweep) => showSweep((sweep.current = next));
  const [tabStop, setTabStop] = useState(0);

  const press = (event: PointerEvent) => {
    if (event.button !== 0) return;
    // Captured, the pointer tells where it has left the row, and its click does not reach the item a second time.
    event.currentTarget.setPointerCapture(event.pointerId);
    setSweep(startSweep(row, getColumnAt(row, locate(event))));
  };
  const release = (event: PointerEvent) => {
    const selected = sweep.current && endSweep(row, sweep.current, locate(event));
    setSweep(undefined);
    if (selected) onNewState(selected);
  };
  const move = (event: PointerEvent) => {
    if (!sweep.current) return;
    const point = locate(event);
    if (isInsideRow(point)) setSweep(extendSweep(sweep.current, getColumnAt(row, point)));
    else release(event);
  };

  const moveFocus = (event: KeyboardEvent, from: number) => {
    const to = { ArrowLeft: from - 1, ArrowRight: from + 1, Home: 0, End: row.items.length - 1 }[event.key];
    // With Alt the arrows lead to the other steps.
    if (to === undefined || event.altKey || event.ctrlKey || event.metaKey) return;
    event.preventDefault();
    event.currentTarget.parentElement?.querySelectorAll("button")[to]?.focus();
    if (!event.shiftKey) return;
    const selects = row.selected.includes(row.items[from]!);
    onNewState(applySweep(row, extendSweep({ selects, first: from, last: from }, to)));
  };

  const shown = shownSweep ? applySweep(row, shownSweep) : row.selected;
  return (
    <div
      className="SweepRow"
      role="toolbar"
      aria-label={label}
      onPointerDown={press}
      onPointerMove={move}
      onPointerUp={release}
      onPointerCancel={() => setSweep(undefined)}
    >
      <div className="SweepRow__Columns">
        {row.items.map((item, column) => (
          <button
            key={item}
            type="button"
            className="StaffChoice"
            title={nameItem(item)}
            aria-label={nameItem(item)}
            aria-pressed={shown.includes(item)}
            tabIndex={column === tabStop ? 0 : -1}
            onFocus={() => setTabStop(column)}
            onKeyDown={(event) => moveFocus(event, column)}
            // A key counts no clicks.
            onClick={({ detail }) => detail === 0 && onNewState(applySweep(row, startSweep(row, column)))}
          />
        ))}
      </div>
      {children}
    </div>
  );
}

function locate({ currentTarget, clientX, clientY }: PointerEvent): RowPoint {
  const { left, top, width, height } = currentTarget.getBoundingClientRect();
  return { x: (clientX - left) / width, y: (clientY - top) / height };
}
