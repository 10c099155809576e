import { isMacOS } from "../../core/platform";
import type { SelectionKeys, UidSelection } from "./UidSelection";

/** The operations of a screen on its list. The uids are in the order of the list, and there is at least one. */
export interface ListOperations {
  open(uid: string): void;
  edit(uid: string): void;
  delete(uids: readonly string[]): void;
  cut(uids: readonly string[]): void;
  copy(uids: readonly string[]): void;
  /** Behind an item, or else at the end. */
  paste(after: string | undefined): void;
}

type Click = Pick<MouseEvent, "shiftKey" | "ctrlKey" | "metaKey" | "detail">;

export const getSelectionKeys = (click: Click): SelectionKeys => ({
  shift: click.shiftKey,
  ctrl: isMacOS ? click.metaKey : click.ctrlKey,
});

const isPlain = (click: Click) => !Object.values(getSelectionKeys(click)).includes(true);

/**
 * The actions that the user starts on a card or, without a uid, on the whole list. One object serves a list for as long
 * as it is shown, so that only the cards that change are drawn again.
 */
export class CardActions {
  private selection: UidSelection;
  private operations: ListOperations;
  private readonly select: (selection: UidSelection) => void;

  constructor(selection: UidSelection, operations: ListOperations, select: (selection: UidSelection) => void) {
    this.selection = selection;
    this.operations = operations;
    this.select = select;
  }

  /** After every draw of the list. */
  follow(selection: UidSelection, operations: ListOperations): void {
    this.selection = selection;
    this.operations = operations;
  }

  /** A click while nothing can be selected. */
  open(uid: string, click: Click): void {
    // The second click of a double click meets a card of the screen that the first has opened.
    if (click.detail <= 1) this.operations.open(uid);
  }

  edit(uid: string): void {
    this.operations.edit(uid);
  }

  click(uid: string, click: Click): void {
    // A click that counts no presses of a button was made with the keyboard.
    if (click.detail === 0 && isPlain(click)) this.operations.open(uid);
    else this.select(this.selection.click(uid, getSelectionKeys(click)));
  }

  doubleClick(uid: string, click: Click): void {
    if (isPlain(click)) this.operations.open(uid);
  }

  rightClick(uid: string): void {
    if (!this.selection.has(uid)) this.select(this.selection.set([uid]));
  }

  selectAll(): void {
    this.select(this.selection.set(this.selection.uids));
  }

  run(operation: "delete" | "cut" | "copy", uid?: string): void {
    const targets = this.selection.getTargets(uid);
    if (targets.length > 0) this.operations[operation](targets);
  }

  paste(uid?: string): void {
    this.operations.paste(uid ?? this.selection.selected.at(-1));
  }
}
