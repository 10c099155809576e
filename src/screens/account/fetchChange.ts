import { syncAfterChange } from "../../account/sync/syncAfterChange";
import { App } from "../../app/App";
import { displaySnack } from "../../core/snacks";
import { SyncType } from "../../core/SyncType";
import { getString } from "../../core/texts/getString";

export function tellOfSyncError(): void {
  displaySnack(getString("error_api_general_short", "dialogs"));
}

/** Brings here what has just been changed in the account, or tells that it cannot. */
export async function fetchChange(type = SyncType.AccountOnly): Promise<void> {
  if (!(await syncAfterChange(App.getAPIHelper(), type))) tellOfSyncError();
}
