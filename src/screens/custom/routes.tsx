import type { RouteObject } from "react-router";
import type { AppId } from "../../core/AppId";
import { notBuiltYetRoutes } from "../notBuiltYetRoutes";
import { CustomTrainingScreen } from "./CustomTrainingScreen";
import { CustomTrainingWelcome } from "./CustomTrainingWelcome";
import { QuickCustomDrillEditScreen } from "./editor/QuickCustomDrillEditScreen";
import { QuickCustomDrillList } from "./quick/QuickCustomDrillList";
import { QuickCustomDrillScreen } from "./quick/QuickCustomDrillScreen";

const program = "customtraining/customprogram/:uid";

/** Programs, their chapters and their drills go by their uids; the name of a user is in Base64. */
export const customTrainingRoutes = (app: AppId): RouteObject[] => [
  { path: "customtraining", element: <CustomTrainingScreen key={app} app={app} /> },
  { path: "customtraining/wizard", element: <CustomTrainingWelcome app={app} /> },
  { path: "customtraining/quickcustomdrills", element: <QuickCustomDrillList key={app} app={app} /> },
  { path: "customtraining/quickcustomdrill/:uid", element: <QuickCustomDrillScreen app={app} /> },
  { path: "customtraining/quickcustomdrill/new", element: <QuickCustomDrillEditScreen app={app} /> },
  { path: "customtraining/quickcustomdrill/:uid/edit", element: <QuickCustomDrillEditScreen app={app} /> },
  ...notBuiltYetRoutes(
    ["custom_training_title", "main"],
    app,
    "customtraining/customprogram/new",
    "customtraining/customprogram/join",
    program,
    `${program}/edit`,
    `${program}/share`,
    `${program}/chapter/:chapter`,
    `${program}/drill/new`,
    `${program}/drill/:drill`,
    `${program}/drill/:drill/edit`,
    `${program}/chapter/:chapter/drill/new`,
    `${program}/chapter/:chapter/drill/:drill`,
    `${program}/chapter/:chapter/drill/:drill/edit`,
    `${program}/leaderboards`,
    `${program}/leaderboards/chapter/:chapter`,
    `${program}/leaderboards/drill/:drill`,
    `${program}/leaderboards/chapter/:chapter/drill/:drill`,
    `${program}/leaderboards/user/:user/name/:name`,
  ),
];
