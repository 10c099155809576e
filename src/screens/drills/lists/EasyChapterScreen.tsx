import { useParams } from "react-router";
import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { getImageUrl } from "../../../core/appPaths";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { TransientStore } from "../../../core/stores/TransientStore";
import { DrillTypeHelper } from "../../../drills/DrillTypeHelper";
import { EasyDrill } from "../../../drills/EasyDrill";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { useTexts } from "../../../frame/useTexts";
import { DrillCard } from "./DrillCard";
import { DrillListPage } from "./DrillListPage";
import { listNumbers } from "../../../core/utils/listNumbers";
import { getNumberOfChapters, getNumberOfDrills } from "../../../drills/easyNumbering";
import { getChapterScore, getScore, getStars, isChapterUnlocked } from "../../../drills/progress/easyProgress";
import { readPlace } from "./readPlace";
import { TheoryCard } from "./TheoryCard";
import { useIsProgressionLocked } from "./useIsProgressionLocked";

/** The theory and the drills of a chapter of Zavelin's easy mode. */
export function EasyChapterScreen() {
  useAppRoute();
  const { getString, formatString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const state = useStore(getAppDataStore(AppId.ZAV), (data) => data.easyModeState);
  const chapter = readPlace(useParams()["chapter"], getNumberOfChapters());
  const locked = useIsProgressionLocked(AppId.ZAV) && !isChapterUnlocked(chapter, state);
  return (
    <DrillListPage
      app={AppId.ZAV}
      title={formatString("chapter_number", "general", { number: chapter })}
      subtitle={getString("title_easychapters", "titles")}
      color={DrillTypeHelper.getEasyChapterActionBarThemedColor(chapter, theme)}
      imagePath={getImageUrl("easy_mode.jpg", AppId.ZAV)}
      score={{ points: getChapterScore(chapter, state), leaderboard: `leaderboards/easy/${chapter}` }}
    >
      <TheoryCard chapterPath={`easy/${chapter}`} />
      {listNumbers(getNumberOfDrills(chapter)).map((drill) => {
        const { number, type } = new EasyDrill(chapter, drill);
        return (
          <DrillCard
            key={drill}
            app={AppId.ZAV}
            number={formatString("drill_number", "general", { number: drill })}
            title={getString(`drill_type_${type}`, "drill_types")}
            text={getString(`easy_chapter${chapter}_drill${drill}`, "easy_drills")}
            stars={getStars(number, state)}
            score={getScore(number, state)}
            tint={DrillTypeHelper.getEasyChapterSecondaryThemedColor(chapter, theme)}
            icon={type}
            locked={locked}
            path={`easy/${chapter}/${drill}`}
          />
        );
      })}
    </DrillListPage>
  );
}
