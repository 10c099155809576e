import type { RouteObject } from "react-router";
import type { AppId } from "../../core/AppId";
import { notBuiltYetRoutes } from "../notBuiltYetRoutes";

const program = "customtraining/customprogram/:uid";

/** Programs, their chapters and their drills go by their uids; the name of a user is in Base64. */
export const customTrainingRoutes = (app: AppId): RouteObject[] =>
  notBuiltYetRoutes(
    ["custom_training_title", "main"],
    app,
    "customtraining",
    "customtraining/wizard",
    "customtraining/quickcustomdrills",
    "customtraining/quickcustomdrill/new",
    "customtraining/quickcustomdrill/:uid",
    "customtraining/quickcustomdrill/:uid/edit",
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
  );
