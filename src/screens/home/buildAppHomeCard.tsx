import { AppId } from "../../core/AppId";
import { AppSection } from "../../core/AppSection";
import { AppUtils } from "../../core/AppUtils";
import { formatString } from "../../core/getString";
import type { ThemeMode } from "../../core/ThemeMode";
import { Card } from "../../frame/Card";
import { sectionPaths } from "../../frame/sectionPaths";
import type { AppNavigate } from "../../frame/useAppNavigate";

/** Sections without a picture of the app's own share one. */
const sharedPictures: readonly AppSection[] = [
  AppSection.ArcadeMode,
  AppSection.CustomTraining,
  AppSection.Achievements,
];

/** What the text of Kivrel's classic mode counts. */
const kivClassicMode = { drills: 252, levels: 4 };

/** The card of one section on the home of an app. */
export function buildAppHomeCard(app: AppId, section: AppSection, theme: ThemeMode, navigate: AppNavigate) {
  const picture = section === AppSection.ClassicMode ? "level1.jpg" : `${section}.jpg`;
  return (
    <Card
      key={section}
      title={formatString(`${section}_title`, "main", {}, app)}
      text={formatString(`${section}_text`, "main", app === AppId.KIV ? kivClassicMode : {}, app)}
      imagePath={AppUtils.getImageUrl(picture, sharedPictures.includes(section) ? undefined : app)}
      theme={theme}
      onClick={() => navigate(AppUtils.getPath(app, sectionPaths[section]))}
    />
  );
}
