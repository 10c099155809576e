import { useEffect, useState } from "react";
import type { RouteObject } from "react-router";
import { ErrorHandler } from "../core/errors/ErrorHandler";
import { ErrorType } from "../core/errors/ErrorType";
import { MainLayout } from "../frame/mainLayout/MainLayout";
import { WaitingScreen } from "../frame/mainLayout/WaitingScreen";
import { suiteHomeRoute } from "./home/suiteHomeRoute";

/** What a start can show at once. Any other screen is on its way. */
const firstRoutes: RouteObject[] = [
  {
    element: <MainLayout />,
    children: [suiteHomeRoute, { path: "*", element: <WaitingScreen /> }],
  },
];

/**
 * The first screen does not wait for the script of the others, which is as large as its own. They are fetched as soon
 * as it is drawn, whether or not they are wanted: an update of the suite could take the script away while it is open.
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
