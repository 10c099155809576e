import { APICloudSyncProvider } from "../../src/account/cloud/APICloudSyncProvider";
import type { CloudSlot } from "../../src/account/cloud/CloudSlot";
import { getCloudSyncManager } from "../../src/account/cloud/CloudSyncManager";
import { getSlotKinds } from "../../src/account/cloud/slots/getSlotKinds";
import { signOut } from "../../src/account/signOut";
import { APIHelper } from "../../src/account/sync/APIHelper";
import { resetCustomDrills, resetProgression, resetScoresAndStars, resetTutorials } from "../../src/app/resets";
import { AppId } from "../../src/core/AppId";
import { CloudSyncStatus } from "../../src/core/CloudSyncStatus";
import { DrillMode } from "../../src/core/DrillMode";
import { KIVDrillType } from "../../src/core/KIVDrillType";
import { getAppDataStore } from "../../src/core/stores/AppDataStore";
import { DataStore } from "../../src/core/stores/DataStore";
import { createDrillStats } from "../../src/core/stores/DrillStats";
import { TransientStore } from "../../src/core/stores/TransientStore";
import type { User } from "../../src/core/stores/User";
import { WizardIds } from "../../src/core/stores/WizardIds";
import { ClassicModeDrill } from "../../src/drills/ClassicModeDrill";
import { CustomDrill } from "../../src/drills/custom/CustomDrill";
import { loadQuickCustomDrills } from "../../src/drills/custom/loadQuickCustomDrills";
import { QuickCustomDrillsHelper } from "../../src/drills/custom/QuickCustomDrillsHelper";
import type { DrillProps } from "../../src/drills/DrillProps";
import { restoreFreePracticeConfig } from "../../src/drills/kiv/freePractice/FreePracticeConfiguration";
import {
  deleteFreePracticeConfigurations,
  storeFreePracticeConfiguration,
} from "../../src/drills/kiv/freePractice/savedConfigurations";
import { recordAnswer } from "../../src/drills/run/recordAnswer";
import { recordLastDrill } from "../../src/drills/run/recordLastDrill";

// The page without its screens. It is bundled, and run anew at every start of every device.

/** The only app with all four slots. */
const app = AppId.KIV;
const store = getAppDataStore(app);

const page = {
  signIn: (user: User) => DataStore.dispatch({ type: "SetUser", payload: { user } }),
  signOut: (confirmLoss: () => Promise<boolean>) => signOut(new APIHelper(), confirmLoss),

  storeResult(number: number, score: number, stars: number): void {
    const drill = new ClassicModeDrill(app, number);
    drill.storeStatsOnlyIfBetter(drill.getState(), { ...createDrillStats(app), score, stars }, Date.now());
  },
  answer: () => recordAnswer(app, KIVDrillType.RhythmImitation, true, Date.now()),
  startDrill: (drill: number) =>
    recordLastDrill({ app, type: DrillMode.Classic, level: 1, chapter: 1, drill } as DrillProps),

  /** Answers the key of its flag. */
  seeTutorial(index: number): string {
    const id = WizardIds.LIST[app][index]!;
    store.dispatch({ type: "SetAsDisplayed", payload: { app, id } });
    return `display_once_${id}`;
  },

  /** Adds a drill, or replaces the one with that uid. */
  saveQuickDrill(uid: string, name: string): Promise<void> {
    const drill = new CustomDrill(app);
    drill.setCustomName(name);
    return QuickCustomDrillsHelper.save(app, drill, uid);
  },
  moveQuickDrillToEnd: (uid: string) => QuickCustomDrillsHelper.moveAfter(app, [uid]),
  deleteQuickDrill: (uid: string) => QuickCustomDrillsHelper.delete(app, [uid]),
  openQuickDrills: () => loadQuickCustomDrills(app),
  /** Answers their uid. */
  async saveStaves(name: string): Promise<string> {
    await storeFreePracticeConfiguration(restoreFreePracticeConfig(), name);
    return store.getState().lastSavedOrLoadedFreePractice!;
  },
  deleteStaves: (uid: string) => deleteFreePracticeConfigurations([uid]),

  reset: {
    scores: () => resetScoresAndStars(app),
    progression: () => resetProgression(app),
    tutorials: () => resetTutorials(app),
    quickDrills: () => resetCustomDrills(app),
  },

  sync: (force: boolean) => getCloudSyncManager(app).cloudSync(force, false),
  isSyncing: () => TransientStore.getState()[app].cloudSyncStatus === CloudSyncStatus.SyncInProgress,
  getState: () => store.getState(),
  readOwnSlots: () => Promise.all(getSlotKinds(app).map(async (kind) => kind.build(app, store.getState()))),

  async readCloudSlots(): Promise<CloudSlot[]> {
    const fetched = await new APICloudSyncProvider(app).fetchCloudData();
    return fetched.status === CloudSyncStatus.Success ? [...fetched.cloudData.values()] : [];
  },

  /** `listener` hears of every slot that is merged, whether or not that changes anything. */
  onMerge(listener: () => void): void {
    const dispatch = store.dispatch.bind(store);
    store.dispatch = (action) => {
      dispatch(action);
      if (action.type === "MergeCloudDataWithLocalData") listener();
    };
  },
};

export type Page = typeof page;

Object.assign(globalThis, { page });
