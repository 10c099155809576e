// @vitest-environment jsdom
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { ThemeMode } from "../../../core/theme/ThemeMode";
import { StaffViewWizardPageContent } from "./StaffViewWizardPageContent";

// The page is a plain object with mocks, so this covers what the component asks of it and not the
// sound.
test("a page gets its staff for each theme and plays again on a click", () => {
  const context = { canvas: {}, clearRect: () => {} } as unknown as CanvasRenderingContext2D;
  // jsdom draws nothing itself, so the canvas hands out this small context instead.
  vi.spyOn(HTMLCanvasElement.prototype, "getContext").mockReturnValue(context);
  const page = { text: "One\\ntwo", shallWePlayBars: true, setStaffViewControllerRef: vi.fn(), replayBars: vi.fn() };
  const { rerender } = render(<StaffViewWizardPageContent page={page} theme={ThemeMode.Light} />);
  rerender(<StaffViewWizardPageContent page={page} theme={ThemeMode.Dark} />);
  // The theme is among the dependencies of the effect, so the second rendering hands the staff
  // view over again.
  expect(page.setStaffViewControllerRef.mock.calls.map(([view, theme]) => [view.getCanvasContext(), theme])).toEqual([
    [context, ThemeMode.Light],
    [context, ThemeMode.Dark],
  ]);

  // The staff takes its accessible name from the text above it.
  const staff = screen.getByRole("button", { name: /One/ });
  fireEvent.click(staff);
  expect(page.replayBars).toHaveBeenCalledOnce();
  // With the focus on the staff, the keys that turn the pages would play it again.
  expect(fireEvent.mouseDown(staff), "takes the focus").toBe(false);
});
