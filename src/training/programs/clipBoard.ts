import type { AppId } from "../../core/AppId";
import { ClipBoardSourceType, type CustomProgramsClipBoard } from "../../core/stores/CustomProgramsClipBoard";
import { TransientStore } from "../../core/stores/TransientStore";

// Each app has one clipboard for all lists of its custom training. It holds uids only: nothing moves until the paste.

/** The list that items are taken from. */
export type ClipBoardSource = Omit<CustomProgramsClipBoard, "uids" | "isACut">;

export const quickCustomDrillsSource: ClipBoardSource = {
  sourceType: ClipBoardSourceType.QuickCustomDrills,
  customProgramUID: null,
  customProgramChapterUID: null,
};

export const getChaptersSource = (programUid: string): ClipBoardSource => ({
  sourceType: ClipBoardSourceType.CustomProgramChapters,
  customProgramUID: programUid,
  customProgramChapterUID: null,
});

/** The drills of a chapter, or of a program without chapters. */
export const getDrillsSource = (programUid: string, chapterUid?: string): ClipBoardSource => ({
  sourceType: ClipBoardSourceType.CustomProgramDrills,
  customProgramUID: programUid,
  customProgramChapterUID: chapterUid ?? null,
});

export const holdsChapters = (clipboard: CustomProgramsClipBoard | undefined) =>
  clipboard?.sourceType === ClipBoardSourceType.CustomProgramChapters;

/** Whether the clipboard holds drills, of a program or quick ones: every list of drills takes both. */
export const holdsDrills = (clipboard: CustomProgramsClipBoard | undefined) =>
  clipboard !== undefined && !holdsChapters(clipboard);

export const getClipBoard = (app: AppId) => TransientStore.getState()[app].customProgramsClipBoard;

export function setClipBoard(app: AppId, clipboard?: CustomProgramsClipBoard): void {
  TransientStore.dispatch({ type: "SetCustomProgramsClipBoard", payload: { app, clipboard } });
}

/** The uids in the clipboard that were taken from `source`. */
export function getUidsInClipBoard(
  clipboard: CustomProgramsClipBoard | undefined,
  source: ClipBoardSource,
): readonly string[] {
  const isFromSource =
    clipboard?.sourceType === source.sourceType && clipboard.customProgramUID === source.customProgramUID;
  return isFromSource ? clipboard.uids : [];
}

/** Cuts or copies items. Doing the same a second time takes it back. */
export function toggleClipBoard(app: AppId, source: ClipBoardSource, uids: readonly string[], isACut: boolean): void {
  const clipboard = getClipBoard(app);
  const held = getUidsInClipBoard(clipboard, source);
  const isSame = clipboard?.isACut === isACut && held.length === uids.length && uids.every((uid) => held.includes(uid));
  setClipBoard(app, isSame ? undefined : { ...source, uids, isACut });
}

export function removeFromClipBoard(app: AppId, source: ClipBoardSource, removed: readonly string[]): void {
  const clipboard = getClipBoard(app);
  const held = getUidsInClipBoard(clipboard, source);
  const uids = held.filter((uid) => !removed.includes(uid));
  if (clipboard && uids.length < held.length) setClipBoard(app, uids.length > 0 ? { ...clipboard, uids } : undefined);
}
