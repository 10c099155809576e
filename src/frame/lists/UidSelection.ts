export interface SelectionKeys {
  readonly shift: boolean;
  /** Command on macOS. */
  readonly ctrl: boolean;
}

/** The selection after a key, and the uid that the key has arrived at. */
export type KeyResult = readonly [selection: UidSelection, target: string];

/** The selected items of a list, as in a file manager. It never changes: every operation gives a new one. */
export class UidSelection {
  /** All that can be selected. */
  readonly uids: readonly string[];
  /** In the order of the list. */
  readonly selected: readonly string[];
  /** What has been selected and not taken back one by one since, the latest last. */
  private readonly recent: readonly string[];

  constructor(uids: readonly string[], selected: readonly string[] = [], recent: readonly string[] = []) {
    const [listed, chosen] = [new Set(uids), new Set(selected)];
    this.uids = uids;
    this.selected = uids.filter((uid) => chosen.has(uid));
    this.recent = recent.filter((uid) => listed.has(uid));
  }

  /** The item from which ranges and arrow keys start. */
  get anchor(): string | undefined {
    return this.recent.at(-1);
  }

  has(uid: string): boolean {
    return this.selected.includes(uid);
  }

  /** The items that an operation acts on: the selection, unless it was started on an item outside of it. */
  getTargets(uid?: string): readonly string[] {
    return uid === undefined || this.has(uid) ? this.selected : [uid];
  }

  /** The same selection in a list that has changed. */
  within(uids: readonly string[]): UidSelection {
    return new UidSelection(uids, this.selected, this.recent);
  }

  clear(): UidSelection {
    return new UidSelection(this.uids);
  }

  set(uids: readonly string[]): UidSelection {
    return new UidSelection(this.uids, uids, [...without(this.recent, uids), ...uids]);
  }

  private add(uids: readonly string[]): UidSelection {
    return new UidSelection(this.uids, [...this.selected, ...uids], [...without(this.recent, uids), ...uids]);
  }

  private remove(uids: readonly string[]): UidSelection {
    return new UidSelection(this.uids, without(this.selected, uids), without(this.recent, uids));
  }

  click(uid: string, { shift, ctrl }: SelectionKeys): UidSelection {
    if (shift) {
      const range = this.getRange(this.anchor ?? this.uids[0]!, uid);
      return ctrl ? this.add(range) : this.set(range);
    }
    if (ctrl) return this.has(uid) ? this.remove([uid]) : this.add([uid]);
    return this.selected.length === 1 && this.has(uid) ? this.clear() : this.set([uid]);
  }

  /** Selects what a rubber band touches, besides what is `kept`. */
  sweep(touched: readonly string[], kept: readonly string[]): UidSelection {
    const [left, entered] = [without(this.selected, [...touched, ...kept]), without(touched, this.selected)];
    return left.length + entered.length === 0 ? this : this.remove(left).add(entered);
  }

  /** Home is -1, End is 1. The list must not be empty. */
  jump(direction: -1 | 1, extend: boolean): KeyResult {
    const [first, last] = [this.uids[0]!, this.uids.at(-1)!];
    const [target, otherEnd] = direction < 0 ? [first, last] : [last, first];
    return [this.set(extend ? this.getRange(this.anchor ?? otherEnd, target) : [target]), target];
  }

  /** Up is -1, Down is 1. The list must not be empty. With `extend` the anchor is the moving end of a block. */
  step(direction: -1 | 1, extend: boolean): KeyResult {
    const { uids, selected, anchor } = this;
    const rearEnd = (list: readonly string[]) => list.at(direction < 0 ? -1 : 0)!;
    const next = (uid: string) => uids[uids.indexOf(uid) + direction];
    if (extend && selected.length > 1 && anchor === rearEnd(selected)) {
      const target = next(anchor)!;
      const isBlock = this.getRange(selected[0]!, selected.at(-1)!).length === selected.length;
      return [isBlock ? this.remove([anchor]) : this.set([anchor, target]), target];
    }
    const from = anchor ?? selected.at(-1)!;
    const target = selected.length === 0 ? rearEnd(uids) : next(from);
    if (target === undefined) return [this, from];
    return [extend ? this.add([target]) : this.set([target]), target];
  }

  /** All items from one to the other, both included, in the order of the list. */
  private getRange(one: string, other: string): string[] {
    const places = [this.uids.indexOf(one), this.uids.indexOf(other)];
    return this.uids.slice(Math.min(...places), Math.max(...places) + 1);
  }
}

function without(list: readonly string[], unwanted: readonly string[]): string[] {
  const set = new Set(unwanted);
  return list.filter((uid) => !set.has(uid));
}
