import { useStore } from "zustand";
import { AppHelper } from "../../../app/AppHelper";
import { AppId } from "../../../core/AppId";
import { AppUtils } from "../../../core/AppUtils";
import { TransientStore } from "../../../core/stores/TransientStore";
import { DrillTypeHelper } from "../../../drills/DrillTypeHelper";
import { EasyDrill } from "../../../drills/EasyDrill";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { useTexts } from "../../../frame/useTexts";
import { DrillListPage } from "./DrillListPage";
import { listNumbers } from "../../../core/utils/listNumbers";
import { ProgressCard } from "./ProgressCard";
import { useIsProgressionLocked } from "./useIsProgressionLocked";

/** The chapters of Zavelin's easy mode. */
export function EasyChaptersScreen() {
  useAppRoute();
  const { getString, formatString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const state = useStore(AppHelper.getAppDataStore(AppId.ZAV), (data) => data.easyModeState);
  const isLocking = useIsProgressionLocked(AppId.ZAV);
  return (
    <DrillListPage
      app={AppId.ZAV}
      title={getString("title_easychapters", "titles")}
      color={AppUtils.getAppThemedColor(AppId.ZAV, theme, "ActionBarDefault")}
      imagePath={AppUtils.getImageUrl("easy_mode.jpg", AppId.ZAV)}
      score={{ points: EasyDrill.getGlobalScore(state), leaderboard: "leaderboards/easy" }}
    >
      {listNumbers(EasyDrill.getNumberOfChapters()).map((chapter) => (
        <ProgressCard
          key={chapter}
          app={AppId.ZAV}
          number={formatString("chapter_number", "general", { number: chapter })}
          title={getString(`easy_chapter${chapter}`, "easy_chapters")}
          completion={EasyDrill.getChapterCompletionPercentage(chapter, state)}
          fiveStars={EasyDrill.getChapter5StarsCompletionPercentage(chapter, state)}
          tint={DrillTypeHelper.getEasyChapterSecondaryThemedColor(1, theme)}
          locked={isLocking && !EasyDrill.isChapterUnlocked(chapter, state)}
          path={`easy/${chapter}`}
        />
      ))}
    </DrillListPage>
  );
}
