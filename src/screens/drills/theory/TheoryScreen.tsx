import { useParams } from "react-router";
import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { getImageUrl } from "../../../core/appPaths";
import { TransientStore } from "../../../core/stores/TransientStore";
import { getAppThemedColor } from "../../../core/theme/appColors";
import * as classicNumbering from "../../../drills/classicNumbering";
import { DrillTypeHelper } from "../../../drills/DrillTypeHelper";
import * as easyNumbering from "../../../drills/easyNumbering";
import { ContentLayout } from "../../../frame/ContentLayout";
import { ContentLayoutTheme } from "../../../frame/ContentLayoutTheme";
import { SoundBankLoadingGate } from "../../../frame/SoundBankLoadingGate";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { useTexts } from "../../../frame/useTexts";
import { readPlace } from "../lists/readPlace";
import { Theory } from "./Theory";
import "./TheoryScreen.css";

const app = AppId.ZAV;

/** The theory of a chapter of the classic levels or, without a level in the address, of the easy mode. */
export function TheoryScreen() {
  useAppRoute();
  const { getString, formatString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const parameters = useParams();
  const isEasy = Number(parameters["level"] ?? 0) === 0;
  const level = readPlace(parameters["level"], classicNumbering.getNumberOfLevels(app));
  const chapter = readPlace(
    parameters["chapter"],
    isEasy ? easyNumbering.getNumberOfChapters() : classicNumbering.getNumberOfChapters(app, level),
  );
  const page = isEasy ? `theory_easy_${chapter}` : `theory_${level}_${chapter}`;
  const header = {
    app,
    title: formatString("chapter_number", "general", { number: chapter }),
    subtitle: getString("title_theory", "titles"),
    color: isEasy
      ? DrillTypeHelper.getEasyChapterActionBarThemedColor(chapter, theme)
      : getAppThemedColor(app, theme, `ActionBarLevel${level}`),
    imagePath: getImageUrl(isEasy ? "easy_mode.jpg" : `level${level}.jpg`, app),
    theme,
  };
  return (
    <ContentLayout app={app} contentBackground={ContentLayoutTheme.NoCard} flexibleHeaderProps={header}>
      <div className="TheoryScreen">
        <SoundBankLoadingGate>
          <Theory key={page} page={page} />
        </SoundBankLoadingGate>
      </div>
    </ContentLayout>
  );
}
