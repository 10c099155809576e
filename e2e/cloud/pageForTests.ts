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
import { changeUserContent } from "../../src/drills/custom/UserContentDatabase";
import { restoreFreePracticeConfig, toStoredForm } from "../../src/drills/kiv/freePractice/FreePracticeConfiguration";
import { storedStavesOf } from "../../src/drills/kiv/freePractice/freePracticeForTests";
import {
  deleteFreePracticeConfigurations,
  getLastSavedOrLoaded,
  loadSavedFreePracticeConfiguration,
  storeFreePracticeConfiguration,
} from "../../src/drills/kiv/freePractice/savedConfigurations";
import { finishRun } from "../../src/drills/run/finishRun";
import { recordAnswer } from "../../src/drills/run/recordAnswer";
import { recordLastDrill } from "../../src/drills/run/recordLastDrill";
import type { ScoringRule } from "../../src/drills/scoring/scoring";
import { loadQuickDrillTarget } from "../../src/training/editor/quickDrillTarget";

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
    store.dispatch({ type: "SetAsDisplayed", payload: { id } });
    return `display_once_${id}`;
  },

  makeQuickDrill: (uid: string, parts: DrillParts) =>
    QuickCustomDrillsHelper.save(app, withParts(new CustomDrill(app), parts), uid),
  moveQuickDrillToEnd: (uid: string) => QuickCustomDrillsHelper.moveAfter(app, [uid]),
  openQuickDrills: () => loadQuickCustomDrills(app),

  // These give what the user does next, perhaps days later.

  async editQuickDrill(uid: string): Promise<(parts: DrillParts) => Promise<void>> {
    const target = (await loadQuickDrillTarget(app, uid))!;
    const original = target.original!.getString();
    return (parts) => target.save(withParts(new CustomDrill(app, original), parts), async () => true);
  },
  async playQuickDrill(uid: string): Promise<(score: number) => Promise<void>> {
    const quickCustomDrill = await QuickCustomDrillsHelper.getQuickCustomDrill(app, uid);
    const run = { quickCustomDrill, quickCustomDrillUid: uid, isUnsavedQuickCustomDrill: false };
    return async (score) => {
      const stats = { ...createDrillStats(app), numberOfQuestions: 1, numberOfCorrectQuestions: 1 };
      finishRun({ app, type: DrillMode.QuickCustomDrill, ...run }, stats, worth(score), Date.now());
      // Nobody waits for the result to be stored.
      await changeUserContent(async () => {});
    };
  },
  async deleteQuickDrill(uid: string): Promise<() => Promise<void>> {
    const deleted = await QuickCustomDrillsHelper.delete(app, [uid]);
    return () => QuickCustomDrillsHelper.undoDeletion(app, deleted);
  },

  /** Shows staves that sound unlike those of any other number. */
  writeStaves(number: number): void {
    const beats = Array.from({ length: 8 }, (_, beat) => ((number >> beat) % 2 === 0 ? "4" : "8 8"));
    const staves = storedStavesOf(`4/4: ${beats.slice(0, 4).join(" ")} | ${beats.slice(4).join(" ")}`);
    const config = { ...toStoredForm(restoreFreePracticeConfig()), staves };
    store.dispatch({ type: "SetFreePracticeConfig", payload: { config } });
  },
  /** Under the proposed name, or else under this one. Answers their uid. */
  async saveStaves(name = getLastSavedOrLoaded()?.name ?? "Étude"): Promise<string> {
    await storeFreePracticeConfiguration(restoreFreePracticeConfig(), name);
    return store.getState().lastSavedOrLoadedFreePractice!;
  },
  loadStaves: loadSavedFreePracticeConfiguration,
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

/** The texts and the task of a drill. A change may leave one of them alone. */
export interface DrillParts {
  readonly texts?: string;
  readonly task?: number;
}

function withParts(drill: CustomDrill, { texts, task }: DrillParts): CustomDrill {
  if (texts !== undefined) drill.setCustomName(texts);
  if (task !== undefined) drill.setProperty("timeLimit", task);
  return drill;
}

const worth = (pointsPerAnswer: number): ScoringRule => ({
  ...{ pointsPerAnswer, timeLimit: 0, forcedTimeLimit: false, bonusPoints: 0, bonusPeriodMs: 1 },
  ...{ getMaxWrongAnswers: () => 0, countsWrongAnswers: false, givesStars: false, requiredStars: 0 },
});

export type Page = typeof page;

Object.assign(globalThis, { page });
