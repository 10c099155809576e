import type { AppId } from "../../core/AppId";
import { preloadImage } from "../../core/utils/requests";
import { getSnackbarProvider, type SnackQueue } from "../../core/snacks";
import { sleep } from "../../core/utils/time";
import type { Achievement } from "./Achievement";
import { Achievements } from "./Achievements";

const msBetweenToasts = 1000;

/** The last toast with the rest after it, so that several achievements at once can each be read. */
let previousToast = Promise.resolve();

export function showAchievementUnlockToast(app: AppId, id: Achievement): void {
  const url = Achievements.getAchievementImageUrl(app, id);
  const picture = preloadImage(url);
  previousToast = previousToast.then(async () => {
    await picture;
    const queue = await waitForSnackbarProvider();
    if (!queue) return;
    queue.enqueue({
      text: "",
      variant: "achievement",
      anchorOrigin: { vertical: "top", horizontal: "right" },
      preventDuplicate: false,
      achievement: { app, title: Achievements.getAchievementTitle(app, id), url },
    });
    await sleep(msBetweenToasts);
  });
}

/** The window may still be on its way. */
async function waitForSnackbarProvider(): Promise<SnackQueue | undefined> {
  for (let tries = 0; tries < 10 && !getSnackbarProvider(); tries++) await sleep(100);
  return getSnackbarProvider();
}
