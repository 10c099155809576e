// @vitest-environment jsdom
import { fireEvent, render, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, test } from "vitest";
import { SweepRow } from "./SweepRow";

function Row() {
  const [selected, setSelected] = useState([4]);
  return (
    <SweepRow label="Notes" row={{ items: [1, 2, 3, 4], selected }} nameItem={String} onNewState={setSelected}>
      <output>{selected.join("")}</output>
    </SweepRow>
  );
}

/** Its columns are 10 pixels wide. */
function showRow() {
  render(<Row />);
  const row = screen.getByRole("toolbar");
  row.getBoundingClientRect = () => new DOMRect(0, 0, 40, 20);
  row.setPointerCapture = () => {};
  return row;
}

const item = (name: string) => screen.getByRole("button", { name });
const getShown = () =>
  screen
    .queryAllByRole("button", { pressed: true })
    .map(({ title }) => title)
    .join("");
const getReported = () => screen.getByRole("status").textContent;

test.each([
  { end: "released", clientY: 10, selected: "124" },
  { end: "taken out below", clientY: 25, selected: "4" },
])("a drag is shown while it lasts, and leaves $selected when it is $end", ({ clientY, selected }) => {
  const row = showRow();
  fireEvent.pointerDown(row, { clientX: 5, clientY: 10 });
  fireEvent.pointerMove(row, { clientX: 15, clientY: 10 });
  expect([getShown(), getReported()]).toEqual(["124", "4"]);
  fireEvent.pointerMove(row, { clientX: 15, clientY });
  fireEvent.pointerUp(row, { clientX: 15, clientY: 10 });
  fireEvent.click(item("2"), { detail: 1 });
  expect([getShown(), getReported()]).toEqual([selected, selected]);
});

test("the keyboard moves along the row and selects, but leaves Alt and an arrow to the editor", () => {
  showRow();
  const press = (key: string, modifiers = {}) => fireEvent.keyDown(document.activeElement!, { key, ...modifiers });
  item("1").focus();
  press("ArrowLeft");
  fireEvent.click(document.activeElement!, { detail: 0 });
  press("ArrowRight", { shiftKey: true });
  press("ArrowRight");
  expect(getReported()).toBe("124");
  expect(screen.getAllByRole("button").filter(({ tabIndex }) => tabIndex === 0)).toEqual([item("3")]);
  press("End", { shiftKey: true });
  expect(getReported()).toBe("12");
  expect(press("ArrowLeft", { altKey: true })).toBe(true);
  expect(document.activeElement).toBe(item("4"));
});
