import { useParams } from "react-router";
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
import { getNumberOfChapters, getNumberOfLevels } from "../../../drills/classicNumbering";
import {
  getChapter5StarsCompletionPercentage,
  getChapterCompletionPercentage,
  getLevelScore,
  isChapterUnlocked,
} from "../../../drills/progress/classicProgress";
import { ProgressCard } from "./ProgressCard";
import { readPlace } from "./readPlace";
import { useIsProgressionLocked } from "./useIsProgressionLocked";

/** The chapters of a level. */
export function LevelScreen({ app }: { app: AppId }) {
  useAppRoute();
  const { getString, formatString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const state = useStore(getAppDataStore(app), (data) => data.classicModeState);
  const isLocking = useIsProgressionLocked(app);
  const level = readPlace(useParams()["level"], getNumberOfLevels(app));
  const score = {
    points: getLevelScore(app, level, state),
    leaderboard: `leaderboards/classic/${level}`,
  };
  return (
    <DrillListPage
      app={app}
      title={formatString("level_number", "general", { number: level }, app)}
      color={getAppThemedColor(app, theme, `ActionBarLevel${level}`)}
      imagePath={getImageUrl(`level${level}.jpg`, app)}
      score={AppConfig[app].classicModeScoringEnabled ? score : undefined}
    >
      {listNumbers(getNumberOfChapters(app, level)).map((chapter) => (
        <ProgressCard
          key={chapter}
          app={app}
          number={formatString("chapter_number", "general", { number: chapter }, app)}
          title={getString(`level${level}_chapter${chapter}`, "chapters", app)}
          completion={getChapterCompletionPercentage(app, level, chapter, state)}
          fiveStars={getChapter5StarsCompletionPercentage(app, level, chapter, state)}
          tint={getAppThemedColor(app, theme, `SecondaryLevel${level}`)}
          locked={isLocking && !isChapterUnlocked(app, level, chapter, state)}
          path={`classic/${level}/${chapter}`}
        />
      ))}
    </DrillListPage>
  );
}
