/*
 * Drives the app's own custom program code on a test device and hands it out as one global `page`
 * object. Changes go through a single helper, whose `changeProgram` is wrapped so that what it
 * does to a program is also noted as an edit, while messages to the user collect in an array.
 * `Computer.takeEdits` empties both arrays in place. A creator's task has two stages: `begin`
 * opens something and returns a function, which is called at once or many steps later. The shelf
 * readers give records of one shape, so that a device can be compared with the server.
 */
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
import { CustomDrill } from "../../src/drills/custom/CustomDrill";
import { CustomProgram } from "../../src/drills/custom/CustomProgram";
import { CustomProgramChapter } from "../../src/drills/custom/CustomProgramChapter";
import { CustomProgramDrill } from "../../src/drills/custom/CustomProgramDrill";
import { createProgramDrillTarget } from "../../src/training/editor/programDrillTarget";
import { ChapterList } from "../../src/training/programs/ChapterList";
import { checkForIntegrity } from "../../src/training/programs/checkForIntegrity";
import { getCustomProgramHelper } from "../../src/training/programs/customProgramHelpers";
import { DrillList } from "../../src/training/programs/DrillList";
import { drawItemUid } from "../../src/training/programs/drawUid";
import { getTotalScore } from "../../src/training/programs/programProgress";
import { resetCustomProgramScores, storeStatsOnlyIfBetter } from "../../src/training/programs/programResults";
import { updateCustomProgram } from "../../src/training/programs/saveProgramForm";
import { beginUndoOffer } from "../../src/training/programs/undoOffers";
import { describeEdit } from "./Edit";
import type { Shelf } from "./History";

// Custom training without its screens. It is bundled, and run anew at every start of every device.

const app = AppId.ZAV;
const apiHelper = new APIHelper();
const helper = getCustomProgramHelper(app);
/**
 * A function, since the user in the store changes with each sign-in and sign-out.
 */
const getAppUser = () => ({ user: DataStore.getState().user, app });

const snacks: string[] = [];
// Texts are kept instead of shown; `checkMessages` later looks among them for the one that tells
// of replaced changes.
setSnackbarProvider({ enqueue: ({ text }) => snacks.push(text), close() {} });

/** What the creator has changed in programs, in turn. */
const edits: ReturnType<typeof describeEdit>[] = [];
/**
 * Bound before the method is replaced below, or the wrapper would call itself without end.
 */
const changeProgram = helper.changeProgram.bind(helper);
helper.changeProgram = (uid, change, seen) => {
  const program = helper.getEditableProgram(uid);
  if (!program) return changeProgram(uid, change, seen);
  // Both copies must be taken before the change, which alters `program` itself: the same object is
  // read again afterwards as the new state. Without a `seen`, the creator is taken to have had the
  // current state in view.
  const [before, inView] = [program, seen ?? program].map(toPlain) as [CustomProgram, CustomProgram];
  const written = changeProgram(uid, change, seen);
  edits.push(describeEdit(before, toPlain(program), inView));
  return written;
};

/**
 * Wraps round, so any place from 0 up fits: place 7 among 3 items gives the one at index 1. An
 * empty list gives undefined, because 7 % 0 is NaN.
 */
const pick = <Item>(items: readonly Item[], place: number) => items[place % items.length];

function pickDrillList({ uid, withChapters, chapters }: CustomProgram, place: number): DrillList | undefined {
  if (!withChapters) return new DrillList(helper, uid);
  const chapter = pick(chapters, place);
  // Undefined when a program with chapters has none left, so callers have to allow for a missing
  // list.
  return chapter && new DrillList(helper, uid, chapter.uid);
}

function editDrill(program: CustomProgram, drillUid: string | undefined, change: (drill: CustomDrill) => void) {
  // The last chapter, or undefined without chapters.
  const chapter = pick(program.chapters, program.chapters.length - 1)?.uid;
  const { place } = checkForIntegrity(helper, { uid: program.uid, chapter, drill: drillUid });
  if (!place) return undefined;
  const target = createProgramDrillTarget(helper, place);
  const drill = new CustomDrill(app, target.original?.getString() ?? "2|questions=1");
  change(drill);
  // The text was read and changed at opening, and only the saving waits. A sync in between
  // therefore meets an editor that holds an older state.
  return () => target.save(drill, async () => true);
}

/**
 * What a creator can do with a program. Each opens something, or takes hold of it, and answers how the creator goes on:
 * by then a sync may have brought anything. `place` is where in the program that is, and no `number` comes twice.
 */
const tasks = {
  "the program's form": (program: CustomProgram, place: number, number: number) => {
    // The new values are fixed at opening, the switched stars included. Place 7 picks the image,
    // as 7 % 3 is 1.
    const changes = pick([{ name: `Course ${number}` }, { image: `p${number}` }, { stars: !program.stars }], place);
    return () => updateCustomProgram(helper, program.uid, changes!);
  },
  "a drill's texts": (program: CustomProgram, place: number, number: number) =>
    editDrill(program, pick(program.getAllDrills(), place)?.uid, (drill) => drill.setCustomName(`Drill ${number}`)),
  "a drill's options": (program: CustomProgram, place: number, number: number) =>
    editDrill(program, pick(program.getAllDrills(), place)?.uid, (drill) => drill.setProperty("questions", number)),
  "a new drill": (program: CustomProgram) => editDrill(program, undefined, () => {}),
  "a drag": (program: CustomProgram, place: number, number: number) => {
    // In a program with chapters an odd number drags a chapter, and an even one a drill within a
    // chapter.
    const list =
      program.withChapters && number % 2 ? new ChapterList(helper, program.uid) : pickDrillList(program, place);
    const items: readonly { uid: string }[] = list?.getItems() ?? [];
    const from = place % (items.length || 1);
    const { uid } = items[from] ?? {};
    // The uid and both positions date from the opening. With 3 items, place 7 and number 1004, the
    // item at 1 is to go to 1004 % 3 = 2. An empty list has no uid, so there is nothing to go on
    // with.
    return uid && (() => list!.move(uid, from, number % items.length));
  },
  "a cut": (program: CustomProgram, place: number, number: number) => {
    const list = pickDrillList(program, place);
    const drill = pick(list?.getItems() ?? [], place);
    // The cut happens at once and the paste only at the end. The target list is chosen by `number`
    // instead of `place`, so the drill can land in another chapter.
    if (drill) list!.cut([drill.uid]);
    return drill && (() => pickDrillList(program, number)?.paste());
  },
  "a deletion": (program: CustomProgram, place: number, number: number) => {
    const list =
      program.withChapters && number % 3 === 0 ? new ChapterList(helper, program.uid) : pickDrillList(program, place);
    const item = pick<{ uid: string }>(list?.getItems() ?? [], place);
    const deletion = item && list!.delete([item.uid]);
    if (!deletion) return undefined;
    // `endOffer` has no value until this call has returned, so the callback must not run before
    // then.
    const endOffer = beginUndoOffer(() => endOffer());
    return () => {
      // An odd number takes the deletion back, an even one lets it stand. In a program with
      // chapters, 1005 deletes a chapter and restores it, while 1002 deletes one for good.
      if (number % 2) deletion.undo();
      endOffer();
    };
  },
  "a chapter's name": (program: CustomProgram, place: number, number: number) => {
    const list = new ChapterList(helper, program.uid);
    // The undefined in front stands for a new chapter. With two chapters, place 0 adds one, 1 and
    // 2 rename those there, and 3 adds again.
    const chapter = pick<CustomProgramChapter | undefined>([undefined, ...list.getItems()], place);
    return () => (chapter ? list.rename(chapter.uid, `Chapter ${number}`) : list.add("Chapter"));
  },
} satisfies Record<string, (program: CustomProgram, place: number, number: number) => unknown>;

export type TaskKind = keyof typeof tasks;

const page = {
  helper,
  snacks,
  edits,
  /** Answers when the store has read, and written, all that it was asked to. */
  whenStored: () => helper.writeCustomProgramData(QUICK_CUSTOM_DRILLS_UID),

  signIn: (user: User) => DataStore.dispatch({ type: "SetUser", payload: { user } }),
  signOut: (confirmLoss: () => Promise<boolean>) => signOut(apiHelper, confirmLoss),

  create(name: string, withChapters = false): CustomProgram {
    const program = Object.assign(new CustomProgram(app), { name, withChapters });
    const chapter = new CustomProgramChapter(drawItemUid(program), "Chapter");
    if (withChapters) program.chapters.push(chapter);
    const { drills } = withChapters ? chapter : program;
    for (let count = 0; count < 2; count++)
      drills.push(CustomProgramDrill.create(drawItemUid(program), "2|questions=1"));
    // Measured against an empty program, both drills count as added. `checkDrills` takes the first
    // edit that adds a drill for its creation and later ones for undone deletions, so this edit
    // has to come first.
    const before = toPlain(new CustomProgram(app));
    void helper.createProgram(program);
    edits.push(describeEdit(before, toPlain(program)));
    return program;
  },
  /** Answers how to go on, unless the program has nothing of that kind. */
  begin: (kind: TaskKind, uid: string, place: number, number: number): (() => unknown) | undefined =>
    tasks[kind](helper.getEditableProgram(uid)!, place, number) || undefined,
  rename: (uid: string, name: string) => updateCustomProgram(helper, uid, { name }),

  join: (shareCode: string) => APIClient.joinCustomProgram(shareCode, getAppUser()),
  removeMember: (uid: string, member: User) => APIClient.removeCustomProgramUsers([member.uid], uid, getAppUser()),
  // True only if the result was stored, since `endRun` records no other results in the history.
  play: (uid: string, drill: CustomProgramDrill, score: number) =>
    storeStatsOnlyIfBetter(helper, uid, drill, { ...createDrillStats(app), score }, Date.now()) === "kept",
  resetScores: (uid: string) => resetCustomProgramScores(helper, uid),
  getTotal: (uid: string) => getTotalScore(helper.getCustomProgram(uid)!.getAllDrills(), helper.getScores(uid)),
  getLeaderboard: async (uid: string) => (await APIClient.getCustomProgramScores([uid], getAppUser())).data,

  /** Answers whether it has worked. */
  sync: () =>
    new Promise<boolean>((answer) => {
      // A failed sync resolves to false instead of rejecting, so `syncUntil` can start one without
      // awaiting it.
      apiHelper.forceSync(SyncType.Full_ZAV, { onSuccess: () => answer(true), onError: () => answer(false) });
    }),
  finishSending: () => apiHelper.finishSending(),
  sendUnsentPrograms: () => apiHelper.sendUnsentPrograms(),
  isSyncing: () => getSyncStatus().isSyncingData,
  hasUnsentPrograms: () => hasUnsentPrograms(app),

  readOwnShelf: (): Shelf =>
    helper.getCustomProgramUIDs().map((uid) => {
      const program = helper.getCustomProgram(uid);
      // A card without a program has no `program` key at all, as in `readServerShelf`: the strict
      // comparison tells a missing key from an undefined one.
      return program ? { uid, program: toPlain(program), scores: helper.getScores(uid).toScoreMap() } : { uid };
    }),

  async readServerShelf(): Promise<Shelf> {
    const { data: list } = await APIClient.getCustomPrograms(getAppUser());
    // The programs are fetched side by side, yet the result keeps the order of the list, which
    // `History.check` relies on.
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

// The exports are types only, so `page` leaves the bundle through the global object.
Object.assign(globalThis, { page });
