import { APIStatus } from "../../../protocol/APIStatus";
import type { AppId } from "../../core/AppId";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import { DataStore } from "../../core/stores/DataStore";
import { APIClient } from "../api/APIClient";
import { createUploader } from "./createUploader";

/** Tells a school of every drill that its member has finished. */
export const UserScoreEventsManager = {
  isThereSomethingToUpload,
  uploadEventsIfNeededAndPossible: createUploader(isThereSomethingToUpload, uploadEvents),
};

function isThereSomethingToUpload(app: AppId): boolean {
  return getQueue(app).length > 0;
}

async function uploadEvents(app: AppId): Promise<boolean> {
  const sent = new Set(getQueue(app));
  const { status } = await APIClient.postUserScoreEvents([...sent], { user: DataStore.getState().user, app });
  if (status !== APIStatus.Success) return false;
  // Not by their number: the queue may have been wiped meanwhile and begun again.
  const left = getQueue(app).filter((event) => !sent.has(event));
  const data = left.length > 0 ? left : undefined;
  getAppDataStore(app).dispatch({ type: "SetUserScoreEventsToUpload", payload: { data } });
  return true;
}

function getQueue(app: AppId) {
  return getAppDataStore(app).getState().userScoreEventsToUpload ?? [];
}
