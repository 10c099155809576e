import assert from "node:assert/strict";
import type { BackendForTests } from "../../server/backendForTests";
import type { RandomInt } from "../../src/core/utils/RandomInt";
import type { CustomProgram } from "../../src/drills/custom/CustomProgram";
import type { CustomProgramDrill } from "../../src/drills/custom/CustomProgramDrill";
import type { Program } from "../devices/DeviceForTests";
import { createChanceOfSeed } from "../devices/seeds";
import { Classroom, type Computer, type Person } from "./Classroom";
import type { Edit } from "./Edit";
import { findBlindlyReplaced, isOneLine } from "./History";
import type { Page, TaskKind } from "./pageForTests";

interface Turn {
  readonly room: Classroom;
  readonly creator: Person;
  /** The member, on a computer that does nothing but join. */
  readonly joiner: Computer;
  readonly edits: Edit[];
  /** The computers that have lost something which they had, and cannot tell what has become of it. */
  readonly forgetful: Set<Computer>;
  readonly chance: RandomInt;
  /** The step's place in the schedule, from 1. */
  readonly number: number;
}

type Take = (computer: Computer, turn: Turn) => unknown;
type Step = readonly [name: string, weight: number, take: Take];

/** Most faults need something to happen while one of these is on its way. */
const stages = {
  "a program is fetched": /^GET customPrograms\//,
  "a program is sent": /^(POST|DELETE) customPrograms\/(?!sortOrder)/,
  "the order is sent": /sortOrder/,
  "results are fetched": /^GET userScores/,
  "results are sent": /^POST userScores/,
};

/** What a creator changes, and how often. */
const tasks: readonly (readonly [kind: TaskKind, weight: number])[] = [
  ["the program's form", 4],
  ["a drill's texts", 3],
  ["a drill's options", 3],
  ["a new drill", 3],
  ["a drag", 1],
  ["a cut", 1],
  ["a deletion", 2],
  ["a chapter's name", 2],
];

const steps: readonly Step[] = [
  [
    "creates or joins a program",
    3,
    (computer, turn) => (isCreator(computer, turn) ? create(computer, turn) : join(turn)),
  ],
  ...tasks.flatMap(([kind, weight]): Step[] => [
    [`begins and ends ${kind}`, weight, begin(kind, true)],
    [`begins ${kind}`, weight, begin(kind)],
  ]),
  ["begins a run", 4, withProgram(beginRun)],
  ["ends what was begun first", 12, (computer) => computer.opened.shift()?.()],
  ["deletes or leaves a program", 1, withProgram(drop)],
  ["removes the member", 1, withProgram(removeMember)],
  ["stores a result", 12, withProgram(play)],
  ["resets the results", 3, withProgram(resetScores)],
  ["moves a card", 4, move],
  ["syncs to the end", 12, (computer) => computer.sync()],
  ...Object.entries(stages).flatMap(([stage, request]): Step[] => [
    [`syncs until ${stage}`, 2, (computer) => computer.syncUntil(request)],
    [
      `syncs until ${stage}, unanswered`,
      2,
      (computer) => computer.syncUntil(request).then(() => computer.carry(false)),
    ],
  ]),
  [
    "edits a text while a program is fetched",
    3,
    during(stages["a program is fetched"], begin("a drill's texts", true)),
  ],
  ["deletes or leaves while a program is fetched", 2, during(stages["a program is fetched"], withProgram(drop))],
  ["stores a result while results are sent", 2, during(stages["results are sent"], withProgram(play))],
  ["has a message delivered", 4, (computer) => computer.carry(false)],
  ["loses a message", 6, (computer) => computer.carry(true)],
  ["loses its network, or has it again", 3, (computer) => (computer.isOffline = !computer.isOffline)],
  ["changes something and is closed at once", 8, changeAndClose],
  ["is closed and opened", 4, (computer) => computer.restart()],
  ["is closed and opened with its databases emptied", 3, emptyDatabases],
  ["waits", 1, (_, { room }) => (room.nowMs += 16 * 60_000)],
  ["signs out and in", 1, signOut],
  ["signs out offline unless warned", 2, signOutOffline],
];

/** Each schedule does without some steps: an edit or a deletion wipes out the traces of many a fault. */
const drawWeightedSteps = (chance: RandomInt) =>
  steps.filter(() => chance(3) > 0).flatMap((step) => Array<Step>(step[1]).fill(step));

const pick = <Item>(items: readonly Item[], chance: RandomInt) => items[chance(items.length)];
const isCreator = ({ owner }: Computer, { creator }: Turn) => owner === creator;
const hasOneComputer = ({ computers }: Person) => computers.length === 1;
const listPrograms = ({ page: { helper } }: Computer) =>
  helper.getCustomProgramUIDs().flatMap((uid) => helper.getAvailableProgram(uid) ?? []);

/** A step that needs one of the programs on the computer. */
function withProgram(take: (computer: Computer, program: CustomProgram, turn: Turn) => unknown): Take {
  return (computer, turn) => {
    const program = pick(listPrograms(computer), turn.chance);
    return program && take(computer, program, turn);
  };
}

/** A step that is taken only if the sync comes to that request. */
function during(request: RegExp, take: Take): Take {
  return async (computer, turn) => {
    await computer.syncUntil(request);
    if (computer.page.isSyncing()) await take(computer, turn);
  };
}

function create({ page, owner }: Computer, { chance, number }: Turn): void {
  const { uid } = page.create(`Course ${number}`, chance(2) === 0);
  const { history } = owner;
  history.entered.add(uid);
  // The changed list wins, also on a computer that has not fetched all programs since the sign-in.
  history.lastOrder = history.lastOrder.filter((other) => page.helper.getCustomProgramUIDs().includes(other));
}

/** Never the same program twice: what is left stays left. */
async function join({ creator, joiner, chance }: Turn): Promise<void> {
  const { entered } = joiner.owner.history;
  const shared = creator.computers.flatMap(listPrograms).filter(({ uid, shareUID }) => shareUID && !entered.has(uid));
  const program = pick(shared, chance);
  if (!program) return;
  await joiner.withNetwork(joiner.page.join(program.shareUID));
  entered.add(program.uid);
}

/** Opens one of the creator's tasks, which stays open unless it `isEnded` at once. */
function begin(kind: TaskKind, isEnded = false): Take {
  return withProgram((computer, { uid }, turn) => {
    if (!isCreator(computer, turn)) return undefined;
    const end = computer.page.begin(kind, uid, turn.chance(100), 1000 + turn.number);
    if (isEnded) return end?.();
    if (end) computer.opened.push(end);
    return undefined;
  });
}

function drop({ page, owner }: Computer, { uid }: CustomProgram): void {
  void page.helper.markForDeletion(uid);
  owner.history.dropped.add(uid);
}

/** The server answers for its part at once. */
async function removeMember(computer: Computer, { uid }: CustomProgram, turn: Turn): Promise<void> {
  const { owner } = turn.joiner;
  if (!isCreator(computer, turn) || computer.isOffline || !owner.history.entered.has(uid)) return;
  await computer.withNetwork(computer.page.removeMember(uid, owner.user));
  owner.history.dropped.add(uid);
}

function beginRun(computer: Computer, program: CustomProgram, { chance, number }: Turn): void {
  const drill = pick(program.getAllDrills(), chance);
  if (drill) computer.opened.push(() => endRun(computer, program.uid, drill, 1000 * chance(50) + number));
}

function endRun({ page, owner }: Computer, uid: string, drill: CustomProgramDrill, score: number): void {
  if (!page.play(uid, drill, score)) return;
  const { scoringVersion } = page.helper.getScores(uid).getScore(drill.uid)!;
  const knownResetId = page.helper.getCustomProgram(uid)!.scoresResetId;
  owner.history.results.push({ uid, drillUid: drill.uid, score, scoringVersion, knownResetId });
}

function play(computer: Computer, program: CustomProgram, turn: Turn): void {
  const drill = pick(program.getAllDrills(), turn.chance);
  if (drill) endRun(computer, program.uid, drill, 1000 * turn.chance(50) + turn.number);
}

function resetScores({ page, owner }: Computer, program: CustomProgram): void {
  const { uid } = program;
  const heldScores = Array.from(page.helper.getScores(uid).scores.values(), ({ score }) => score);
  page.resetScores(uid);
  owner.history.resets.push({ uid, resetId: program.scoresResetId, heldScores });
}

function move({ page: { helper }, owner }: Computer, { chance }: Turn): void {
  const before = helper.getCustomProgramUIDs();
  helper.moveProgram(pick(before, chance)!, pick(before, chance)!);
  const after = helper.getCustomProgramUIDs();
  if (after !== before && hasOneComputer(owner)) owner.history.lastOrder = after;
}

/** The last changes may still be on their way then, or wait for the end of an offer to undo them. */
async function changeAndClose(computer: Computer, turn: Turn): Promise<void> {
  const changes = [...tasks.map(([kind]) => begin(kind, true)), begin("a deletion"), withProgram(play), move];
  await pick(changes, turn.chance)!(computer, turn);
  await computer.page.whenStored();
  turn.edits.push(...computer.takeEdits());
  await computer.closeAndOpen(turn.chance(12));
}

/** Empties a computer's databases, unless something that only it has would be lost for good. */
async function emptyDatabases(computer: Computer, { forgetful }: Turn): Promise<void> {
  await finishSyncsElsewhere(computer);
  if (await computer.page.hasUnsentPrograms()) return;
  forgetful.add(computer);
  await computer.restartWithoutDatabases();
}

function signOutOffline(computer: Computer, { forgetful }: Turn): unknown {
  forgetful.add(computer);
  return hasOneComputer(computer.owner) && computer.signOutAndIn(false);
}

async function signOut(computer: Computer, { forgetful }: Turn): Promise<void> {
  forgetful.add(computer);
  await computer.endAll();
  computer.isOffline = false;
  await finishSyncsElsewhere(computer);
  assert(!(await computer.signOutAndIn(true)), "The user is warned although the server answers");
}

/** An upload of results replaces the one before, and counts on that one's device to send them again. */
async function finishSyncsElsewhere(computer: Computer): Promise<void> {
  for (const other of computer.owner.computers) if (other !== computer) await other.finishSync();
}

/** A creator and a member do what the seed says and come to rest. Throws, with the steps taken, when something is amiss. */
export async function runSchedule(backend: BackendForTests, program: Program<Page>, seed: number): Promise<void> {
  const chance = createChanceOfSeed(seed);
  const room = new Classroom(backend, program, chance);
  const addPerson = () => room.addPerson(chance(4) === 0 ? 1 : 2);
  const [creator, member] = [await addPerson(), await addPerson()];
  const computers = [...creator.computers, ...member.computers];
  const joiner = await room.signIn(member);
  const turn: Turn = { room, creator, joiner, edits: [], forgetful: new Set(), chance, number: 0 };

  const weightedSteps = drawWeightedSteps(chance);
  const taken: string[] = [];
  try {
    create(computers[0]!, turn);
    await computers[0]!.sync();
    turn.edits.push(...computers[0]!.takeEdits());
    await join(turn);
    for (const computer of computers) if (chance(4) > 0) await computer.sync();

    for (let number = 1, last = 10 + chance(90), index = 0; number <= last; number++) {
      // Most faults need several steps of one computer in a row.
      if (chance(3) === 0) index = chance(computers.length);
      const computer = computers[index]!;
      const [name, , take] = pick(weightedSteps, chance)!;
      taken.push(`${computer.owner === creator ? "Creator" : "Member"} on ${"ABCD"[index]} ${name}`);
      room.nowMs += 1 + chance(3000);
      await take(computer, { ...turn, number });
      await computer.page.whenStored();
      turn.edits.push(...computer.takeEdits());
    }

    for (const computer of computers) {
      computer.isOffline = false;
      await computer.endAll();
      turn.edits.push(...computer.takeEdits());
      await computer.finishSync();
    }
    for (const computer of [...computers, ...computers, ...computers]) assert(await computer.sync(), "A sync fails");
    checkMessages(turn, creator.computers);
    for (const person of [creator, member]) await checkAtRest(person, turn);
  } catch (cause) {
    throw new Error(`Schedule ${seed}: ${(cause as Error).message}\n${taken.join("\n")}`, { cause });
  } finally {
    room.close();
  }
}

/** Whoever's change has given way to one that was made without knowing of it has read so, and nobody else. */
function checkMessages({ edits, forgetful }: Turn, computers: readonly Computer[]): void {
  const isTold = (computer: Computer) => {
    computer.takeEdits();
    return computer.read.includes("custom_program_changes_replaced");
  };
  const told = computers.filter(isTold);
  const programs = listPrograms(computers[0]!);
  for (const program of programs) {
    const own = edits.filter(({ uid }) => uid === program.uid);
    for (const { computer } of findBlindlyReplaced(program, own)) {
      assert(
        forgetful.has(computer as Computer) || told.includes(computer as Computer),
        "A change has given way without a word",
      );
    }
  }
  const uids = new Set(edits.map(({ uid }) => uid));
  const isPeaceful = [...uids].every((uid) => isOneLine(edits.filter((edit) => edit.uid === uid)));
  if (isPeaceful) assert.equal(told.length, 0, "The user reads of a loss that there was not");
}

async function checkAtRest({ computers, history, user }: Person, { creator, edits }: Turn): Promise<void> {
  const [{ page }] = computers as [Computer];
  const shelf = await computers[0]!.withNetwork(page.readServerShelf());
  history.check(shelf, edits, creator.history.dropped);
  for (const computer of computers) {
    // Anew, so that it is what the computer has stored.
    await computer.restart();
    assert.deepEqual(computer.page.readOwnShelf(), shelf, "A computer differs from the server");
    assert(!(await computer.page.hasUnsentPrograms()), "Something still counts as unsent");
    computer.requests.length = 0;
    assert(await computer.sync(), "A sync fails");
    assert.deepEqual(computer.requests, ["GET user/data", "GET customPrograms"], "A sync still finds work");
    for (const { uid, program } of shelf) {
      if (!program) continue;
      const board = await computer.withNetwork(computer.page.getLeaderboard(uid));
      const score = board.find(({ userUID }) => userUID === user.uid)?.score ?? 0;
      assert.equal(score, computer.page.getTotal(uid), "The leaderboard has another total than the user's own page");
    }
  }
}
