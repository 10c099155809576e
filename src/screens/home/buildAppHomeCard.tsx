import { AppId } from "../../core/AppId";
import { getImageUrl, getPath } from "../../core/appPaths";
import { AppSection } from "../../core/AppSection";
import { formatString, getString } from "../../core/texts/getString";
import { getNumberOfLevels, getTotalNumberOfDrills } from "../../drills/classicNumbering";
import { Card } from "../../frame/cards/Card";
import { sectionPaths } from "../../frame/navigation/sectionPaths";
import { sectionTexts } from "../../frame/navigation/sectionTexts";
import type { AppNavigate } from "../../frame/navigation/useAppNavigate";
import type { HomeSection } from "../../frame/navigation/useHomeSections";
import { CustomProgramCard } from "../custom/programs/CustomProgramCard";

/** Sections without a picture of the app's own share one. */
const sharedPictures: readonly AppSection[] = [
  AppSection.ArcadeMode,
  AppSection.CustomTraining,
  AppSection.Achievements,
];

/** Kivrel's text on its classic mode tells how much there is; the other texts have no place for numbers. */
const kivClassicMode = {
  drills: getTotalNumberOfDrills(AppId.KIV),
  levels: getNumberOfLevels(AppId.KIV),
};

/** The card of one section on the home of an app. */
export function buildAppHomeCard(app: AppId, section: HomeSection, navigate: AppNavigate) {
  if (typeof section !== "string") {
    return <CustomProgramCard key={`cp:${section.uid}`} app={app} program={section} />;
  }
  const picture = section === AppSection.ClassicMode ? "level1.jpg" : `${section}.jpg`;
  return (
    <Card
      key={section}
      title={getString(sectionTexts[section].title, "main", app)}
      text={formatString(sectionTexts[section].text, "main", kivClassicMode, app)}
      imagePath={getImageUrl(picture, sharedPictures.includes(section) ? undefined : app)}
      onClick={() => navigate(getPath(app, sectionPaths[section]))}
    />
  );
}
