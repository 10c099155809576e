import type { MusicItem } from "../rhythm/MusicItem";
import type { NoteValue } from "../rhythm/NoteValue";
import type { Tuplet } from "../rhythm/Tuplet";
import type { PositionedStaff } from "../staff/PositionedStaff";
import type { StaffRenderer } from "../staff/StaffRenderer";
import { CantAddElementReason } from "./CantAddElementReason";
import { StaffEditor } from "./StaffEditor";

export const mostNoteValuesOnStaff = 20;

/** How a screen takes part when the user writes a rhythm: it may refuse edits, and hears of each. */
export interface RhythmInputListener {
  /** Asked before each edit and click. While it says no, only the keys still move the cursor. */
  shouldRhythmInputHelperBeActive(): boolean;
  onElementAdded?(): void;
  onElementRemoved?(): void;
  onBarRemoved?(): void;
  /**
   * The element is absent when it was a dot. A listener that adds a bar for it and enters it again, at once or later,
   * answers true: then it does not count as refused.
   */
  onCantAddElement?(
    reason: CantAddElementReason,
    element: NoteValue | Tuplet | undefined,
    isRestTuplet: boolean,
  ): boolean | void;
  /** There was nothing left to erase. */
  onCorrectAtBeginningOfStaff?(): void;
}

/** The place on the screen where the staff is drawn. */
interface StaffPlace {
  getCanvasContext(): CanvasRenderingContext2D | undefined;
  /** How many pixels of the canvas make a CSS pixel of the page around it. */
  getPixelRatio(): number;
  /** In the window, as pointers count. By `zoom` the staff is seen larger than it is laid out. */
  getPosition(): { readonly x: number; readonly y: number; readonly zoom?: number };
}

/**
 * Lets the user write on a staff with wheel, keyboard and pointer: passes the input to the editor, has the staff drawn
 * again after each edit, and moves the visible cursor over it.
 */
export class RhythmInputHelper {
  private readonly listener: RhythmInputListener | undefined;
  private readonly maximumNumberOfNoteValues: number;
  private allowRemovingBars = false;
  private staff: PositionedStaff | undefined;
  private staffRenderer: StaffRenderer | undefined;
  private staffView: StaffPlace | undefined;
  private inputCursorView: HTMLElement | undefined;
  private editor: StaffEditor | undefined;
  private onCursorMoved: (() => void) | undefined;

  constructor(listener?: RhythmInputListener, maximumNumberOfNoteValues = mostNoteValuesOnStaff) {
    this.listener = listener;
    this.maximumNumberOfNoteValues = maximumNumberOfNoteValues;
  }

  /** Sets whether erasing at a bar line may take away the empty bars behind it. */
  setAllowRemovingBars(allowRemovingBars: boolean): void {
    this.allowRemovingBars = allowRemovingBars;
  }

  /** Does nothing when all four are those that it has. */
  setVariables(
    staff: PositionedStaff,
    staffRenderer: StaffRenderer,
    staffView: StaffPlace,
    inputCursorView: HTMLElement,
    resetCursor = false,
  ): void {
    const isSame =
      staff === this.staff &&
      staffRenderer === this.staffRenderer &&
      staffView === this.staffView &&
      inputCursorView === this.inputCursorView;
    if (isSame) return;
    this.staffRenderer = staffRenderer;
    this.staffView = staffView;
    this.inputCursorView = inputCursorView;
    // Last, since it asks the listener, who may call this again.
    this.setStaff(staff, resetCursor);
  }

  setStaff(staff: PositionedStaff, resetCursor: boolean): void {
    this.staff = staff;
    staff.onRenderedAgain = () => this.updateInputCursorView();
    const previous = resetCursor ? undefined : this.editor;
    this.editor = staff.getNumberOfBars() > 0 ? new StaffEditor(staff, previous) : undefined;
    this.updateInputCursorView();
  }

  resetCursor(): void {
    if (this.staff) this.setStaff(this.staff, true);
  }

  renderStaff(): void {
    const context = this.staffView?.getCanvasContext();
    if (this.staff && context) this.staffRenderer?.renderStaff(this.staff, context);
  }

  /** Tells whether the key means something here, also when there is no way to go. */
  onMovementInput(direction: "left" | "right" | "up" | "down"): boolean {
    const editor = this.getEditor();
    if (!editor) return false;
    if (direction === "left") editor.moveLeft();
    else if (direction === "right") editor.moveRight();
    else if (editor.staff.isTwoStaffSystem()) editor.moveToStaff(direction === "down" ? 1 : 0);
    else return false;
    this.showMove();
    return true;
  }

  /** Calls `onMoved` whenever the user has written, erased or moved the cursor. Returns the way to end that. */
  watchCursor(onMoved: () => void): () => void {
    this.onCursorMoved = onMoved;
    return () => (this.onCursorMoved = undefined);
  }

  /** Nothing at the beginning of the staff. */
  getItemsBehindCursor(): readonly MusicItem[] {
    return this.getEditor()?.getItemsBehind() ?? [];
  }

  moveCursorAtEndOfStaff(): void {
    this.getEditor()?.moveToEnd();
    this.showMove();
  }

  /** For a rhythm that is opened to be corrected. */
  moveCursorBehindLastItem(): void {
    this.getEditor()?.moveBehindLastItem();
    this.showMove();
  }

  moveCursorAtBeginningOfStaff(): void {
    this.getEditor()?.moveToBeginning();
    this.showMove();
  }

  onUserStaffTouch({ clientX, clientY }: Pick<MouseEvent, "clientX" | "clientY">): void {
    const editor = this.getActiveEditor();
    if (!editor || !this.staffView) return;
    const { x, y, zoom = 1 } = this.staffView.getPosition();
    const canvasPixelsPerPixel = this.staffView.getPixelRatio() / zoom;
    editor.moveTo((clientX - x) * canvasPixelsPerPixel, (clientY - y) * canvasPixelsPerPixel);
    this.showMove();
  }

  // The operations that write return whether something was added. While the user may not write, nothing is refused, and
  // they return true.

  onNoteValueInput(noteValue: NoteValue): boolean {
    const editor = this.getActiveEditor();
    if (!editor) return true;
    if (editor.staff.getMaxNumberOfNoteValuesPerStaff() > this.maximumNumberOfNoteValues) {
      this.listener?.onCantAddElement?.(CantAddElementReason.TooManyNoteValues, noteValue, false);
      return false;
    }
    return this.finishInput(editor.addNoteValue(noteValue), noteValue);
  }

  onTupletInput(tuplet: Tuplet, isRestInput: boolean): boolean {
    const editor = this.getActiveEditor();
    if (!editor) return true;
    return this.finishInput(editor.addTuplet(tuplet, isRestInput), tuplet, isRestInput);
  }

  onDotInput(): boolean {
    return this.onDotsInput(2);
  }

  onDoubleDotInput(): boolean {
    return this.onDotsInput(3);
  }

  /** Adds a tie at the cursor or, where there is one already, takes it away. */
  onTieInput(): boolean {
    const editor = this.getActiveEditor();
    if (!editor) return true;
    if (editor.addTie()) return this.finishInput(true);
    editor.removeTie();
    this.listener?.onElementRemoved?.();
    this.showEdit();
    return false;
  }

  /** Erases what stands before the cursor. */
  onCorrectClick(): void {
    const editor = this.getActiveEditor();
    const { listener } = this;
    if (!editor) return;
    if (this.allowRemovingBars && editor.removeEmptyBars()) {
      listener?.onBarRemoved?.();
      this.showEdit();
    } else if (editor.erase()) {
      listener?.onElementRemoved?.();
      this.showEdit();
    } else if (editor.isAtBeginningOfStaff()) {
      listener?.onCorrectAtBeginningOfStaff?.();
    }
  }

  /** Puts the visible cursor where the next item will be written. */
  updateInputCursorView(): void {
    const { inputCursorView: view, staffView } = this;
    if (!view || !staffView) return;
    const editor = this.getEditor();
    const beat = editor?.staff.getBeatDataForBeat(1);
    if (!editor || !beat) {
      view.style.display = "none";
      return;
    }
    if (this.isActive()) view.style.display = "";
    const { staff } = editor;
    const isTwoStaffSystem = staff.isTwoStaffSystem();
    const staffDistance = isTwoStaffSystem ? staff.getVZero2ndStaff() - staff.getVZero() : 0;
    const boxHeight = beat.bottom - beat.top;
    const length = Math.trunc(boxHeight * (isTwoStaffSystem ? 0.9 : 0.85));
    const top = beat.top + (boxHeight - length) / 2 + editor.staffIndex * staffDistance;
    const pixelRatio = staffView.getPixelRatio();
    const left = editor.getCursorX() - Math.round((view.offsetWidth * pixelRatio) / 2);
    view.style.height = `${(length - staffDistance) / pixelRatio}px`;
    view.style.left = `${left / pixelRatio}px`;
    view.style.top = `${top / pixelRatio}px`;
  }

  private isActive(): boolean {
    return this.listener?.shouldRhythmInputHelperBeActive() ?? true;
  }

  /** Absent while there is no bar to write in. */
  private getEditor(): StaffEditor | undefined {
    if (!this.staff?.getNumberOfBars()) return undefined;
    this.editor ??= new StaffEditor(this.staff);
    this.editor.keepInStaff();
    return this.editor;
  }

  /** The listener is asked first: it may just then hand over the staff that is to be written on. */
  private getActiveEditor(): StaffEditor | undefined {
    return this.isActive() ? this.getEditor() : undefined;
  }

  private onDotsInput(dotted: 2 | 3): boolean {
    const editor = this.getActiveEditor();
    if (!editor) return true;
    const isChanged = editor.toggleDots(dotted);
    return isChanged === undefined ? false : this.finishInput(isChanged);
  }

  private finishInput(isAdded: boolean, element?: NoteValue | Tuplet, isRestTuplet = false): boolean {
    if (isAdded) {
      this.listener?.onElementAdded?.();
      this.showEdit();
      return true;
    }
    const isAtEnd = element && this.editor!.isAtEndOfStaff();
    const reason = isAtEnd ? CantAddElementReason.AtEndOfStaff : CantAddElementReason.Other;
    return this.listener?.onCantAddElement?.(reason, element, isRestTuplet) === true;
  }

  private showEdit(): void {
    this.staff!.done();
    this.renderStaff();
    this.showMove();
  }

  private showMove(): void {
    this.updateInputCursorView();
    this.onCursorMoved?.();
  }
}
