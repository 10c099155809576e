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
import { CustomProgramChapter } from "../../src/drills/custom/CustomProgramChapter";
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

const createDrill = (program: CustomProgram) => CustomProgramDrill.create(drawItemUid(program), "");
const getLists = (program: CustomProgram): { drills: CustomProgramDrill[] }[] =>
  program.withChapters ? program.chapters : [program];
const pick = <Item>(items: readonly Item[], place: number) => items[place % items.length];

function removeDrill(program: CustomProgram, place: number): CustomProgramDrill | undefined {
  const drill = pick(program.getAllDrills(), place);
  for (const list of getLists(program)) list.drills = list.drills.filter((other) => other !== drill);
  return drill;
}

/** What a creator can do with a program. `place` stands for what they have chosen in it. */
const edits = {
  text: (program: CustomProgram, _place: number, name: string) => (program.name = name),
  scoring(program: CustomProgram, place: number) {
    const drill = pick(program.getAllDrills(), place);
    drill?.setVersion();
    drill?.setScoringVersion();
  },
  add: (program: CustomProgram, place: number) => pick(getLists(program), place)?.drills.push(createDrill(program)),
  delete: removeDrill,
  move(program: CustomProgram, place: number) {
    const drill = removeDrill(program, place);
    if (drill) pick(getLists(program), place + 1)!.drills.unshift(drill);
  },
  addChapter(program: CustomProgram, _place: number, name: string) {
    if (program.withChapters) program.chapters.push(new CustomProgramChapter(drawItemUid(program), name));
  },
  deleteChapter: (program: CustomProgram, place: number) =>
    program.chapters.splice(place % (program.chapters.length + 1), 1),
};

export type EditKind = keyof typeof edits;

const page = {
  helper,
  snacks,
  /** Answers when the store has read, and written, all that it was asked to. */
  whenStored: () => helper.writeCustomProgramData(QUICK_CUSTOM_DRILLS_UID),

  signIn: (user: User) => DataStore.dispatch({ type: "SetUser", payload: { user } }),
  signOut: (confirmLoss: () => Promise<boolean>) => signOut(apiHelper, confirmLoss),

  create(name: string, withChapters = false): CustomProgram {
    const program = Object.assign(new CustomProgram(app), { name, withChapters });
    if (withChapters) program.chapters.push(new CustomProgramChapter(drawItemUid(program), "Chapter"));
    getLists(program)[0]!.drills.push(createDrill(program), createDrill(program));
    void helper.createProgram(program);
    return program;
  },
  edit(uid: string, kind: EditKind, name: string, place = 0): void {
    void helper.changeProgram(uid, (program) => {
      edits[kind](program, place, name);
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
  sendUnsentPrograms: () => apiHelper.sendUnsentPrograms(),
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
