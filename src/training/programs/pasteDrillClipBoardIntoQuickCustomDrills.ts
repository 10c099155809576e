import type { AppId } from "../../core/AppId";
import { QuickCustomDrillsHelper } from "../../drills/custom/QuickCustomDrillsHelper";
import { getQuickCustomDrillStrings } from "../../drills/custom/quickCustomDrillStrings";
import { getClipBoard, getUidsInClipBoard, quickCustomDrillsSource, setClipBoard } from "./clipBoard";

/** Behind the drill `after`, or else at the end. Fails, and leaves the list alone, when a copy cannot be stored. */
export async function pasteDrillClipBoardIntoQuickCustomDrills(app: AppId, after?: string): Promise<void> {
  const clipboard = getClipBoard(app);
  const uids = getUidsInClipBoard(clipboard, quickCustomDrillsSource);
  if (!clipboard || uids.length === 0) return;
  if (clipboard.isACut) {
    setClipBoard(app, undefined);
    QuickCustomDrillsHelper.moveAfter(app, uids, after);
    return;
  }
  // A reset or another device may have deleted some since they were copied.
  const texts = (await getQuickCustomDrillStrings(app, uids)).filter(Boolean);
  if (texts.length > 0) await QuickCustomDrillsHelper.insert(app, texts, after);
}
