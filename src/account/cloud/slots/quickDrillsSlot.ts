import type { AppId } from "../../../core/AppId";
import { SlotNumber } from "../../../core/stores/SlotNumber";
import { compareCustomDrills, CustomDrillComparison } from "../../../drills/custom/compareCustomDrills";
import { CustomDrill } from "../../../drills/custom/CustomDrill";
import { copyTexts } from "../../../drills/custom/drillTexts";
import { hasSameTask } from "../../../drills/custom/hasSameTask";
import {
  deleteQuickCustomDrillString,
  getQuickCustomDrillStrings,
  storeQuickCustomDrillString,
} from "../../../drills/custom/quickCustomDrillStrings";
import { readEscapedText, readText } from "../CloudSlot";
import { createSavedListSlot } from "./createSavedListSlot";
import type { TwoVersions } from "./mergeSavedLists";

const slot = SlotNumber.QuickDrills;
const uidsKey = "customDrills";
const lastSaveKey = "customDrills_lastSave";
const drillKeyStart = "customDrill_";
const getDrillKey = (uid: string) => drillKeyStart + uid;

/** The quick custom drills, each with its best score. */
export const quickDrillsSlot = createSavedListSlot({
  slot,
  uidsKey,
  separator: "|",
  lastSaveKey,
  changesKey: "customDrills_changes",
  getUidsText: (state) => state.customDrills,
  getLastSave: (state) => state.customDrills_lastSave,
  getChanges: (state) => state.customDrills_changes,

  async build(app, state, uids) {
    const texts = await getQuickCustomDrillStrings(app, uids);
    return {
      [uidsKey]: state.customDrills || undefined,
      [lastSaveKey]: String(state.customDrills_lastSave),
      ...Object.fromEntries(uids.map((uid, i) => [getDrillKey(uid), texts[i]])),
      lastResetUID: state.cloudSyncState.slots[slot]?.lastResetUID || undefined,
    };
  },

  readRows(content) {
    const keys = Object.keys(content).filter((key) => key.startsWith(drillKeyStart) && readText(content, key));
    return new Map(keys.map((key) => [key.slice(drillKeyStart.length), readEscapedText(content, key)]));
  },

  join: joinDrills,
  storeRow: storeQuickCustomDrillString,
  deleteRow: deleteQuickCustomDrillString,

  takeList(state, { rows, lastSave, changes }) {
    state.customDrills = [...rows.keys()].join("|");
    state.customDrills_lastSave = lastSave;
    state.customDrills_changes = changes;
  },
});

/** The later texts with the later task, and with the better of the scores that were reached in that. */
function joinDrills(app: AppId, { ours, theirs, isOursLater }: TwoVersions): string {
  const laterTask = isOursLater("task") ? ours : theirs;
  try {
    const [own, cloud, joined] = [
      new CustomDrill(app, ours),
      new CustomDrill(app, theirs),
      new CustomDrill(app, laterTask),
    ];
    copyTexts(isOursLater("texts") ? own : cloud, joined);
    const scores = [own, cloud].flatMap((drill) =>
      hasSameTask(drill, joined) ? (drill.getPropertyArray("score") ?? []) : [],
    );
    joined.setProperty("score", scores.length > 0 ? Math.max(...scores) : []);
    // As it lies on one of the sides, if it is there: another spelling would look like one more change.
    const isThere = (drill: CustomDrill) => compareCustomDrills(drill, joined) === CustomDrillComparison.Equal;
    return isThere(cloud) ? theirs : isThere(own) ? ours : joined.getString();
  } catch {
    // A later version of the suite has made one that this one cannot read.
    return laterTask;
  }
}
