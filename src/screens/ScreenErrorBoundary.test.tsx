// @vitest-environment jsdom
import { render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { TransientStore } from "../core/stores/TransientStore";
import { ScreenErrorBoundary } from "./ScreenErrorBoundary";

test("a screen that fails while it is drawn calls for the error screen and leaves the rest of the window alone", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const thrownError = new Error("No such drill");
  const Broken = () => {
    throw thrownError;
  };
  render(
    <main>
      <ScreenErrorBoundary>
        <Broken />
      </ScreenErrorBoundary>
    </main>,
  );
  await vi.waitFor(() => expect(TransientStore.getState().fatalError).toMatchObject({ fatal: true, thrownError }));
  expect(screen.getByRole("main").textContent).toBe("");
});
