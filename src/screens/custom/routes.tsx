import type { ReactNode } from "react";
import type { RouteObject } from "react-router";
import type { AppId } from "../../core/AppId";
import { CustomTrainingScreen } from "./CustomTrainingScreen";
import { CustomTrainingWelcome } from "./CustomTrainingWelcome";
import { CustomProgramDrillEditScreen } from "./editor/CustomProgramDrillEditScreen";
import { QuickCustomDrillEditScreen } from "./editor/QuickCustomDrillEditScreen";
import { CustomProgramDataGate } from "./programs/CustomProgramDataGate";
import { CustomProgramDrillScreen } from "./programs/CustomProgramDrillScreen";
import { CustomProgramEditLoader } from "./programs/edit/CustomProgramEditLoader";
import { CustomProgramChapterScreen, CustomProgramScreen } from "./programs/lists/programScreens";
import { CustomProgramLeaderboardLoader } from "./programs/members/CustomProgramLeaderboard";
import { JoinCustomProgram } from "./programs/members/JoinCustomProgram";
import { ShareCustomProgram } from "./programs/members/ShareCustomProgram";
import { QuickCustomDrillList } from "./quick/QuickCustomDrillList";
import { QuickCustomDrillScreen } from "./quick/QuickCustomDrillScreen";

const program = "customtraining/customprogram/:uid";
const chapter = `${program}/chapter/:chapter`;

/** Programs, their chapters and their drills go by their uids; the name of a user is in Base64. */
export function customTrainingRoutes(app: AppId): RouteObject[] {
  /** For a screen that needs the app's programs. The router would keep a screen from one app to the next. */
  const gated = (screen: ReactNode, ...paths: string[]): RouteObject[] =>
    paths.map((path) => ({
      path,
      element: (
        <CustomProgramDataGate key={app} app={app}>
          {screen}
        </CustomProgramDataGate>
      ),
    }));

  return [
    ...gated(<CustomTrainingScreen app={app} />, "customtraining"),
    ...gated(<CustomTrainingWelcome app={app} />, "customtraining/wizard"),
    ...gated(<QuickCustomDrillList app={app} />, "customtraining/quickcustomdrills"),
    { path: "customtraining/quickcustomdrill/:uid", element: <QuickCustomDrillScreen app={app} /> },
    { path: "customtraining/quickcustomdrill/new", element: <QuickCustomDrillEditScreen app={app} /> },
    { path: "customtraining/quickcustomdrill/:uid/edit", element: <QuickCustomDrillEditScreen app={app} /> },

    ...gated(<CustomProgramEditLoader app={app} />, "customtraining/customprogram/new", `${program}/edit`),
    ...gated(<CustomProgramDrillScreen app={app} />, `${program}/drill/:drill`, `${chapter}/drill/:drill`),
    ...gated(
      <CustomProgramDrillEditScreen app={app} />,
      `${program}/drill/new`,
      `${program}/drill/:drill/edit`,
      `${chapter}/drill/new`,
      `${chapter}/drill/:drill/edit`,
    ),

    ...gated(<CustomProgramScreen app={app} />, program),
    ...gated(<CustomProgramChapterScreen app={app} />, chapter),

    ...gated(<JoinCustomProgram app={app} />, "customtraining/customprogram/join"),
    ...gated(<ShareCustomProgram app={app} />, `${program}/share`),
    ...gated(
      <CustomProgramLeaderboardLoader app={app} />,
      `${program}/leaderboards`,
      `${program}/leaderboards/chapter/:chapter`,
      `${program}/leaderboards/drill/:drill`,
      `${program}/leaderboards/chapter/:chapter/drill/:drill`,
      `${program}/leaderboards/user/:user/name/:name`,
    ),
  ];
}
