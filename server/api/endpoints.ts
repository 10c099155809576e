import { accountEndpoints } from "./accountEndpoints";
import { cloudEndpoints } from "./cloudEndpoints";
import { leaderboardEndpoints } from "./leaderboardEndpoints";
import { programEndpoints } from "./programEndpoints";
import { schoolEndpoints } from "./schoolEndpoints";
import type { App } from "../settings";
import type { Endpoints } from "./Endpoint";

/** What the host of the accounts answers. */
export const suiteEndpoints: Endpoints<undefined> = { ...accountEndpoints };

/** What the host of each app answers. */
export const appEndpoints: Endpoints<App> = {
  ...cloudEndpoints,
  ...leaderboardEndpoints,
  ...programEndpoints,
  ...schoolEndpoints,
};
