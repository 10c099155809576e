/*
 * Plays a drill and makes a custom one on the desktop, then expects the laptop, signed in to the
 * same account, to catch up. The score read on the desktop is the measure for the laptop's chapter
 * and for the leaderboard entry.
 */
import { expect } from "vitest";
import { createAccount, signIn } from "./createAccount";
import { journey, refreshUntil } from "./journeyForTests";
import { makeCustomDrill, openCustomDrill, openCustomTraining } from "./steps/makeCustomDrill";
import { card, clickThrough, openApp, readNumber, score } from "./steps/navigation";
import { openFirstIntervalChapter, playFirstIntervalDrill } from "./steps/playFirstIntervalDrill";

journey("a result and a custom drill arrive on a second device, and the score on a leaderboard", async (open) => {
  const [{ page: desktop }, { page: laptop }] = await Promise.all([open("desktop"), open("laptop")]);
  await createAccount(desktop, "Ada");
  // Before there is anything to fetch, so that it has to take in changes and not just begin from a copy.
  await signIn(laptop, "Ada");

  await playFirstIntervalDrill(desktop);
  await makeCustomDrill(desktop);
  await openFirstIntervalChapter(desktop);
  // Matches only a score from 1 upwards, so this read waits until the played drill counts.
  const points = await readNumber(score(desktop));

  await openFirstIntervalChapter(laptop);
  await refreshUntil(laptop, score(laptop));
  expect(await readNumber(score(laptop))).toBe(points);
  await openCustomTraining(laptop);
  await refreshUntil(laptop, card(laptop, "My Custom Drills"));
  await openCustomDrill(laptop);

  await openApp(laptop, "Zavelin");
  await clickThrough(laptop, ["Leaderboards", "Classic Mode Score"]);
  // Seen empty first, so that the entry below can only come from the switch.
  await laptop.getByText("Nobody has a score here yet.").waitFor();
  await laptop.getByRole("switch", { name: "Display your score" }).click();
  const entry = laptop.locator(".LeaderboardTopRank", { hasText: "Ada" }).locator(".LeaderboardTopRank__Score");
  // Compares digits alone: "1,234" and "1 234" both read as 1234.
  expect(await readNumber(entry)).toBe(points);
});
