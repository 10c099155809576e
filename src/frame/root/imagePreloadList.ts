// With its ending, as Vite asks of everything that its settings import.
import { AppId } from "../../core/AppId.ts";

const ofEveryApp = [
  "app.jpg",
  "app_flat_rounded.png",
  "app_icon_background.svg",
  "app_thumbnail.jpg",
  "app_title-dark.png",
  "app_title-light.png",
  "classic_mode.jpg",
  "leaderboards.jpg",
  "leaderboards_background.jpg",
  "level1.jpg",
  "level2.jpg",
  "level3.jpg",
];

const of = (app: AppId, ...its: string[]) => [...ofEveryApp, ...its].map((path) => `${app}/${path}`);

/** The pictures of the frame, the home screens and their headers, below the folder of all pictures. */
export const imagePreloadList: readonly string[] = [
  "achievements.jpg",
  "app.png",
  "arcade_mode.jpg",
  "suite_background.jpg",
  "custom_training.jpg",
  "custom_training_background.jpg",
  "download.apng",
  "hatching_img-dark.png",
  "hatching_img-light.png",
  "leaderboards.jpg",
  "sound_banks.jpg",
  "no_avatar.png",
  "wizard_halo-dark.png",
  "wizard_halo-light.png",
  "leaderboard_array/2cols.png",
  "leaderboard_array/2cols_bottom.png",
  "leaderboard_array/2cols_top.png",
  "leaderboard_array/3cols.png",
  "leaderboard_array/3cols_bottom.png",
  "leaderboard_array/3cols_top.png",
  ...of(AppId.ZAV, "easy_mode.jpg", "level4.jpg"),
  ...of(AppId.YOSK),
  ...of(AppId.KIV, "free_practice.jpg", "level4.jpg", "polyrhythms.jpg"),
];
