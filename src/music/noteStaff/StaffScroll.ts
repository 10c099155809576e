import type { ScrollingStaffMetrics } from "./measureScrollingStaff";
import { getDistanceBefore, getSecondPlaceX } from "./noteDistances";
import type { ScrollingDrill } from "./ScrollingDrill";

/** In note spacings per second. Without it the spring would never quite arrive. */
const lowestSpeed = 0.2;
const fullStiffness = 5;
/** A cursor within so many note spacings of the right end makes the spring stiffer, by `hurry` for each of them. */
const hurryZone = 5;
const hurry = 24;
/** After a longer break between two frames the staff goes on from where it was seen last. */
const longestStepSeconds = 0.1;

/** Scrolls the notes: a spring pulls the note at the cursor to its resting place. */
export class StaffScroll {
  private readonly drill: ScrollingDrill;
  /** The staff jumps from note to note and does not glide. */
  private readonly isStatic: boolean;
  /** The note that is pulled: that at the cursor, or the last one when all are answered. -1 before the first. */
  index = -1;
  /** How far it still has to go. In note spacings, so that another size of the canvas changes nothing. */
  private remaining = 0;
  private speed = 0;

  constructor(drill: ScrollingDrill, isStatic: boolean) {
    this.drill = drill;
    this.isStatic = isStatic;
  }

  isAtRest(): boolean {
    return this.remaining === 0;
  }

  /** Whether the staff has scrolled as far as it ever will. */
  isAtEnd(metrics: ScrollingStaffMetrics): boolean {
    return this.isAtRest() && this.getPlacesPastEnd(metrics, this.index) >= 0;
  }

  /** The place of the pulled note, on a whole pixel. */
  getX(metrics: ScrollingStaffMetrics): number {
    return this.getRestingX(metrics, this.index) + Math.round(this.remaining * metrics.noteSpacing);
  }

  /** Hands the spring on to the note at the cursor. Nothing moves by that. */
  followCursor(metrics: ScrollingStaffMetrics): void {
    const { notes } = this.drill;
    const target = Math.min(notes.getCursorPosition(), notes.getNumberOfAddedNotes() - 1);
    if (this.index === target) return;
    // The first note comes in from beyond the end of the staff, and no later one is left further behind than that.
    const entrance = metrics.lastNoteX + getDistanceBefore(metrics, notes, target);
    let x = entrance;
    if (this.index >= 0 && notes.getDrillNoteAt(this.index)) {
      x = this.getX(metrics);
      for (let index = this.index + 1; index <= target; index++) x += getDistanceBefore(metrics, notes, index);
    }
    this.index = target;
    const distance = Math.min(x, entrance + metrics.noteSpacing) - this.getRestingX(metrics, target);
    this.remaining = Math.max(0, distance / metrics.noteSpacing);
  }

  /** Lets time pass. While the staff `isHeld`, the spring gathers speed but nothing moves. */
  advance(metrics: ScrollingStaffMetrics, elapsedNanos: number, isHeld: boolean): void {
    const seconds = Math.min(elapsedNanos / 1e9, longestStepSeconds);
    const stiffness = this.getStiffness(metrics);
    // Critically damped. The damping divides: subtracted, it would swing the speed about in a long frame.
    const speed = (this.speed + stiffness * this.remaining * seconds) / (1 + 2 * Math.sqrt(stiffness) * seconds);
    const note = this.drill.notes.getDrillNoteAt(this.index)!;
    this.speed = Math.max(speed, this.drill.isArcade ? note.arcadeMinimumSpeed : lowestSpeed);
    if (isHeld) return;
    if (this.isStatic) this.remaining = 0;
    else if (seconds > 0) {
      const step = Math.max(this.speed * seconds, 1 / metrics.noteSpacing);
      this.remaining = Math.max(0, this.remaining - step);
    }
  }

  /**
   * The first notes come in gently. After that a quick player must not push the cursor off the staff, where the next
   * answer would not be taken.
   */
  private getStiffness(metrics: ScrollingStaffMetrics): number {
    const stiffness = Math.min(fullStiffness, this.index + 2);
    if (this.index === 0) return stiffness;
    const depthInZone = hurryZone - (metrics.lastNoteX - this.getX(metrics)) / metrics.noteSpacing;
    return stiffness + hurry * Math.max(0, depthInZone);
  }

  /** The place where a note waits for its answer: the second, so that the note before it can still be seen. */
  private getRestingX(metrics: ScrollingStaffMetrics, index: number): number {
    const { notes } = this.drill;
    const note = notes.getDrillNoteAt(index)!;
    // A gliding staff lets the note before a new clef go, since the clef is on its way to the left.
    const keepsNoteBefore = note.isAKeySignatureChange || (this.isStatic && note.isAClefChange && index > 0);
    const secondPlace = getSecondPlaceX(metrics, note.keySignature);
    const x = keepsNoteBefore ? metrics.firstNoteX + getDistanceBefore(metrics, notes, index) : secondPlace;
    return Math.max(x, secondPlace + this.getPlacesPastEnd(metrics, index) * metrics.noteSpacing);
  }

  /**
   * Counts how many notes after the last one that moves the staff a note comes; below 0 before that. A drill in one
   * clef and key stops scrolling once its final bar is in view, and the cursor walks over the last notes.
   */
  private getPlacesPastEnd(metrics: ScrollingStaffMetrics, index: number): number {
    const { notes, totalNumberOfQuestions: total, multipleClefs, multipleKeySignatures } = this.drill;
    if (total <= 0) return -1;
    const placesPastLastNote = index - (total - 1);
    if (multipleClefs || multipleKeySignatures) return placesPastLastNote;
    const secondPlace = getSecondPlaceX(metrics, notes.getDrillNoteAt(index)!.keySignature);
    const room = metrics.right - metrics.finalBarWidth - metrics.finalBarSpacing - secondPlace;
    const placesWalked = Math.min(metrics.numberOfDisplayableNotes - 4, Math.floor(room / metrics.noteSpacing));
    return placesPastLastNote + Math.max(0, placesWalked);
  }
}
