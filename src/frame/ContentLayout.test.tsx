// @vitest-environment jsdom
import { fireEvent, render, screen } from "@testing-library/react";
import type { ReactNode } from "react";
import { Link, MemoryRouter } from "react-router";
import { expect, test } from "vitest";
import { ThemeMode } from "../core/theme/ThemeMode";
import { ContentLayout } from "./ContentLayout";

const open = (content: ReactNode) =>
  render(
    <MemoryRouter>
      <ContentLayout menu={<Link to="/other">Other</Link>}>{content}</ContentLayout>
    </MemoryRouter>,
  );

test("the content takes the focus on arrival, from the menu too, and when the same place is chosen again", () => {
  open("Text");
  expect(document.activeElement).toBe(screen.getByRole("main"));
  for (let visit = 0; visit < 2; visit++) {
    screen.getByRole("link").focus();
    fireEvent.click(screen.getByRole("link"));
    expect(document.activeElement).toBe(screen.getByRole("main"));
  }
});

test("a screen is called by its heading and the line above it, and so is the window", () => {
  const header = { color: "red", theme: ThemeMode.Light };
  const page = (title: string, subtitle?: string) => (
    <MemoryRouter>
      <ContentLayout flexibleHeaderProps={{ ...header, title, subtitle }}>Text</ContentLayout>
    </MemoryRouter>
  );
  const { rerender } = render(page("Drill 1.2", "Interval recognition"));
  expect(screen.getByRole("main", { name: "Interval recognition Drill 1.2" })).not.toBeNull();
  expect(document.title).toBe("Interval recognition – Drill 1.2 – Lorvan");
  rerender(page("Lorvan"));
  expect(document.title).toBe("Lorvan");
});

test("a field that asks for the focus keeps it", () => {
  open(<input autoFocus />);
  expect(document.activeElement).toBe(screen.getByRole("textbox"));
});
