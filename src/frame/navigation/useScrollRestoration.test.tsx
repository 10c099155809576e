// @vitest-environment jsdom
import { act, fireEvent, renderHook, screen } from "@testing-library/react";
import type { ReactNode } from "react";
import { MemoryRouter, useNavigate } from "react-router";
import { expect, test } from "vitest";
import { useScrollRestoration } from "./useScrollRestoration";

const wrapper = ({ children }: { children: ReactNode }) => (
  <MemoryRouter initialEntries={["/list"]}>
    <main className="content">{children}</main>
  </MemoryRouter>
);

test("a list is where it was left for whoever comes back to it, and at its top for whoever comes anew", () => {
  const { result } = renderHook(
    () => {
      useScrollRestoration("content");
      return useNavigate();
    },
    { wrapper },
  );
  const content = screen.getByRole("main");
  content.scrollTop = 400;
  fireEvent.scroll(content);

  act(() => void result.current("/entry"));
  expect(content.scrollTop).toBe(0);
  act(() => void result.current(-1));
  expect(content.scrollTop).toBe(400);
  act(() => void result.current("/list"));
  expect(content.scrollTop).toBe(0);
});
