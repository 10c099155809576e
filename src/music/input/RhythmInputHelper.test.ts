/*
 * Drives the input helper through its public methods against a real staff and checks three things:
 * the returned boolean, the calls to the listener and the bars as text. Most tests attach no view,
 * so edits change the staff while drawing and cursor placement return early. The last test
 * supplies a renderer, a place and a cursor element, and follows positions between canvas pixels
 * and window coordinates. The cursor carries over from call to call, so the steps within a test
 * depend on their order.
 */
import { expect, test, vi } from "vitest";
import { Bar } from "../rhythm/Bar";
import { NoteValue } from "../rhythm/NoteValue";
import { TimeSignature } from "../rhythm/TimeSignature";
import { Tuplet } from "../rhythm/Tuplet";
import type { PositionedStaff } from "../staff/PositionedStaff";
import { layOut, staffOf } from "../staff/staffForTests";
import type { StaffRenderer } from "../staff/StaffRenderer";
import { CantAddElementReason } from "./CantAddElementReason";
import { RhythmInputHelper } from "./RhythmInputHelper";

/**
 * The mocked `onCantAddElement` returns undefined, not true, so a refused input makes the helper
 * return false.
 */
function setUp(bars: readonly string[], isActive = () => true) {
  const listener = {
    shouldRhythmInputHelperBeActive: vi.fn(isActive),
    onElementAdded: vi.fn(),
    onElementRemoved: vi.fn(),
    onBarRemoved: vi.fn(),
    onCantAddElement: vi.fn(),
    onCorrectAtBeginningOfStaff: vi.fn(),
  };
  const staff = staffOf(bars);
  const helper = new RhythmInputHelper(listener);
  helper.setStaff(staff, true);
  return { listener, staff, helper };
}

const rhythmOf = (staff: PositionedStaff) => staff.getBars().map(({ elements }) => elements.join(" "));

test("what is refused is reported with its reason", () => {
  const { listener, staff, helper } = setUp(["2/4: 1/4B 1/4B"]);
  // With nothing before the cursor to dot, the editor gives undefined instead of false, and the
  // helper returns without telling the listener.
  expect(helper.onDotInput()).toBe(false);
  expect(listener.onCantAddElement).not.toHaveBeenCalled();
  expect(helper.onNoteValueInput(NoteValue.WHOLE)).toBe(false);
  expect(listener.onCantAddElement).toHaveBeenLastCalledWith(CantAddElementReason.Other, NoteValue.WHOLE, false);
  expect(helper.onNoteValueInput(NoteValue.HALF)).toBe(true);
  // The half note fills the 2/4 bar, so a dot has no room. The reason is `Other` although the
  // cursor is at the end, because `AtEndOfStaff` is given only when there is an element to report.
  expect(helper.onDotInput()).toBe(false);
  expect(listener.onCantAddElement).toHaveBeenLastCalledWith(CantAddElementReason.Other, undefined, false);
  expect(helper.onTupletInput(Tuplet.EIGHTH_3_2, true)).toBe(false);
  expect(listener.onCantAddElement).toHaveBeenLastCalledWith(
    CantAddElementReason.AtEndOfStaff,
    Tuplet.EIGHTH_3_2,
    true,
  );
  expect(rhythmOf(staff)).toEqual(["1/2"]);
  expect(listener.onElementAdded).toHaveBeenCalledTimes(1);
});

test("a staff of 20 note values takes one more and no other", () => {
  const sixteen = Array(16).fill("1/16").join(" ");
  // Blanks count too: 16 + 4 = 20. The limit is compared before writing, and 20 > 20 is false, so
  // one eighth goes in. It splits the blank quarter in two, which makes 21, and the next is
  // refused.
  const { listener, helper } = setUp([`4/4: ${sixteen}`, "1/4 1/4 1/4 1/4B"]);
  helper.moveCursorAtEndOfStaff();
  helper.onMovementInput("left");
  expect(helper.onNoteValueInput(NoteValue.EIGHTH)).toBe(true);
  expect(helper.onNoteValueInput(NoteValue.EIGHTH)).toBe(false);
  expect(listener.onCantAddElement).toHaveBeenCalledWith(
    CantAddElementReason.TooManyNoteValues,
    NoteValue.EIGHTH,
    false,
  );
});

test("a screen can add a bar for a refused note and enter it again at once", () => {
  const { listener, staff, helper } = setUp(["2/4: 1/2"]);
  // Enters the note again from inside the refusal. This works because the helper has finished with
  // its editor by then, and the end of the old bar is also the start of the new one.
  listener.onCantAddElement.mockImplementation((_reason, noteValue: NoteValue) => {
    const bar = new Bar(TimeSignature.TS_2_4);
    bar.clearAndFillWithBlanks();
    staff.addBar(bar);
    helper.onNoteValueInput(noteValue);
  });
  helper.moveCursorAtEndOfStaff();
  helper.onNoteValueInput(NoteValue.QUARTER);
  expect(rhythmOf(staff)).toEqual(["1/2", "1/4 1/4B"]);
});

test("a second tie at the same place takes the first away", () => {
  const { listener, staff, helper } = setUp(["2/4: 1/4 1/4"]);
  helper.onMovementInput("right");
  expect(helper.onTieInput()).toBe(true);
  expect(rhythmOf(staff)).toEqual(["1/4 TIE 1/4"]);
  // False here means that nothing was added, not that the input was refused: the listener hears of
  // a removal.
  expect(helper.onTieInput()).toBe(false);
  expect(rhythmOf(staff)).toEqual(["1/4 1/4"]);
  expect(listener.onElementRemoved).toHaveBeenCalledTimes(1);
});

test("erasing goes back bar by bar, to the start", () => {
  const { listener, staff, helper } = setUp(["2/4: 1/2", "1/4B 1/4B"]);
  helper.setAllowRemovingBars(true);
  helper.onMovementInput("right");
  // The cursor stands at the bar line, so the empty second bar goes first and the half note stays
  // until the next click.
  helper.onCorrectClick();
  expect(listener.onBarRemoved).toHaveBeenCalledTimes(1);
  helper.onCorrectClick();
  expect(rhythmOf(staff)).toEqual(["1/4B 1/4B"]);
  expect(listener.onCorrectAtBeginningOfStaff).not.toHaveBeenCalled();
  helper.onCorrectClick();
  expect(listener.onCorrectAtBeginningOfStaff).toHaveBeenCalledTimes(1);
});

test("while the screen does not want input, the keys only move the cursor", () => {
  let isActive = false;
  const { staff, helper } = setUp(["2/4: 1/4 1/4"], () => isActive);
  expect(helper.onMovementInput("right")).toBe(true);
  expect(helper.onMovementInput("down")).toBe(false);
  // Returns true without writing, since input that the screen does not want is not counted as
  // refused.
  expect(helper.onNoteValueInput(NoteValue.EIGHTH)).toBe(true);
  helper.onCorrectClick();
  expect(rhythmOf(staff)).toEqual(["1/4 1/4"]);
  isActive = true;
  // The earlier move still holds: the eighth replaces the second quarter, and a blank eighth fills
  // the rest.
  helper.onNoteValueInput(NoteValue.EIGHTH);
  expect(rhythmOf(staff)).toEqual(["1/4 1/8 1/8B"]);
});

test("the cursor is shown in front of the next note, also when the screen attaches its views only when it is asked", () => {
  const staff = staffOf(["2/4: 1/4 1/4"]);
  const view = { offsetWidth: 2, style: { display: "none", left: "", top: "", height: "" } };
  const renderer = { renderStaff: vi.fn(() => layOut(staff)) } as unknown as StaffRenderer;
  let zoom = 1;
  const place = {
    // An empty object is enough, but it must not be undefined, or the helper would skip the
    // renderer.
    getCanvasContext: () => ({}) as CanvasRenderingContext2D,
    getPixelRatio: () => 2,
    getPosition: () => ({ x: 10, y: 20, zoom }),
  };
  const helper = new RhythmInputHelper({
    shouldRhythmInputHelperBeActive() {
      // Attaching can make the helper ask again while this call still runs. The inner call then
      // finds the same four objects and returns, which ends the recursion.
      helper.setVariables(staff, renderer, place, view as unknown as HTMLElement);
      return true;
    },
  });
  helper.onNoteValueInput(NoteValue.QUARTER);
  const [firstX, secondX] = staff.getNoteValuePositions(0).map(({ x }) => x) as [number, number];
  const left = Number.parseFloat(view.style.left);
  expect(view.style.display).toBe("");
  expect(left).toBeGreaterThan(firstX / 2);
  expect(left).toBeLessThan(secondX / 2);

  // Both touches aim at the same canvas point. Here (firstX / 2) * 2 gives firstX and (40 - 20) *
  // 2 gives 40; at zoom 2 the factor is 2 / 2 = 1, so the distances from the corner must be twice
  // as long.
  helper.onUserStaffTouch({ clientX: 10 + firstX / 2, clientY: 40 });
  expect(Number.parseFloat(view.style.left)).toBeLessThan(firstX / 2);
  zoom = 2;
  helper.onUserStaffTouch({ clientX: 10 + (zoom * firstX) / 2, clientY: 60 });
  expect(Number.parseFloat(view.style.left), "on a staff that is seen larger").toBeLessThan(firstX / 2);
});
