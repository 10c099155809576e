import { allApps, type AppId } from "../../core/AppId";
import { isOnline } from "../../core/platform";
import { DataStore } from "../../core/stores/DataStore";

/**
 * Gives the way to send what waits in any app. It answers, without ever failing, whether all has arrived; whoever asks
 * while it is at work waits for the same answer. What comes up meanwhile is sent along, what is refused stays for the
 * next time.
 */
export function createUploader(
  isThereSomethingToUpload: (app: AppId) => boolean,
  upload: (app: AppId) => Promise<boolean>,
): () => Promise<boolean> {
  let running: Promise<boolean> | undefined;

  async function uploadAll(): Promise<boolean> {
    const failed = new Set<AppId>();
    const findNext = () => allApps.find((app) => !failed.has(app) && isThereSomethingToUpload(app));
    for (let app = findNext(); app; app = findNext()) {
      const isPossible = isOnline() && DataStore.getState().user.uid > 0;
      if (!isPossible || !(await upload(app).catch(() => false))) failed.add(app);
    }
    return failed.size === 0;
  }

  return () => {
    if (!running && !allApps.some(isThereSomethingToUpload)) return Promise.resolve(true);
    return (running ??= uploadAll().finally(() => (running = undefined)));
  };
}
