import { useStore } from "zustand";
import { App } from "../../../app/App";
import type { AppId } from "../../../core/AppId";
import { getImageUrl } from "../../../core/appPaths";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { TransientStore } from "../../../core/stores/TransientStore";
import { getAppThemedColor } from "../../../core/theme/appColors";
import type { Achievement } from "../../../drills/achievements/Achievement";
import { Achievements } from "../../../drills/achievements/Achievements";
import { Card } from "../../../frame/cards/Card";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { useTexts } from "../../../frame/useTexts";
import { DrillListPage } from "../lists/DrillListPage";
import { AchievementIcon } from "./AchievementIcon";

/** All achievements of an app, those to come as well. */
export function AchievementsScreen({ app }: { app: AppId }) {
  useAppRoute();
  const { getString, formatString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const state = useStore(getAppDataStore(app), (data) => data.achievementsState);
  const ids = Achievements.getAchievementIds(app);
  const isUnlocked = (id: Achievement) => Achievements.isAchievementUnlockedInState(app, state, id);

  const describeStatus = (id: Achievement) => {
    const seconds = Achievements.getAchievementLastUpdatedTimestampInState(state, id);
    if (seconds === 0) return getString("achievement_locked", "achievements", app);
    const date = new Date(seconds * 1000).toLocaleDateString(App.getTranslationHelper().getLocale(), {
      year: "numeric",
      month: "short",
      day: "numeric",
    });
    const key = isUnlocked(id) ? "achievement_unlocked_date" : "achievement_updated_date";
    return formatString(key, "achievements", { date }, app);
  };

  const getProgression = (id: Achievement) => {
    if (isUnlocked(id) || !Achievements.isIncrementalAchievement(app, id)) return undefined;
    const steps = Achievements.getAchievementNumberOfStepsInState(app, state, id);
    return Math.floor((steps * 100) / Achievements.getAchievementNumberOfSteps(app, id));
  };

  return (
    <DrillListPage
      app={app}
      title={formatString("achievements_progression", "achievements", { number: ids.filter(isUnlocked).length }, app)}
      subtitle={getString("title_achievements", "titles", app)}
      color={getAppThemedColor(app, theme, "ActionBarAchievements")}
      imagePath={getImageUrl("achievements.jpg")}
    >
      {ids.map((id) => (
        <Card
          key={id}
          leftIcon={
            <AchievementIcon
              app={app}
              id={id}
              unlocked={isUnlocked(id)}
              progression={getProgression(id)}
              theme={theme}
            />
          }
          title={Achievements.getAchievementTitle(app, id)}
          smallTitle
          text={Achievements.getAchievementDescription(app, id)}
          statusText={describeStatus(id)}
        />
      ))}
    </DrillListPage>
  );
}
