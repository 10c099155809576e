import { useParams } from "react-router";
import { useStore } from "zustand";
import { AppId } from "../../../core/AppId";
import { AppUtils } from "../../../core/AppUtils";
import { TransientStore } from "../../../core/stores/TransientStore";
import { ClassicModeDrill } from "../../../drills/ClassicModeDrill";
import { DrillTypeHelper } from "../../../drills/DrillTypeHelper";
import { EasyDrill } from "../../../drills/EasyDrill";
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
  const level = readPlace(parameters["level"], ClassicModeDrill.getNumberOfLevels(app));
  const chapter = readPlace(
    parameters["chapter"],
    isEasy ? EasyDrill.getNumberOfChapters() : ClassicModeDrill.getNumberOfChapters(app, level),
  );
  const page = isEasy ? `theory_easy_${chapter}` : `theory_${level}_${chapter}`;
  const header = {
    app,
    title: formatString("chapter_number", "general", { number: chapter }),
    subtitle: getString("title_theory", "titles"),
    color: isEasy
      ? DrillTypeHelper.getEasyChapterActionBarThemedColor(chapter, theme)
      : AppUtils.getAppThemedColor(app, theme, `ActionBarLevel${level}`),
    imagePath: AppUtils.getImageUrl(isEasy ? "easy_mode.jpg" : `level${level}.jpg`, app),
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
