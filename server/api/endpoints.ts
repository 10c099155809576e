import { accountAppEndpoints, accountEndpoints } from "./accountEndpoints";
import type { App } from "../settings";
import type { Endpoints } from "./Endpoint";

/** What the host of the accounts answers. */
export const suiteEndpoints: Endpoints<undefined> = { ...accountEndpoints };

/** What the host of each app answers. */
export const appEndpoints: Endpoints<App> = { ...accountAppEndpoints };
