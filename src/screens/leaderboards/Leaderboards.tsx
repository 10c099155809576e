import { useStore } from "zustand";
import { LeaderboardHelper } from "../../account/leaderboards/LeaderboardHelper";
import type { LeaderboardPlace } from "../../account/leaderboards/LeaderboardPlace";
import { AppId } from "../../core/AppId";
import { LeaderboardNodeType } from "../../../protocol/LeaderboardNodeType";
import { getPath } from "../../core/appPaths";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { listNumbers } from "../../core/utils/listNumbers";
import { ArcadeDrill } from "../../drills/ArcadeDrill";
import * as classicNumbering from "../../drills/classicNumbering";
import * as easyNumbering from "../../drills/easyNumbering";
import * as classicProgress from "../../drills/progress/classicProgress";
import * as easyProgress from "../../drills/progress/easyProgress";
import { ContentLayout } from "../../frame/ContentLayout";
import { ContentLayoutTheme } from "../../frame/ContentLayoutTheme";
import { useAppNavigate } from "../../frame/navigation/useAppNavigate";
import { useAppRoute } from "../../frame/navigation/useAppRoute";
import { useTexts } from "../../frame/useTexts";
import { formatScore } from "./formatScore";
import { LeaderboardArray } from "./LeaderboardArray";
import { LeaderboardArrayRow } from "./LeaderboardArrayRow";
import { useScoreTablesHeader } from "./useScoreTablesHeader";
import "./Leaderboards.css";

const { ClassicMode, EasyMode, ArcadeMode } = LeaderboardNodeType;

const modePaths = { [ClassicMode]: "classic", [EasyMode]: "easy", [ArcadeMode]: "arcade" };

/** The user's own scores, each of which leads to its leaderboard. */
export function Leaderboards({ app }: { app: AppId }) {
  useAppRoute();
  const { getString } = useTexts(app);
  const header = useScoreTablesHeader(app, getString("title_leaderboards", "titles"));
  const arcade = useStore(getAppDataStore(app), (state) => state.arcadeModeState);
  return (
    <ContentLayout app={app} contentBackground={ContentLayoutTheme.Transparent} flexibleHeaderProps={header}>
      <div className="Leaderboards">
        <p className="Leaderboards__Help">{getString("leaderboards_fragment_helper", "general")}</p>
        {app === AppId.ZAV && <TablesOfTheEar />}
        <ScoreTable
          app={app}
          type={ArcadeMode}
          score={arcade.score}
          leftColumnTitle={getString("leaderboards_array_drill", "general")}
          numberOfRows={ArcadeDrill.getNumberOfDrills(app)}
          getScore={(drill) => ArcadeDrill.getScore(app, drill, arcade)}
        />
      </div>
    </ContentLayout>
  );
}

function TablesOfTheEar() {
  const app = AppId.ZAV;
  const { getString } = useTexts(app);
  const easy = useStore(getAppDataStore(app), (state) => state.easyModeState);
  const classic = useStore(getAppDataStore(app), (state) => state.classicModeState);
  const numberOfLevels = classicNumbering.getNumberOfLevels(app);
  const chapterTitle = getString("leaderboards_array_chapter", "general");
  return (
    <>
      <ScoreTable
        app={app}
        type={EasyMode}
        score={easy.score}
        leftColumnTitle={chapterTitle}
        numberOfRows={easyNumbering.getNumberOfChapters()}
        getScore={(chapter) => easyProgress.getChapterScore(chapter, easy)}
      />
      <ScoreTable
        app={app}
        type={ClassicMode}
        score={classic.score}
        leftColumnTitle={getString("leaderboards_array_level", "general")}
        numberOfRows={numberOfLevels}
        getScore={(level) => classicProgress.getLevelScore(app, level, classic)}
      />
      {listNumbers(numberOfLevels).map((level) => (
        <ScoreTable
          key={level}
          app={app}
          type={ClassicMode}
          level={level}
          leftColumnTitle={chapterTitle}
          numberOfRows={classicNumbering.getNumberOfChapters(app, level)}
          getScore={(chapter) => classicProgress.getChapterScore(app, level, chapter, classic)}
        />
      ))}
    </>
  );
}

interface ScoreTableProps {
  app: AppId;
  type: LeaderboardNodeType;
  /** The classic level whose chapters the rows are. Without one they are the parts of the mode. */
  level?: number;
  score?: number;
  leftColumnTitle: string;
  numberOfRows: number;
  getScore: (row: number) => number;
}

function ScoreTable({ app, type, level, score, leftColumnTitle, numberOfRows, getScore }: ScoreTableProps) {
  const texts = useTexts(app);
  const navigate = useAppNavigate();
  const getTitle = (place: LeaderboardPlace) => LeaderboardHelper.getLeaderboardTitle(place, texts);
  const open = ({ first, second }: LeaderboardPlace) =>
    navigate(getPath(app, ["leaderboards", modePaths[type], first, second].filter(Boolean).join("/")));
  const mode = { type, first: 0, second: 0 };
  return (
    <LeaderboardArray
      title={level ? texts.formatString("level_number", "general", { number: level }) : getTitle(mode)}
      score={score}
      onClick={() => open(mode)}
      leftColumnTitle={leftColumnTitle}
    >
      {listNumbers(numberOfRows).map((row) => {
        const place = level ? { type, first: level, second: row } : { ...mode, first: row };
        const shownScore = formatScore(getScore(row));
        return (
          <LeaderboardArrayRow
            key={row}
            col1Value={row}
            col2Value={shownScore}
            col2Label={[getTitle(place), shownScore.trim()].filter(Boolean).join(": ")}
            onCol2Click={() => open(place)}
          />
        );
      })}
    </LeaderboardArray>
  );
}
