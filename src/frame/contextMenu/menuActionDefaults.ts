import { switchEditMode } from "../../app/switches";
import { AppId } from "../../core/AppId";
import { getPath } from "../../core/appPaths";
import { MenuAction } from "../../core/menuActions";
import { getSettingsPath } from "../navigation/getSettingsPath";
import { refreshData } from "../navigation/refreshData";
import type { AppNavigate } from "../navigation/useAppNavigate";
import { isActionBound } from "./boundActions";

/** The place in the suite where the menu was opened. */
interface MenuPlace {
  readonly pathname: string;
  /** The app that the path belongs to, settings of an app included. */
  readonly app: AppId | undefined;
}

interface MenuActionDefault {
  /** Shown everywhere when left out. */
  isVisible?: (place: MenuPlace) => boolean;
  run?: (navigate: AppNavigate, app: AppId | undefined) => void;
}

/** The default of each menu action, for when neither a callback nor the screen's own menu says otherwise. */
export const menuActionDefaults: Readonly<Partial<Record<MenuAction, MenuActionDefault>>> = {
  [MenuAction.Back]: { run: (navigate) => navigate(-1) },
  [MenuAction.Forward]: { run: (navigate) => navigate(1) },
  // Only a drill that is played can answer it, and a tutorial takes its place.
  [MenuAction.ChangeTempo]: { isVisible: () => isActionBound(MenuAction.ChangeTempo) },
  [MenuAction.EnterEditMode]: { run: (_, app) => app && switchEditMode(app) },
  [MenuAction.ExitEditMode]: { run: (_, app) => app && switchEditMode(app) },
  [MenuAction.Account]: { run: (navigate) => navigate(getPath(undefined, "account")) },
  [MenuAction.Refresh]: {
    isVisible: ({ app, pathname }) => app !== undefined && !pathname.startsWith(getSettingsPath()),
    run: (_, app) => refreshData(app),
  },
  [MenuAction.SoundBanks]: {
    isVisible: ({ app }) => app !== undefined && app !== AppId.KIV,
    run: (navigate, app) => navigate(getPath(app, "soundbanks")),
  },
  [MenuAction.Calibrate]: {
    isVisible: ({ app }) => app === AppId.KIV,
    run: (navigate, app) => navigate(getPath(app, "calibrate")),
  },
  [MenuAction.Settings]: {
    run: (navigate, app) => navigate(getSettingsPath(app)),
  },
  [MenuAction.About]: { run: (navigate) => navigate(getPath(undefined, "about")) },
};
