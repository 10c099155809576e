// @vitest-environment jsdom
import { act, fireEvent, renderHook, screen } from "@testing-library/react";
import type { ReactNode } from "react";
import { MemoryRouter, useNavigate } from "react-router";
import { expect, test, vi } from "vitest";
import { TransientStore } from "../../core/stores/TransientStore";
import { useScrollRestoration } from "./useScrollRestoration";

const wrapper = ({ children }: { children: ReactNode }) => (
  <MemoryRouter initialEntries={["/list"]}>
    <main className="content">
      <div>{children}</div>
    </main>
  </MemoryRouter>
);

/** Returns how to tell the hook that the content has another height. */
function watchResizes(): () => void {
  let onResize = () => {};
  vi.stubGlobal("ResizeObserver", function ResizeObserver(callback: () => void) {
    onResize = callback;
    return { observe() {}, disconnect() {} };
  });
  return () => onResize();
}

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

test("a list that comes after its screen is scrolled to where it was left, and then left alone", () => {
  const onResize = watchResizes();
  TransientStore.dispatch({ type: "SetScrollStatus", payload: { path: "/list", position: 400 } });
  renderHook(() => useScrollRestoration("content"), { wrapper });
  const content = screen.getByRole("main");
  // Nothing was there yet to be scrolled.
  content.scrollTop = 0;
  onResize();
  expect(content.scrollTop).toBe(400);
  content.scrollTop = 500;
  fireEvent.scroll(content);
  onResize();
  expect(content.scrollTop).toBe(500);
});

test.each(["keyDown", "pointerDown"] as const)("what a %s brings to a screen is shown from its top", (input) => {
  const onResize = watchResizes();
  TransientStore.dispatch({ type: "SetScrollStatus", payload: { path: "/list", position: 400 } });
  renderHook(() => useScrollRestoration("content"), { wrapper });
  const content = screen.getByRole("main");
  content.scrollTop = 0;
  fireEvent[input](content);
  onResize();
  expect(content.scrollTop).toBe(0);
});
