import type { AppId } from "../../core/AppId";
import { getAppDataStore } from "../../core/stores/AppDataStore";
import type { ChangedParts } from "../../core/stores/ListChanges";
import { getUID } from "../../core/utils/uids";
import { CustomDrill } from "./CustomDrill";
import { hasSameTexts } from "./drillTexts";
import { hasSameTask } from "./hasSameTask";
import {
  deleteOtherQuickCustomDrillStrings,
  deleteQuickCustomDrillString,
  getQuickCustomDrillString,
  getQuickCustomDrillStrings,
  storeQuickCustomDrillString,
} from "./quickCustomDrillStrings";
import { changeUserContent } from "./UserContentDatabase";

/** All that it takes to bring a drill back. */
export interface DeletedQuickCustomDrill {
  readonly uid: string;
  readonly text: string;
  /** Its place in the list as it was before the deletion. */
  readonly index: number;
}

/**
 * The custom drills that a user keeps outside any training program. Every change marks them for the cloud. A drill is
 * stored before the list names it: when the database fails, the operation fails and the list stays as it was.
 */
export const QuickCustomDrillsHelper = {
  /** The uids in the user's order. */
  getQuickCustomDrills(app: AppId, listText = getAppDataStore(app).getState().customDrills): string[] {
    return listText ? [...new Set(listText.split("|"))] : [];
  },

  /** Fails when no drill is stored under the uid. */
  async getQuickCustomDrill(app: AppId, uid: string): Promise<CustomDrill> {
    return new CustomDrill(app, await getQuickCustomDrillString(app, uid));
  },

  /** Keeps a drill as a whole, whatever is stored under the uid. */
  save(app: AppId, drill: CustomDrill, uid: string): Promise<void> {
    return changeUserContent(async () => store(uid, drill, await findListed(app, uid)));
  },

  /**
   * Changes a drill as it is stored when the change has its turn, since a sync may have brought another version after
   * anybody has read it. `change` may return nothing, to leave the drill alone. One that has been deleted stays so, unless
   * `deleted` has it as it was: then it comes back, and is changed.
   */
  change(
    app: AppId,
    uid: string,
    change: (drill: CustomDrill) => CustomDrill | undefined,
    deleted?: CustomDrill,
  ): Promise<void> {
    return changeUserContent(async () => {
      const before = (await findListed(app, uid)) ?? deleted?.getString();
      const drill = before === undefined ? undefined : change(new CustomDrill(app, before));
      if (drill) await store(uid, drill, before);
    });
  },

  /** Adds drills under new uids, which it returns: behind the drill `after`, or else at the end. */
  insert(app: AppId, texts: readonly string[], after?: string): Promise<string[]> {
    return changeUserContent(async () => {
      const uids = drawUids(texts.length, QuickCustomDrillsHelper.getQuickCustomDrills(app));
      await Promise.all(uids.map((uid, i) => storeQuickCustomDrillString(app, uid, texts[i]!)));
      changeList(app, (list) => list.toSpliced(getPlaceAfter(list, after), 0, ...uids));
      return uids;
    });
  },

  /** Gathers drills of the list behind the drill `after`, which may be one of them, or else at the end. */
  moveAfter(app: AppId, uids: readonly string[], after?: string): void {
    changeList(app, (list) => {
      const place = getPlaceAfter(list, after);
      const stays = (uid: string) => !uids.includes(uid);
      const moved = uids.filter((uid) => list.includes(uid));
      return [...list.slice(0, place).filter(stays), ...moved, ...list.slice(place).filter(stays)];
    });
  },

  /** Returns those that were in the list, in its order. */
  delete(app: AppId, uids: readonly string[]): Promise<DeletedQuickCustomDrill[]> {
    return changeUserContent(async () => {
      const texts = await getQuickCustomDrillStrings(app, uids);
      const deleted = QuickCustomDrillsHelper.getQuickCustomDrills(app).flatMap((uid, index) =>
        uids.includes(uid) ? [{ uid, index, text: texts[uids.indexOf(uid)]! }] : [],
      );
      if (deleted.length > 0) changeList(app, (list) => list.filter((uid) => !uids.includes(uid)));
      // The list no longer names them, so a string that stays behind is never seen.
      await Promise.allSettled(deleted.map(({ uid }) => deleteQuickCustomDrillString(app, uid)));
      return deleted;
    });
  },

  /** Deletes the strings that a reset has left behind. A sync may have filled the list again by then. */
  cleanUp(app: AppId): Promise<void> {
    return changeUserContent(() =>
      deleteOtherQuickCustomDrillStrings(app, QuickCustomDrillsHelper.getQuickCustomDrills(app)),
    );
  },

  /**
   * Each drill returns to its place, or to the end of a list that has become too short for that. One that a sync has
   * brought back already stays as it came.
   */
  undoDeletion(app: AppId, deleted: readonly DeletedQuickCustomDrill[]): Promise<void> {
    return changeUserContent(async () => {
      const listed = QuickCustomDrillsHelper.getQuickCustomDrills(app);
      const missing = deleted.filter(({ uid }) => !listed.includes(uid));
      await Promise.all(missing.map(({ uid, text }) => storeQuickCustomDrillString(app, uid, text)));
      changeList(app, (list) => {
        for (const { uid, index } of missing) list.splice(index, 0, uid);
        return list;
      });
    });
  },
};

/** Undefined for a drill that cannot be read, or that is not in the list: its string was left behind by a deletion. */
async function findListed(app: AppId, uid: string): Promise<string | undefined> {
  if (!QuickCustomDrillsHelper.getQuickCustomDrills(app).includes(uid)) return undefined;
  return (await QuickCustomDrillsHelper.getQuickCustomDrill(app, uid).catch(() => undefined))?.getString();
}

/** A drill that the list lacks joins its end. */
async function store(uid: string, drill: CustomDrill, before: string | undefined): Promise<void> {
  const { app } = drill;
  const text = drill.getString();
  const isListed = QuickCustomDrillsHelper.getQuickCustomDrills(app).includes(uid);
  if (isListed && text === before) return;
  await storeQuickCustomDrillString(app, uid, text);
  const changed =
    before === undefined ? undefined : { uid, parts: listChangedParts(new CustomDrill(app, before), drill) };
  changeList(app, (list) => (list.includes(uid) ? list : [...list, uid]), changed);
}

function listChangedParts(before: CustomDrill, after: CustomDrill): string[] {
  return [...(hasSameTask(before, after) ? [] : ["task"]), ...(hasSameTexts(before, after) ? [] : ["texts"])];
}

function changeList(app: AppId, change: (list: string[]) => readonly string[], changed?: ChangedParts): void {
  const string = change(QuickCustomDrillsHelper.getQuickCustomDrills(app)).join("|");
  getAppDataStore(app).dispatch({ type: "SetCustomDrills", payload: { string, changed } });
}

/** The start of the list when `after` is not in it. */
const getPlaceAfter = (list: readonly string[], after?: string) =>
  after === undefined ? list.length : list.indexOf(after) + 1;

/** Kept from one call to the next: drills that are still being stored are not in the list yet. */
let lastDrawnUid = 0n;

/** Counts on from one new uid, because a millisecond has only a hundred of them. */
function drawUids(count: number, taken: readonly string[]): string[] {
  const now = BigInt(getUID());
  if (now > lastDrawnUid) lastDrawnUid = now;
  const uids: string[] = [];
  while (uids.length < count) {
    const uid = String(++lastDrawnUid);
    if (!taken.includes(uid)) uids.push(uid);
  }
  return uids;
}
