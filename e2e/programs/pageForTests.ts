import { QUICK_CUSTOM_DRILLS_UID } from "../../protocol/programs";
import { APIClient } from "../../src/account/api/APIClient";
import { signOut } from "../../src/account/signOut";
import { APIHelper } from "../../src/account/sync/APIHelper";
import { hasUnsentPrograms } from "../../src/account/sync/programs/hasUnsentPrograms";
import { AppId } from "../../src/core/AppId";
import { setSnackbarProvider } from "../../src/core/snacks";
import { DataStore } from "../../src/core/stores/DataStore";
import { createDrillStats } from "../../src/core/stores/DrillStats";
import { getSyncStatus } from "../../src/core/stores/syncMarks";
import type { User } from "../../src/core/stores/User";
import { SyncType } from "../../src/core/SyncType";
import { CustomProgram } from "../../src/drills/custom/CustomProgram";
import { CustomProgramDrill } from "../../src/drills/custom/CustomProgramDrill";
import { getCustomProgramHelper } from "../../src/training/programs/customProgramHelpers";
import { drawItemUid } from "../../src/training/programs/drawUid";
import {
  cleanCustomProgramScores,
  resetCustomProgramScores,
  storeStatsOnlyIfBetter,
} from "../../src/training/programs/programResults";
import type { Shelf } from "./History";

// Custom training without its screens. It is bundled, and run anew at every start of every device.

const app = AppId.ZAV;
const apiHelper = new APIHelper();
const helper = getCustomProgramHelper(app);
const getAppUser = () => ({ user: DataStore.getState().user, app });

const snacks: string[] = [];
setSnackbarProvider({ enqueue: ({ text }) => snacks.push(text), close() {} });

const addDrill = (program: CustomProgram) => program.drills.push(CustomProgramDrill.create(drawItemUid(program), ""));

const edits = {
  text() {},
  scoring(program: CustomProgram) {
    program.drills[0]!.setVersion();
    program.drills[0]!.setScoringVersion();
  },
  drill(program: CustomProgram) {
    addDrill(program);
    program.drills.shift();
  },
};

export type EditKind = keyof typeof edits;

const page = {
  helper,
  snacks,
  /** Answers when the store has read, and written, all that it was asked to. */
  whenStored: () => helper.writeCustomProgramData(QUICK_CUSTOM_DRILLS_UID),

  signIn: (user: User) => DataStore.dispatch({ type: "SetUser", payload: { user } }),
  signOut: (confirmLoss: () => Promise<boolean>) => signOut(apiHelper, confirmLoss),

  create(name: string): CustomProgram {
    const program = Object.assign(new CustomProgram(app), { name });
    addDrill(program);
    addDrill(program);
    void helper.createProgram(program);
    return program;
  },
  edit(uid: string, kind: EditKind, name: string): void {
    void helper.changeProgram(uid, (program) => {
      program.name = name;
      edits[kind](program);
      cleanCustomProgramScores(helper, uid);
    });
  },
  join: (shareCode: string) => APIClient.joinCustomProgram(shareCode, getAppUser()),
  play: (uid: string, drill: CustomProgramDrill, score: number) =>
    storeStatsOnlyIfBetter(helper, uid, drill, { ...createDrillStats(app), score }, Date.now()),
  resetScores: (uid: string) => resetCustomProgramScores(helper, uid),

  /** Answers whether it has worked. */
  sync: () =>
    new Promise<boolean>((answer) => {
      apiHelper.forceSync(SyncType.Full_ZAV, { onSuccess: () => answer(true), onError: () => answer(false) });
    }),
  isSyncing: () => getSyncStatus().isSyncingData,
  hasUnsentPrograms: () => hasUnsentPrograms(app),

  readOwnShelf: (): Shelf =>
    helper.getCustomProgramUIDs().map((uid) => {
      const program = helper.getCustomProgram(uid);
      return program ? { uid, program: toPlain(program), scores: helper.getScores(uid).toScoreMap() } : { uid };
    }),

  async readServerShelf(): Promise<Shelf> {
    const { data: list } = await APIClient.getCustomPrograms(getAppUser());
    return Promise.all(
      list.map(async ({ customProgramUid: uid }) => {
        if (uid === QUICK_CUSTOM_DRILLS_UID) return { uid };
        const program = toPlain((await APIClient.getCustomProgram(uid, getAppUser())).data);
        return { uid, program, scores: (await APIClient.getUserScores(uid, getAppUser())).data };
      }),
    );
  },
};

/** Every device has classes of its own, so only plain records can be compared. */
const toPlain = (program: unknown) => JSON.parse(JSON.stringify(program)) as CustomProgram;

export type Page = typeof page;

Object.assign(globalThis, { page });
