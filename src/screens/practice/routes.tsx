import type { RouteObject } from "react-router";
import { AppId } from "../../core/AppId";
import { FreePracticeScreen } from "./free/FreePracticeScreen";
import { PolyrhythmsScreen } from "./polyrhythms/PolyrhythmsScreen";

/** Tools for practising rhythm without questions. */
export const practiceRoutes = (app: AppId): RouteObject[] =>
  app === AppId.KIV
    ? [
        { path: "polyrhythms", element: <PolyrhythmsScreen /> },
        { path: "freepractice", element: <FreePracticeScreen /> },
      ]
    : [];
