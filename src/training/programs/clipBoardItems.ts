import type { AppId } from "../../core/AppId";
import { ClipBoardSourceType, type CustomProgramsClipBoard } from "../../core/stores/CustomProgramsClipBoard";
import type { CustomProgramChapter } from "../../drills/custom/CustomProgramChapter";
import type { CustomProgramDrill } from "../../drills/custom/CustomProgramDrill";
import { getQuickCustomDrillStrings } from "../../drills/custom/quickCustomDrillStrings";
import { getClipBoard, setClipBoard } from "./clipBoard";
import type { CustomProgramHelper } from "./CustomProgramHelper";
import { getCustomProgramHelper } from "./customProgramHelpers";
import { cleanCustomProgramScores } from "./programResults";

// What the uids on a clipboard stand for: in the clipboard's order, and nothing at all when one of them is gone.

export function findClipBoardDrills(
  helper: CustomProgramHelper,
  clipboard: CustomProgramsClipBoard,
): CustomProgramDrill[] {
  const program = helper.getAvailableProgram(clipboard.customProgramUID ?? "");
  return findAll(program?.getDrillList(clipboard.customProgramChapterUID)?.drills ?? [], clipboard.uids);
}

export function findClipBoardChapters(
  helper: CustomProgramHelper,
  clipboard: CustomProgramsClipBoard,
): CustomProgramChapter[] {
  const program = helper.getAvailableProgram(clipboard.customProgramUID ?? "");
  return findAll(program?.withChapters ? program.chapters : [], clipboard.uids);
}

function findAll<Item extends { uid: string }>(items: readonly Item[], uids: readonly string[]): Item[] {
  const found = uids.flatMap((uid) => items.filter((item) => item.uid === uid));
  return found.length === uids.length ? found : [];
}

/** Ends a cut, once the copies are stored: the chapters or drills leave their program, and their results with them. */
export async function removeCutItems(
  helper: CustomProgramHelper,
  programUid: string,
  uids: readonly string[],
): Promise<void> {
  const stays = ({ uid }: { uid: string }) => !uids.includes(uid);
  await helper.changeProgram(programUid, (program) => {
    program.chapters = program.chapters.filter(stays);
    for (const list of [program, ...program.chapters]) list.drills = list.drills.filter(stays);
    cleanCustomProgramScores(helper, programUid);
  });
}

/** Empties a clipboard whose items a sync has taken away. Never fails. */
export async function checkForClipBoardIntegrity(app: AppId): Promise<void> {
  const clipboard = getClipBoard(app);
  if (!clipboard) return;
  // What cannot be read at the moment is not known to be gone.
  const isWhole = await areItemsThere(app, clipboard).catch(() => true);
  if (!isWhole && getClipBoard(app) === clipboard) setClipBoard(app, undefined);
}

async function areItemsThere(app: AppId, clipboard: CustomProgramsClipBoard): Promise<boolean> {
  switch (clipboard.sourceType) {
    case ClipBoardSourceType.QuickCustomDrills:
      return (await getQuickCustomDrillStrings(app, clipboard.uids)).every(Boolean);
    case ClipBoardSourceType.CustomProgramDrills:
      return findClipBoardDrills(getCustomProgramHelper(app), clipboard).length > 0;
    case ClipBoardSourceType.CustomProgramChapters:
      return findClipBoardChapters(getCustomProgramHelper(app), clipboard).length > 0;
  }
}
