import { useParams } from "react-router";
import { useStore } from "zustand";
import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { getImageUrl } from "../../../core/appPaths";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { TransientStore } from "../../../core/stores/TransientStore";
import { getAppThemedColor } from "../../../core/theme/appColors";
import { ClassicModeDrill } from "../../../drills/ClassicModeDrill";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { useTexts } from "../../../frame/useTexts";
import { describeClassicDrill } from "./describeDrill";
import { DrillCard } from "./DrillCard";
import { DrillListPage } from "./DrillListPage";
import { listNumbers } from "../../../core/utils/listNumbers";
import { getNumber, getNumberOfChapters, getNumberOfDrills, getNumberOfLevels } from "../../../drills/classicNumbering";
import { getChapterScore, getScore, getStars, isChapterUnlocked } from "../../../drills/progress/classicProgress";
import { readPlace } from "./readPlace";
import { TheoryCard } from "./TheoryCard";
import { useIsProgressionLocked } from "./useIsProgressionLocked";

/** The drills of a chapter, in Zavelin after its theory. */
export function ChapterScreen({ app }: { app: AppId }) {
  useAppRoute();
  const { formatString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const state = useStore(getAppDataStore(app), (data) => data.classicModeState);
  const noteNames = useStore(SettingsStore, (settings) => settings[AppId.YOSK].noteNames);
  const parameters = useParams();
  const level = readPlace(parameters["level"], getNumberOfLevels(app));
  const chapter = readPlace(parameters["chapter"], getNumberOfChapters(app, level));
  const locked = useIsProgressionLocked(app) && !isChapterUnlocked(app, level, chapter, state);
  const path = `classic/${level}/${chapter}`;
  const score = {
    points: getChapterScore(app, level, chapter, state),
    leaderboard: `leaderboards/${path}`,
  };
  return (
    <DrillListPage
      app={app}
      title={formatString("chapter_number", "general", { number: chapter }, app)}
      subtitle={formatString("level_number", "general", { number: level }, app)}
      color={getAppThemedColor(app, theme, `ActionBarLevel${level}`)}
      imagePath={getImageUrl(`level${level}.jpg`, app)}
      score={AppConfig[app].classicModeScoringEnabled ? score : undefined}
    >
      {app === AppId.ZAV && <TheoryCard chapterPath={path} />}
      {listNumbers(getNumberOfDrills(app, level, chapter)).map((drill) => {
        const number = getNumber(app, level, chapter, drill);
        return (
          <DrillCard
            key={drill}
            app={app}
            number={formatString("drill_number", "general", { number: drill }, app)}
            {...describeClassicDrill(new ClassicModeDrill(app, number), noteNames)}
            stars={getStars(app, number, state)}
            score={getScore(app, number, state)}
            tint={getAppThemedColor(app, theme, `SecondaryLevel${level}`)}
            locked={locked}
            path={`${path}/${drill}`}
          />
        );
      })}
    </DrillListPage>
  );
}
