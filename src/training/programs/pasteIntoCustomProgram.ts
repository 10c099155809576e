import { startCloudSync } from "../../core/stores/cloudMarks";
import { ClipBoardSourceType, type CustomProgramsClipBoard } from "../../core/stores/CustomProgramsClipBoard";
import { CustomProgram } from "../../drills/custom/CustomProgram";
import { CustomProgramChapter } from "../../drills/custom/CustomProgramChapter";
import { CustomProgramDrill } from "../../drills/custom/CustomProgramDrill";
import { QuickCustomDrillsHelper } from "../../drills/custom/QuickCustomDrillsHelper";
import { getQuickCustomDrillStrings } from "../../drills/custom/quickCustomDrillStrings";
import { getClipBoard, holdsChapters, holdsDrills, setClipBoard } from "./clipBoard";
import { findClipBoardChapters, findClipBoardDrills, removeCutItems } from "./clipBoardItems";
import type { CustomProgramHelper } from "./CustomProgramHelper";
import { drawItemUid } from "./drawUid";
import { checkDrillForConsistency } from "./drillConsistency";

// Both pastes take the app's clipboard, put its items behind the item `after` or else at the end, and store what they
// change. A cut within a program is a move, which keeps uids and results. Any other cut loses its source only when the
// copies are stored, and only when the source is the user's to change.

/** The uids that the items have now, none when nothing was pasted; "full" when the list has no room for them. */
export type PasteResult = readonly string[] | "full";

/** Fails, and loses nothing, when the quick custom drills cannot be read. */
export async function pasteDrillClipBoardIntoCustomProgram(
  helper: CustomProgramHelper,
  programUid: string,
  chapterUid?: string,
  after?: string,
): Promise<PasteResult> {
  const { app } = helper;
  const clipboard = getClipBoard(app);
  if (!clipboard || !holdsDrills(clipboard)) return [];
  const isQuick = clipboard.sourceType === ClipBoardSourceType.QuickCustomDrills;
  const drills = isQuick ? await readQuickDrills(helper, clipboard) : findClipBoardDrills(helper, clipboard);
  const program = helper.getEditableProgram(programUid);
  const target = program?.getDrillList(chapterUid);
  // Another paste may have used up the cut while the drills were read.
  if (!program || !target || drills.length === 0 || getClipBoard(app) !== clipboard) return [];

  const isWithinProgram = clipboard.customProgramUID === programUid;
  const isMove = isWithinProgram && clipboard.isACut;
  const pasted = isMove ? drills : drills.map((drill) => copyDrill(drill, program));
  if (!isWithinProgram) for (const drill of pasted) checkDrillForConsistency(app, program, drill);
  const list = insertAfter(target.drills, pasted, after);
  if (list.length > Math.max(target.drills.length, CustomProgram.MAX_NUMBER_OF_DRILLS)) return "full";

  if (clipboard.isACut) setClipBoard(app, undefined);
  const isStored = await helper.changeProgram(programUid, () => {
    for (const chapter of program.chapters) chapter.drills = chapter.drills.filter((drill) => !pasted.includes(drill));
    target.drills = list;
  });
  if (isStored && clipboard.isACut && !isMove) await removeSource(helper, clipboard, getUids(drills));
  return getUids(pasted);
}

export async function pasteChapterClipBoardIntoCustomProgram(
  helper: CustomProgramHelper,
  programUid: string,
  after?: string,
): Promise<PasteResult> {
  const { app } = helper;
  const clipboard = getClipBoard(app);
  if (!clipboard || !holdsChapters(clipboard)) return [];
  const chapters = findClipBoardChapters(helper, clipboard);
  const program = helper.getEditableProgram(programUid);
  if (!program?.withChapters || chapters.length === 0) return [];

  const copyChapter = ({ name, drills }: CustomProgramChapter) => {
    const copies = drills.map((drill) => copyDrill(drill, program));
    for (const drill of copies) checkDrillForConsistency(app, program, drill);
    return new CustomProgramChapter(drawItemUid(program), name, copies);
  };
  const isMove = clipboard.customProgramUID === programUid && clipboard.isACut;
  const pasted = isMove ? chapters : chapters.map(copyChapter);
  const list = insertAfter(program.chapters, pasted, after);
  if (list.length > Math.max(program.chapters.length, CustomProgram.MAX_NUMBER_OF_CHAPTERS)) return "full";

  if (clipboard.isACut) setClipBoard(app, undefined);
  const isStored = await helper.changeProgram(programUid, () => {
    program.chapters = list;
  });
  if (isStored && clipboard.isACut && !isMove) await removeSource(helper, clipboard, getUids(chapters));
  return getUids(pasted);
}

const getUids = (items: readonly { uid: string }[]) => items.map(({ uid }) => uid);

const copyDrill = (drill: CustomProgramDrill, program: CustomProgram) =>
  CustomProgramDrill.create(drawItemUid(program), drill.customDrillString);

/** Under the uids that they have in their list. A reset or another device may have deleted some. */
async function readQuickDrills(
  { app }: CustomProgramHelper,
  { uids }: CustomProgramsClipBoard,
): Promise<CustomProgramDrill[]> {
  const texts = await getQuickCustomDrillStrings(app, uids);
  return uids.flatMap((uid, i) => (texts[i] ? [new CustomProgramDrill(uid, texts[i])] : []));
}

/** Items that are in the list leave their old places. An `after` that is not in it means the start. */
function insertAfter<Item extends { uid: string }>(
  list: readonly Item[],
  items: readonly Item[],
  after?: string,
): Item[] {
  const place = after === undefined ? list.length : getUids(list).indexOf(after) + 1;
  const stays = (item: Item) => !items.includes(item);
  return [...list.slice(0, place).filter(stays), ...items, ...list.slice(place).filter(stays)];
}

async function removeSource(
  helper: CustomProgramHelper,
  { customProgramUID }: CustomProgramsClipBoard,
  uids: readonly string[],
): Promise<void> {
  if (customProgramUID !== null) return removeCutItems(helper, customProgramUID, uids);
  await QuickCustomDrillsHelper.delete(helper.app, uids);
  startCloudSync(helper.app);
}
