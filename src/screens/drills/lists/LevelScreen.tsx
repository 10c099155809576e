import { useParams } from "react-router";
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
import { readPlace } from "./readPlace";
import { useIsProgressionLocked } from "./useIsProgressionLocked";

/** The chapters of a level. */
export function LevelScreen({ app }: { app: AppId }) {
  useAppRoute();
  const { getString, formatString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const state = useStore(AppHelper.getAppDataStore(app), (data) => data.classicModeState);
  const isLocking = useIsProgressionLocked(app);
  const level = readPlace(useParams()["level"], ClassicModeDrill.getNumberOfLevels(app));
  const score = {
    points: ClassicModeDrill.getLevelScore(app, level, state),
    leaderboard: `leaderboards/classic/${level}`,
  };
  return (
    <DrillListPage
      app={app}
      title={formatString("level_number", "general", { number: level }, app)}
      color={AppUtils.getAppThemedColor(app, theme, `ActionBarLevel${level}`)}
      imagePath={AppUtils.getImageUrl(`level${level}.jpg`, app)}
      score={AppConfig[app].classicModeScoringEnabled ? score : undefined}
    >
      {listNumbers(ClassicModeDrill.getNumberOfChapters(app, level)).map((chapter) => (
        <ProgressCard
          key={chapter}
          app={app}
          number={formatString("chapter_number", "general", { number: chapter }, app)}
          title={getString(`level${level}_chapter${chapter}`, "chapters", app)}
          completion={ClassicModeDrill.getChapterCompletionPercentage(app, level, chapter, state)}
          fiveStars={ClassicModeDrill.getChapter5StarsCompletionPercentage(app, level, chapter, state)}
          tint={AppUtils.getAppThemedColor(app, theme, `SecondaryLevel${level}`)}
          locked={isLocking && !ClassicModeDrill.isChapterUnlocked(app, level, chapter, state)}
          path={`classic/${level}/${chapter}`}
        />
      ))}
    </DrillListPage>
  );
}
