import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { layoutWizard } from "./layoutWizard";
import { WizardPage } from "./WizardPage";
import { WizardPager } from "./WizardPager";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Four pages of 100 pixels, in an area that scrolls as a browser's does. */
function open() {
  const told: string[] = [];
  const pages = ["A", "B", "C", "D"].map((name) =>
    Object.assign(new WizardPage(), {
      onSelected: (firstTime: boolean) => told.push(firstTime ? `first ${name}` : `again ${name}`),
      onDeselected: () => told.push(`left ${name}`),
      onWizardStop: () => told.push(`stop ${name}`),
    }),
  );
  const area = { top: 0, target: undefined as number | undefined };
  // A height that leaves 100 pixels for each page.
  const pager = new WizardPager(pages, layoutWizard(pages, 262), {
    scrollTo: (top, behavior) =>
      Object.assign(area, behavior === "smooth" ? { target: top } : { top, target: undefined }),
    onPlace: () => {},
    onEnd: () => told.push("end"),
  });
  const scroll = (top: number) => pager.onScroll((area.top = top));
  /** Lets go, and waits until nothing moves. */
  const rest = (step = 30) => {
    pager.onScrollEnd(area.top);
    vi.runAllTimers();
    while (area.target !== undefined && area.target !== area.top) {
      scroll(area.top + Math.max(-step, Math.min(step, area.target - area.top)));
    }
    area.target = undefined;
    vi.runAllTimers();
  };
  pager.open();
  return { pages, pager, area, told, scroll, rest };
}

test("a page that is scrolled to holds the view for a moment, and knows whether it was seen before", () => {
  const { area, told, scroll } = open();
  scroll(130);
  vi.advanceTimersByTime(399);
  scroll(260);
  expect(area.top).toBe(100);
  vi.advanceTimersByTime(1);
  scroll(0);
  expect(told).toEqual(["first A", "left A", "first B", "left B", "again A"]);
});

test.each([
  { moved: 45, restsAt: 200 },
  { moved: 20, restsAt: 100 },
  { moved: -20, restsAt: 100 },
  { moved: -45, restsAt: 0 },
])("let go $moved pixels from the second page, the column goes to $restsAt", ({ moved, restsAt }) => {
  const { pager, area, scroll, rest } = open();
  pager.turn(1);
  rest();
  scroll(100 + moved);
  rest();
  expect(area.top).toBe(restsAt);
});

test("a wheel that interrupts a turning page does not turn it back", () => {
  const { pager, area, scroll, rest } = open();
  pager.turn(1);
  scroll(55);
  area.target = undefined;
  rest();
  expect(area.top).toBe(100);
});

test.each([30, 130])("a jump in steps of %i pixels selects no page on the way", (step) => {
  const { pager, area, told, rest } = open();
  pager.goToPage(3);
  rest(step);
  pager.close();
  expect(area.top).toBe(300);
  expect(told).toEqual(["first A", "left A", "first D", "stop A", "stop D"]);
});

test("quick presses add up, and the one after the last page ends the tutorial once, with the area at its top", () => {
  const { pager, area, told, rest } = open();
  pager.turn(-1);
  for (let press = 0; press < 3; press++) pager.turn(1);
  rest();
  pager.turn(1);
  rest();
  pager.end();
  expect(told).toEqual(["first A", "left A", "first D", "left D", "end"]);
  expect(area.top).toBe(0);
});

test("a window that changes its size stays on its page", () => {
  const { pages, pager, area, told, scroll, rest } = open();
  pager.goToPage(3);
  rest();
  pager.setLayout(layoutWizard(pages, 212));
  scroll(area.top);
  expect([area.top, told.at(-1)]).toEqual([150, "first D"]);
});

test("nothing scrolls the next screen once the tutorial is closed", () => {
  const { pager, scroll } = open();
  scroll(60);
  pager.onScrollEnd(60);
  pager.close();
  expect(vi.getTimerCount()).toBe(0);
});
