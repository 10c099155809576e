import { useStore } from "zustand";
import type { AppId } from "../../core/AppId";
import { TransientStore } from "../../core/stores/TransientStore";
import { AppUtils } from "../../core/AppUtils";

/** The header, and the picture behind the page, of a screen that shows `LeaderboardArray`s. */
export function useScoreTablesHeader(app: AppId, title: string) {
  const theme = useStore(TransientStore, (state) => state.theme);
  return {
    app,
    theme,
    title,
    color: AppUtils.getAppThemedColor(app, theme, "ActionBarLeaderboards"),
    imagePath: AppUtils.getImageUrl("leaderboards.jpg"),
    fullPageBackgroundImage: AppUtils.getImageUrl("leaderboards_background.jpg", app),
  };
}
