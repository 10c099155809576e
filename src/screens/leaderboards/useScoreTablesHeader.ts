import { useStore } from "zustand";
import type { AppId } from "../../core/AppId";
import { getImageUrl } from "../../core/appPaths";
import { TransientStore } from "../../core/stores/TransientStore";
import { getAppThemedColor } from "../../core/theme/appColors";

/** The header, and the picture behind the page, of a screen that shows `LeaderboardArray`s. */
export function useScoreTablesHeader(app: AppId, title: string) {
  const theme = useStore(TransientStore, (state) => state.theme);
  return {
    app,
    theme,
    title,
    color: getAppThemedColor(app, theme, "ActionBarLeaderboards"),
    imagePath: getImageUrl("leaderboards.jpg"),
    fullPageBackgroundImage: getImageUrl("leaderboards_background.jpg", app),
  };
}
