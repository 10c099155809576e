// @vitest-environment jsdom
import { act, cleanup, fireEvent, render, screen } from "@testing-library/react";
import { SnackbarProvider } from "notistack";
import { MemoryRouter } from "react-router";
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { displaySnack } from "../../core/snacks";
import { AppThemeProvider } from "./AppThemeProvider";
import { SnackQueueRegistration } from "./SnackQueueRegistration";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

const wait = (seconds: number) => act(() => void vi.advanceTimersByTime(1000 * seconds));
const pressTab = () => fireEvent.keyDown(document.activeElement!, { key: "Tab" });

function openCard(): HTMLElement {
  render(
    <MemoryRouter>
      <AppThemeProvider>
        <SnackbarProvider>
          <SnackQueueRegistration />
          <button>Card</button>
        </SnackbarProvider>
      </AppThemeProvider>
    </MemoryRouter>,
  );
  const card = screen.getByText("Card");
  card.focus();
  return card;
}

function addField(): HTMLElement {
  const field = document.body.appendChild(document.createElement("input"));
  onTestFinished(() => field.remove());
  return field;
}

test("Undo is one Tab away, and stays for as long as it has the focus", () => {
  const card = openCard();
  act(() => void displaySnack("Drill deleted", "Undo", () => {}));
  wait(9);
  // The browser is kept from going on to the next card.
  expect(pressTab()).toBe(false);
  expect(document.activeElement?.textContent).toBe("Undo");
  wait(60);
  expect(screen.queryByText("Undo")).not.toBeNull();

  // From the card the browser goes on as if nothing had been between.
  expect(pressTab()).toBe(true);
  expect(document.activeElement).toBe(card);
  expect(pressTab()).toBe(true);
  // Whoever comes by in the order of the page goes on in it.
  const undo = screen.getByText("Undo");
  undo.focus();
  expect(pressTab()).toBe(true);
  expect(document.activeElement).toBe(undo);
  undo.blur();
  wait(11);
  // It slides away, and then its place folds up.
  for (let step = 0; step < 3; step++) wait(1);
  expect(screen.queryByText("Undo")).toBeNull();
});

test("Tab leads to the latest deletion first, and then to the one before", () => {
  const card = openCard();
  for (const label of ["Undo 1", "Undo 2"]) act(() => void displaySnack("Drill deleted", label, () => {}));
  const reached = [1, 2, 3].map(() => {
    pressTab();
    return document.activeElement?.textContent;
  });
  expect(reached).toEqual(["Undo 2", "Undo 1", card.textContent]);
});

test.each([
  { what: "fills in a form", goOn: (field: HTMLElement) => field.focus() },
  { what: "points", goOn: () => fireEvent.mouseDown(document.body) },
  { what: "presses a button by a key", goOn: () => screen.getByText("Card").click() },
])("Whoever $what goes on there with Tab", ({ goOn }) => {
  const card = openCard();
  const field = addField();
  act(() => void displaySnack("Drill deleted", "Undo", () => {}));
  goOn(field);
  expect(pressTab()).toBe(true);
  card.focus();
  expect(pressTab()).toBe(true);
});

test("The second click of a double click leaves Undo one Tab away", () => {
  const card = openCard();
  act(() => void displaySnack("Drill deleted", "Undo", () => {}));
  for (const type of ["mouseDown", "click"] as const) fireEvent[type](card, { detail: 2 });
  expect(pressTab()).toBe(false);
  expect(document.activeElement?.textContent).toBe("Undo");
});

test("A message that arrives while somebody types waits in its place", () => {
  const card = openCard();
  const field = addField();
  field.focus();
  act(() => void displaySnack("No connection", "Retry", () => {}));
  expect(pressTab()).toBe(true);
  card.focus();
  expect(pressTab()).toBe(true);
});

test("The focus stays where the user has put it when the message goes", () => {
  openCard();
  act(() => void displaySnack("Drill deleted", "Undo", () => {}));
  pressTab();
  screen.getByText("Undo").blur();
  for (let second = 0; second < 14; second++) wait(1);
  expect(screen.queryByText("Undo")).toBeNull();
  expect(document.activeElement).toBe(document.body);
});
