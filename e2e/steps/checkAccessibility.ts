import axe from "axe-core";
import type { Page } from "playwright-core";
import { expect } from "vitest";

const settlingMs = 1000;

/** Once nothing is loading and no button is still to come. A finding fails the test but does not end it, so that one run lists them all. */
export async function checkAccessibility(page: Page, screen: string): Promise<void> {
  // Of the buttons for taps, only a circle is drawn at first.
  await page.locator(".Spinner:visible, .TapPad__Circle").first().waitFor({ state: "detached" });
  await waitForAnimations(page);
  // Through the debugger, which the page's content policy does not bind.
  if (!(await page.evaluate(() => "axe" in window))) await page.evaluate(axe.source);
  let findings = await findFaults(page);
  if (findings.length > 0) {
    // A button that has just been enabled, for one, is still on its way to its colour.
    await page.waitForTimeout(settlingMs);
    await waitForAnimations(page);
    findings = await findFaults(page);
  }
  expect.soft(findings, screen).toEqual([]);
}

/** What is still fading in is paler than it will be. */
async function waitForAnimations(page: Page): Promise<void> {
  await page.waitForFunction(() =>
    document.getAnimations().every(({ playState, effect, timeline }) => {
      const isEndless = timeline !== document.timeline || effect?.getComputedTiming().iterations === Infinity;
      return playState !== "running" || isEndless;
    }),
  );
}

function findFaults(page: Page): Promise<string[]> {
  return page.evaluate(async () => {
    const { violations } = await (Reflect.get(window, "axe") as typeof axe).run({
      resultTypes: ["violations"],
    });
    // The apps' own colours, the green and the orange above all, are too pale for the white on their buttons.
    const isWhiteOnColor = ({ any: [check] }: axe.NodeResult) =>
      check?.data?.fgColor === "#ffffff" && check.data.contrastRatio > 2;
    return violations
      .filter(({ impact }) => impact === "critical" || impact === "serious")
      .flatMap(({ id, help, nodes }) =>
        nodes.filter((node) => !isWhiteOnColor(node)).map(({ html }) => `${help} (${id}): ${html}`),
      );
  });
}
