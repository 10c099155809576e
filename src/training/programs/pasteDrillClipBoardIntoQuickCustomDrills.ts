import type { AppId } from "../../core/AppId";
import type { CustomProgramsClipBoard } from "../../core/stores/CustomProgramsClipBoard";
import { QuickCustomDrillsHelper } from "../../drills/custom/QuickCustomDrillsHelper";
import { getQuickCustomDrillStrings } from "../../drills/custom/quickCustomDrillStrings";
import { getClipBoard, holdsDrills, setClipBoard } from "./clipBoard";
import { findClipBoardDrills, removeCutItems } from "./clipBoardItems";
import { getCustomProgramHelper } from "./customProgramHelpers";
import { removeStarSettings } from "./drillConsistency";

/** Behind the drill `after`, or else at the end. Fails, and leaves all lists alone, when a copy cannot be stored. */
export async function pasteDrillClipBoardIntoQuickCustomDrills(app: AppId, after?: string): Promise<void> {
  const clipboard = getClipBoard(app);
  if (!clipboard || !holdsDrills(clipboard)) return;
  const { uids, isACut, customProgramUID } = clipboard;
  if (isACut) setClipBoard(app, undefined);
  if (customProgramUID !== null) return pasteProgramDrills(app, clipboard, customProgramUID, after);
  if (isACut) return QuickCustomDrillsHelper.moveAfter(app, uids, after);
  // A reset or another device may have deleted some since they were copied.
  const texts = (await getQuickCustomDrillStrings(app, uids)).filter(Boolean);
  if (texts.length > 0) await QuickCustomDrillsHelper.insert(app, texts, after);
}

async function pasteProgramDrills(
  app: AppId,
  clipboard: CustomProgramsClipBoard,
  programUid: string,
  after?: string,
): Promise<void> {
  const helper = getCustomProgramHelper(app);
  // The list would delete a drill that it cannot read, so such a one stays in its program.
  const drills = findClipBoardDrills(helper, clipboard).filter((drill) => drill.isReadable(app));
  if (drills.length === 0) return;
  const texts = drills.map((programDrill) => {
    const drill = programDrill.copyCustomDrill(app);
    removeStarSettings(drill);
    return drill.getString();
  });
  await QuickCustomDrillsHelper.insert(app, texts, after);
  const uids = drills.map(({ uid }) => uid);
  if (clipboard.isACut) await removeCutItems(helper, programUid, uids);
}
