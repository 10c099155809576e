import { expect } from "vitest";
import { createAccount } from "./createAccount";
import { journey } from "./journeyForTests";
import { calibrate } from "./steps/calibrate";
import { clickThrough, openApp, results } from "./steps/navigation";

// Whether a tap is right depends on how busy the machine is, so that is left to the tests that hand in the time.
journey("a user calibrates, taps to a written rhythm, and gets marks and a verdict", async (open) => {
  const { page } = await open();
  await createAccount(page, "Ada");
  await openApp(page, "Kivrel");
  await clickThrough(page, ["Classic Mode", "Level 1", "Quarter notes, half notes", "Rhythm reading"]);
  await calibrate(page);

  await page.getByText("Tap", { exact: true }).waitFor();
  while (!(await page.locator(".TappedStaff__Mark").first().isVisible())) {
    expect(await results(page).isVisible(), "no tap has left a mark").toBe(false);
    await page.keyboard.press("Space", { delay: 50 });
  }
  // The music goes on to its end, tapped or not.
  await results(page).waitFor();
});
