import { useParams } from "react-router";
import { useStore } from "zustand";
import { AppHelper } from "../../../app/AppHelper";
import { AppConfig } from "../../../core/AppConfig";
import { AppId } from "../../../core/AppId";
import { AppUtils } from "../../../core/AppUtils";
import { SettingsStore } from "../../../core/stores/SettingsStore";
import { TransientStore } from "../../../core/stores/TransientStore";
import { ClassicModeDrill } from "../../../drills/ClassicModeDrill";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { useTexts } from "../../../frame/useTexts";
import { describeClassicDrill } from "./describeDrill";
import { DrillCard } from "./DrillCard";
import { DrillListPage } from "./DrillListPage";
import { listNumbers } from "../../../core/utils/listNumbers";
import { readPlace } from "./readPlace";
import { TheoryCard } from "./TheoryCard";
import { useIsProgressionLocked } from "./useIsProgressionLocked";

/** The drills of a chapter, in Zavelin after its theory. */
export function ChapterScreen({ app }: { app: AppId }) {
  useAppRoute();
  const { formatString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const state = useStore(AppHelper.getAppDataStore(app), (data) => data.classicModeState);
  const noteNames = useStore(SettingsStore, (settings) => settings[AppId.YOSK].noteNames);
  const parameters = useParams();
  const level = readPlace(parameters["level"], ClassicModeDrill.getNumberOfLevels(app));
  const chapter = readPlace(parameters["chapter"], ClassicModeDrill.getNumberOfChapters(app, level));
  const locked = useIsProgressionLocked(app) && !ClassicModeDrill.isChapterUnlocked(app, level, chapter, state);
  const path = `classic/${level}/${chapter}`;
  const score = {
    points: ClassicModeDrill.getChapterScore(app, level, chapter, state),
    leaderboard: `leaderboards/${path}`,
  };
  return (
    <DrillListPage
      app={app}
      title={formatString("chapter_number", "general", { number: chapter }, app)}
      subtitle={formatString("level_number", "general", { number: level }, app)}
      color={AppUtils.getAppThemedColor(app, theme, `ActionBarLevel${level}`)}
      imagePath={AppUtils.getImageUrl(`level${level}.jpg`, app)}
      score={AppConfig[app].classicModeScoringEnabled ? score : undefined}
    >
      {app === AppId.ZAV && <TheoryCard chapterPath={path} />}
      {listNumbers(ClassicModeDrill.getNumberOfDrills(app, level, chapter)).map((drill) => {
        const number = ClassicModeDrill.getNumber(app, level, chapter, drill);
        return (
          <DrillCard
            key={drill}
            app={app}
            number={formatString("drill_number", "general", { number: drill }, app)}
            {...describeClassicDrill(new ClassicModeDrill(app, number), noteNames)}
            stars={ClassicModeDrill.getStars(app, number, state)}
            score={ClassicModeDrill.getScore(app, number, state)}
            tint={AppUtils.getAppThemedColor(app, theme, `SecondaryLevel${level}`)}
            locked={locked}
            path={`${path}/${drill}`}
          />
        );
      })}
    </DrillListPage>
  );
}
