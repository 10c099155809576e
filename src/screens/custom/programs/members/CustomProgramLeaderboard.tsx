import { useLocation, useParams } from "react-router";
import type { AppId } from "../../../../core/AppId";
import { MenuAction } from "../../../../core/menuActions";
import { decodeBase64 } from "../../../../core/utils/base64";
import { ContentLayout } from "../../../../frame/ContentLayout";
import { ContentLayoutTheme } from "../../../../frame/ContentLayoutTheme";
import { menuActionShortcuts } from "../../../../frame/contextMenu/menuActionShortcuts";
import { useMenuAction } from "../../../../frame/contextMenu/useMenuAction";
import { HeaderButton } from "../../../../frame/header/HeaderButton";
import { RefreshIcon } from "../../../../frame/header/headerIcons";
import { useKeyboardShortcut } from "../../../../frame/keyboard/useKeyboardShortcut";
import { useAppNavigate } from "../../../../frame/navigation/useAppNavigate";
import { useAppRoute } from "../../../../frame/navigation/useAppRoute";
import { useTexts } from "../../../../frame/useTexts";
import type { ProgramPlace } from "../../../../training/programs/checkForIntegrity";
import { LoadingFailure } from "../../../leaderboards/LoadingFailure";
import { useScoreTablesHeader } from "../../../leaderboards/useScoreTablesHeader";
import "../../../leaderboards/Leaderboards.css";
import { CustomProgramMenu } from "../menu/CustomProgramMenu";
import { getProgramLeaderboardPath } from "../../../../frame/navigation/programPaths";
import { useProgramPlace } from "../useProgramPlace";
import { WaitingScreen } from "../WaitingScreen";
import { ProgramScoreTable } from "./ProgramScoreTable";
import { useProgramScores } from "./useProgramScores";

interface Member {
  readonly uid: number;
  readonly name: string;
}

/** The leaderboard that the route names. */
export function CustomProgramLeaderboardLoader({ app }: { app: AppId }) {
  useAppRoute();
  const parameters = useParams();
  const place = useProgramPlace(app, parameters);
  // Each location has a screen of its own, which the late answer to an earlier one cannot reach.
  const { key, pathname } = useLocation();
  const member = readMember(parameters.user, parameters.name);
  return place && <CustomProgramLeaderboard key={key + pathname} app={app} place={place} member={member} />;
}

function readMember(user = "", encodedName = ""): Member | undefined {
  const uid = Number.parseInt(user, 10);
  if (!(uid > 0)) return undefined;
  try {
    return { uid, name: decodeBase64(encodedName) };
  } catch {
    return { uid, name: "" };
  }
}

/** The scores of all members in a program, a chapter or a drill, or those of one member. */
function CustomProgramLeaderboard({ app, place, member }: { app: AppId; place: ProgramPlace; member?: Member }) {
  const { getString } = useTexts(app);
  const header = useScoreTablesHeader(app, getString("title_customprogramleaderboard", "titles"));
  const { scores, isLoading, failure, load } = useProgramScores(app, place, member?.uid);
  const navigate = useAppNavigate();
  const reload = (removedUserUids: readonly number[] = []) => {
    if (!member || !removedUserUids.includes(member.uid)) return load(false);
    // Their results have gone with them.
    navigate(getProgramLeaderboardPath(app, place.program.uid), { replace: true });
  };
  return (
    <ContentLayout
      app={app}
      contentBackground={ContentLayoutTheme.Transparent}
      flexibleHeaderProps={{ ...header, refreshIcon: <LeaderboardRefreshButton onRefresh={() => load(true)} /> }}
    >
      <div className="Leaderboards">
        <ProgramScoreTable
          app={app}
          place={place}
          memberName={member?.name}
          scores={scores}
          failure={failure && <LoadingFailure text={failure} onRetry={() => load(true)} />}
        />
      </div>
      <CustomProgramMenu
        app={app}
        type="leaderboards"
        place={place}
        memberUid={member?.uid}
        onLeaderboardScoresNeedToReload={reload}
      />
      {isLoading && <WaitingScreen text={getString("scores_loading", "general")} />}
    </ContentLayout>
  );
}

/** Also stands for "Refresh" in the menu, and for its shortcut. */
function LeaderboardRefreshButton({ onRefresh }: { onRefresh: () => void }) {
  const { getString } = useTexts();
  const refresh = () => {
    onRefresh();
    return true;
  };
  useKeyboardShortcut(menuActionShortcuts[MenuAction.Refresh], refresh);
  useMenuAction((action) => action === MenuAction.Refresh && refresh());
  return (
    <HeaderButton tooltip={getString("menu_refresh", "menu")} onClick={onRefresh}>
      <RefreshIcon />
    </HeaderButton>
  );
}
