import { accountEndpoints } from "./accountEndpoints";
import { cloudEndpoints } from "./cloudEndpoints";
import { leaderboardEndpoints } from "./leaderboardEndpoints";
import { programEndpoints } from "./programEndpoints";
import { schoolEndpoints } from "./schoolEndpoints";
import type { App } from "../settings";
import type { Endpoints } from "./Endpoint";

/** The endpoints on the host of the accounts. */
export const suiteEndpoints: Endpoints<undefined> = { ...accountEndpoints };

/** The endpoints on the host of each app. */
export const appEndpoints: Endpoints<App> = {
  ...cloudEndpoints,
  ...leaderboardEndpoints,
  ...programEndpoints,
  ...schoolEndpoints,
};
