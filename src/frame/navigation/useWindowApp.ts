import { useLocation } from "react-router";
import { App } from "../../app/App";
import type { AppId } from "../../core/AppId";
import { getCurrentAppFromPathname } from "../../core/appPaths";

/** The app whose colours the window wears: that of the path or, where the path belongs to none, the last one visited. */
export function useWindowApp(): AppId {
  return getCurrentAppFromPathname(useLocation().pathname, App.getLastSelectedApp());
}
