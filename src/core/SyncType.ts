import { AppId } from "./AppId";

/** How much a data sync exchanges: the account alone, or also the custom programs of one or all apps. */
export enum SyncType {
  AccountOnly = 1,
  Full_ZAV = 5,
  Full_YOSK = 6,
  Full_KIV = 7,
  Full = 9,
}

const fullSyncTypes = {
  [AppId.ZAV]: SyncType.Full_ZAV,
  [AppId.YOSK]: SyncType.Full_YOSK,
  [AppId.KIV]: SyncType.Full_KIV,
};

/** Without an app: of all three. */
export function getFullSyncTypeForApp(app: AppId | undefined): SyncType {
  return app ? fullSyncTypes[app] : SyncType.Full;
}

/** The apps whose programs a sync exchanges. */
export function getAppsOfSyncType(type: SyncType): AppId[] {
  return [AppId.ZAV, AppId.YOSK, AppId.KIV].filter((app) => type === SyncType.Full || type === fullSyncTypes[app]);
}

/** A full sync that is asked for in the name of an app covers that app alone. */
export function narrowSyncType(type: SyncType, app: AppId | undefined): SyncType {
  return type === SyncType.Full ? getFullSyncTypeForApp(app) : type;
}
