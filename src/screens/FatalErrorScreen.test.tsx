// @vitest-environment jsdom
import { fireEvent, render, screen } from "@testing-library/react";
import { MemoryRouter, Route, Routes } from "react-router";
import { expect, test, vi } from "vitest";
import { ErrorType } from "../core/errors/ErrorType";
import { StorePersistence } from "../core/stores/StorePersistence";
import { FatalErrorScreen } from "./FatalErrorScreen";

function draw(type: ErrorType) {
  render(
    <MemoryRouter initialEntries={["/nowhere"]}>
      <Routes>
        <Route path="/" element="The home screen" />
        <Route path="*" element={<FatalErrorScreen error={{ type, fatal: true }} />} />
      </Routes>
    </MemoryRouter>,
  );
}

test("from a page that does not exist the way home needs no reload", () => {
  draw(ErrorType.Error404);
  fireEvent.click(screen.getByRole("button", { name: "Home" }));
  expect(screen.getByText("The home screen")).toBeTruthy();
});

test("unreadable data is set aside only when the user says so", () => {
  const reload = vi.fn();
  vi.stubGlobal("location", { reload });
  vi.spyOn(StorePersistence, "hasDamagedEntries").mockReturnValue(true);
  const setAside = vi.spyOn(StorePersistence, "setDamagedEntriesAside").mockImplementation(() => {});
  draw(ErrorType.StoreHydrationError);

  fireEvent.click(screen.getByRole("button", { name: "Reload" }));
  expect(setAside).not.toHaveBeenCalled();
  fireEvent.click(screen.getByRole("button", { name: "Start again" }));
  expect(setAside).toHaveBeenCalledOnce();
  expect(reload).toHaveBeenCalledTimes(2);
});
