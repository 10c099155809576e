import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { getImageUrl } from "../../../core/appPaths";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { TransientStore } from "../../../core/stores/TransientStore";
import { getAppThemedColor } from "../../../core/theme/appColors";
import { DrillTypeHelper } from "../../../drills/DrillTypeHelper";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { useTexts } from "../../../frame/useTexts";
import { DrillListPage } from "./DrillListPage";
import { listNumbers } from "../../../core/utils/listNumbers";
import { getNumberOfChapters } from "../../../drills/easyNumbering";
import {
  getChapter5StarsCompletionPercentage,
  getChapterCompletionPercentage,
  getGlobalScore,
  isChapterUnlocked,
} from "../../../drills/progress/easyProgress";
import { ProgressCard } from "./ProgressCard";
import { useIsProgressionLocked } from "./useIsProgressionLocked";

/** The chapters of Zavelin's easy mode. */
export function EasyChaptersScreen() {
  useAppRoute();
  const { getString, formatString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const state = useStore(getAppDataStore(AppId.ZAV), (data) => data.easyModeState);
  const isLocking = useIsProgressionLocked(AppId.ZAV);
  return (
    <DrillListPage
      app={AppId.ZAV}
      title={getString("title_easychapters", "titles")}
      color={getAppThemedColor(AppId.ZAV, theme, "ActionBarDefault")}
      imagePath={getImageUrl("easy_mode.jpg", AppId.ZAV)}
      score={{ points: getGlobalScore(state), leaderboard: "leaderboards/easy" }}
    >
      {listNumbers(getNumberOfChapters()).map((chapter) => (
        <ProgressCard
          key={chapter}
          app={AppId.ZAV}
          number={formatString("chapter_number", "general", { number: chapter })}
          title={getString(`easy_chapter${chapter}`, "easy_chapters")}
          completion={getChapterCompletionPercentage(chapter, state)}
          fiveStars={getChapter5StarsCompletionPercentage(chapter, state)}
          tint={DrillTypeHelper.getEasyChapterSecondaryThemedColor(1, theme)}
          locked={isLocking && !isChapterUnlocked(chapter, state)}
          path={`easy/${chapter}`}
        />
      ))}
    </DrillListPage>
  );
}
