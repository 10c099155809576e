import { App } from "../../app/App";
import { SyncType } from "../../core/SyncType";

/** What every "Refresh" does, whether it is picked in a menu, pressed in a header or typed. */
export function refreshData(): void {
  App.getAPIHelper().forceSync(SyncType.AccountOnly);
}
