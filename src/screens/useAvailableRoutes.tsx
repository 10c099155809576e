import { useEffect, useState } from "react";
import type { RouteObject } from "react-router";
import { ErrorHandler } from "../core/errors/ErrorHandler";
import { ErrorType } from "../core/errors/ErrorType";
import { MainLayout } from "../frame/mainLayout/MainLayout";
import { WaitingScreen } from "../frame/mainLayout/WaitingScreen";
import { suiteHomeRoute } from "./home/suiteHomeRoute";

/** The home can be shown at once. Every other address waits for its screen. */
const firstRoutes: RouteObject[] = [
  {
    element: <MainLayout />,
    children: [suiteHomeRoute, { path: "*", element: <WaitingScreen /> }],
  },
];

/**
 * All screens but the first are in a second script, which is as large as the first one. It is fetched as soon as the
 * first screen is drawn, even if nobody goes on from there: an update could take the file away while the suite is open.
 */
export function useAvailableRoutes(): RouteObject[] {
  const [available, setAvailable] = useState(firstRoutes);
  useEffect(() => {
    import("./routes").then(
      ({ routes }) => setAvailable(routes),
      (thrownError: unknown) => ErrorHandler.onError({ type: ErrorType.General, fatal: true, thrownError }),
    );
  }, []);
  return available;
}
