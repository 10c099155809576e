import assert from "node:assert/strict";
import type { BackendForTests } from "../../server/backendForTests";
import type { RandomInt } from "../../src/core/utils/RandomInt";
import type { CustomProgram } from "../../src/drills/custom/CustomProgram";
import type { Program } from "../devices/DeviceForTests";
import { createChanceOfSeed } from "../devices/seeds";
import { Classroom, type Computer, type Person } from "./Classroom";
import { compareDrills, listDrills, type Edit } from "./History";
import type { EditKind, Page } from "./pageForTests";

interface Turn {
  readonly room: Classroom;
  readonly creator: Person;
  /** The member, on a computer that does nothing but join. */
  readonly joiner: Computer;
  readonly edits: Edit[];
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

const steps: readonly Step[] = [
  [
    "creates or joins a program",
    3,
    (computer, turn) => (isCreator(computer, turn) ? create(computer, turn) : join(turn)),
  ],
  ["edits a text", 4, edit("text")],
  ["changes the scoring of a drill", 3, edit("scoring")],
  ["adds a drill", 3, edit("add")],
  ["deletes a drill", 1, edit("delete")],
  ["moves a drill", 1, edit("move")],
  ["adds a chapter", 1, edit("addChapter")],
  ["deletes a chapter", 1, edit("deleteChapter")],
  ["deletes or leaves a program", 1, withProgram(drop)],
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
  ["edits a text while a program is fetched", 3, during(stages["a program is fetched"], edit("text"))],
  ["deletes or leaves while a program is fetched", 2, during(stages["a program is fetched"], withProgram(drop))],
  ["stores a result while results are sent", 2, during(stages["results are sent"], withProgram(play))],
  ["has a message delivered", 4, (computer) => computer.carry(false)],
  ["loses a message", 6, (computer) => computer.carry(true)],
  ["loses its network, or has it again", 3, (computer) => (computer.isOffline = !computer.isOffline)],
  ["is closed and opened", 4, (computer) => computer.restart()],
  ["is closed and opened with its databases emptied", 3, emptyDatabases],
  ["waits", 1, (_, { room }) => (room.nowMs += 16 * 60_000)],
  ["signs out and in", 1, signOut],
  ["signs out offline unless warned", 2, (computer) => hasOneComputer(computer.owner) && computer.signOutAndIn(false)],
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
function withProgram(take: (computer: Computer, program: CustomProgram, turn: Turn) => void): Take {
  return (computer, turn) => {
    const program = pick(listPrograms(computer), turn.chance);
    if (program) take(computer, program, turn);
  };
}

/** A step that is taken only if the sync comes to that request. */
function during(request: RegExp, take: Take): Take {
  return async (computer, turn) => {
    await computer.syncUntil(request);
    if (computer.page.isSyncing()) take(computer, turn);
  };
}

function create({ page, owner }: Computer, { edits, chance, number }: Turn): void {
  const program = page.create(`Course ${number}`, chance(2) === 0);
  const { uid, name, version } = program;
  const { history } = owner;
  history.entered.add(uid);
  // The changed list wins, also on a computer that has not fetched all programs since the sign-in.
  history.lastOrder = history.lastOrder.filter((other) => page.helper.getCustomProgramUIDs().includes(other));
  edits.push({ uid, name, version, frame: 0, drills: compareDrills([], program) });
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

function edit(kind: EditKind): Take {
  return withProgram((computer, program, turn) => {
    if (!isCreator(computer, turn)) return;
    const { uid, version: builtOn } = program;
    const before = listDrills(program).map(({ uid, version }) => ({ uid, version }));
    computer.page.edit(uid, kind, `Course ${turn.number}`, turn.chance(100));
    const { name, version, changes } = program;
    turn.edits.push({ uid, name, version, builtOn, frame: changes!.frame, drills: compareDrills(before, program) });
  });
}

function drop({ page, owner }: Computer, { uid }: CustomProgram): void {
  void page.helper.markForDeletion(uid);
  owner.history.dropped.add(uid);
}

function play({ page, owner }: Computer, program: CustomProgram, { chance, number }: Turn) {
  const { uid, scoresResetId } = program;
  const drill = pick(program.getAllDrills(), chance);
  const score = 1000 * chance(50) + number;
  if (!drill || !page.play(uid, drill, score)) return;
  const { scoringVersion } = drill;
  owner.history.results.push({ uid, drillUid: drill.uid, score, scoringVersion, knownResetId: scoresResetId });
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

/** Empties a computer's databases, unless something that only it has would be lost for good. */
async function emptyDatabases(computer: Computer): Promise<void> {
  await finishSyncsElsewhere(computer);
  if (!(await computer.page.hasUnsentPrograms())) await computer.restartWithoutDatabases();
}

async function signOut(computer: Computer): Promise<void> {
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
  const turn = { room, creator, joiner: await room.signIn(member), edits: [], chance, number: 0 };

  const weightedSteps = drawWeightedSteps(chance);
  const taken: string[] = [];
  try {
    create(computers[0]!, turn);
    await computers[0]!.sync();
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
    }

    for (const computer of computers) {
      computer.isOffline = false;
      await computer.finishSync();
    }
    for (const computer of [...computers, ...computers, ...computers]) assert(await computer.sync(), "A sync fails");
    for (const person of [creator, member]) await checkAtRest(person, turn);
  } catch (cause) {
    throw new Error(`Schedule ${seed}: ${(cause as Error).message}\n${taken.join("\n")}`, { cause });
  } finally {
    room.close();
  }
}

async function checkAtRest({ computers, history }: Person, { creator, edits }: Turn): Promise<void> {
  const shelf = await computers[0]!.withNetwork(computers[0]!.page.readServerShelf());
  history.check(shelf, edits, creator.history.dropped);
  for (const computer of computers) {
    // Anew, so that it is what the computer has stored.
    await computer.restart();
    assert.deepEqual(computer.page.readOwnShelf(), shelf, "A computer differs from the server");
    assert(!(await computer.page.hasUnsentPrograms()), "Something still counts as unsent");
    computer.requests.length = 0;
    assert(await computer.sync(), "A sync fails");
    assert.deepEqual(computer.requests, ["GET user/data", "GET customPrograms"], "A sync still finds work");
  }
}
