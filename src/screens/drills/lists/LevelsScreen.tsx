import { useStore } from "zustand";
import { AppHelper } from "../../../app/AppHelper";
import { AppConfig } from "../../../core/AppConfig";
import type { AppId } from "../../../core/AppId";
import { AppUtils } from "../../../core/AppUtils";
import { TransientStore } from "../../../core/stores/TransientStore";
import { ClassicModeDrill } from "../../../drills/ClassicModeDrill";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { useTexts } from "../../../frame/useTexts";
import { DrillListPage } from "./DrillListPage";
import { listNumbers } from "../../../core/utils/listNumbers";
import { ProgressCard } from "./ProgressCard";
import { useIsProgressionLocked } from "./useIsProgressionLocked";

/** The classic mode of an app, level by level. */
export function LevelsScreen({ app }: { app: AppId }) {
  useAppRoute();
  const { getString, formatString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const state = useStore(AppHelper.getAppDataStore(app), (data) => data.classicModeState);
  const isLocking = useIsProgressionLocked(app);
  const hasScore = AppConfig[app].classicModeScoringEnabled;
  return (
    <DrillListPage
      app={app}
      title={getString("title_levels", "titles", app)}
      color={AppUtils.getAppThemedColor(app, theme, "ActionBarDefault")}
      imagePath={AppUtils.getImageUrl("classic_mode.jpg", app)}
      score={
        hasScore
          ? { points: ClassicModeDrill.getGlobalScore(app, state), leaderboard: "leaderboards/classic" }
          : undefined
      }
    >
      {listNumbers(ClassicModeDrill.getNumberOfLevels(app)).map((level) => (
        <ProgressCard
          key={level}
          app={app}
          title={formatString("level_number", "general", { number: level }, app)}
          text={getString(`level${level}`, "levels", app)}
          imagePath={AppUtils.getImageUrl(`level${level}.jpg`, app)}
          completion={ClassicModeDrill.getLevelCompletionPercentage(app, level, state)}
          fiveStars={ClassicModeDrill.getLevel5StarsCompletionPercentage(app, level, state)}
          tint={AppUtils.getAppThemedColor(app, theme, `SecondaryLevel${level}`)}
          locked={isLocking && !ClassicModeDrill.isLevelUnlocked(app, level, state)}
          path={`classic/${level}`}
        />
      ))}
    </DrillListPage>
  );
}
