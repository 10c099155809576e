import { useStore } from "zustand";
import { AppConfig } from "../../../core/AppConfig";
import type { AppId } from "../../../core/AppId";
import { getImageUrl } from "../../../core/appPaths";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { TransientStore } from "../../../core/stores/TransientStore";
import { getAppThemedColor } from "../../../core/theme/appColors";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { useTexts } from "../../../frame/useTexts";
import { DrillListPage } from "./DrillListPage";
import { listNumbers } from "../../../core/utils/listNumbers";
import { getNumberOfLevels } from "../../../drills/classicNumbering";
import {
  getGlobalScore,
  getLevel5StarsCompletionPercentage,
  getLevelCompletionPercentage,
  isLevelUnlocked,
} from "../../../drills/progress/classicProgress";
import { ProgressCard } from "./ProgressCard";
import { useIsProgressionLocked } from "./useIsProgressionLocked";

/** The classic mode of an app, level by level. */
export function LevelsScreen({ app }: { app: AppId }) {
  useAppRoute();
  const { getString, formatString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const state = useStore(getAppDataStore(app), (data) => data.classicModeState);
  const isLocking = useIsProgressionLocked(app);
  const hasScore = AppConfig[app].classicModeScoringEnabled;
  return (
    <DrillListPage
      app={app}
      title={getString("title_levels", "titles", app)}
      color={getAppThemedColor(app, theme, "ActionBarDefault")}
      imagePath={getImageUrl("classic_mode.jpg", app)}
      score={hasScore ? { points: getGlobalScore(app, state), leaderboard: "leaderboards/classic" } : undefined}
    >
      {listNumbers(getNumberOfLevels(app)).map((level) => (
        <ProgressCard
          key={level}
          app={app}
          title={formatString("level_number", "general", { number: level }, app)}
          text={getString(`level${level}`, "levels", app)}
          imagePath={getImageUrl(`level${level}.jpg`, app)}
          completion={getLevelCompletionPercentage(app, level, state)}
          fiveStars={getLevel5StarsCompletionPercentage(app, level, state)}
          tint={getAppThemedColor(app, theme, `SecondaryLevel${level}`)}
          locked={isLocking && !isLevelUnlocked(app, level, state)}
          path={`classic/${level}`}
        />
      ))}
    </DrillListPage>
  );
}
