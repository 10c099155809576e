import assert from "node:assert/strict";
import type { CustomProgramScoreMap } from "../../protocol/backendRecords";
import { isCurrentResult } from "../../protocol/programs";
import type { CustomProgram } from "../../src/drills/custom/CustomProgram";
import { listDrills, listParts, type Edit } from "./Edit";

/** The cards of one user, in their order, as a device or the server has them. */
export type Shelf = readonly {
  readonly uid: string;
  readonly program?: CustomProgram;
  readonly scores?: CustomProgramScoreMap;
}[];

interface Result {
  readonly uid: string;
  readonly drillUid: string;
  /** No two results have the same. */
  readonly score: number;
  readonly scoringVersion: number;
  /** The latest reset that its device had heard of. */
  readonly knownResetId: number;
}

interface Reset {
  readonly uid: string;
  readonly resetId: number;
  readonly heldScores: readonly number[];
}

/** The actions of one user, seen from above their devices, and a check of what must have come of them in the end. */
export class History {
  /** The programs that the user has made or joined. */
  readonly entered = new Set<string>();
  /** Those that they have deleted or left, or were removed from. */
  readonly dropped = new Set<string>();
  readonly results: Result[] = [];
  readonly resets: Reset[] = [];
  /** Kept only for a user with one device: of two devices either order may win. */
  lastOrder: readonly string[] = [];

  /** `edits` and `deleted` are the creator's. */
  check(shelf: Shelf, edits: readonly Edit[], deleted: ReadonlySet<string>): void {
    const kept = [...this.entered].filter((uid) => !this.dropped.has(uid) && !deleted.has(uid));
    const held = shelf.flatMap(({ program }) => program?.uid ?? []);
    assert.deepEqual(held.toSorted(), kept.toSorted(), "A program is lost, or a deleted one is back");

    const order = shelf.map(({ uid }) => uid);
    assert.deepEqual(
      order.filter((uid) => this.lastOrder.includes(uid)),
      this.lastOrder.filter((uid) => order.includes(uid)),
      "The last order is lost",
    );

    for (const { program, scores } of shelf) {
      if (!program || !scores) continue;
      assert(program.shareUID, "A program has no share code");
      const own = edits.filter(({ uid }) => uid === program.uid);
      checkParts(program, own);
      checkDrills(program, own);
      this.checkNoneIsStale(program, scores);
      // An edit that has lost may have taken results with it.
      if (isOneLine(own)) this.checkNoneIsLost(program, scores);
    }
  }

  private checkNoneIsStale(program: CustomProgram, scores: CustomProgramScoreMap): void {
    for (const [drillUid, result] of Object.entries(scores)) {
      const drill = listDrills(program).find(({ uid }) => uid === drillUid);
      assert(!drill || isCurrentResult(result, drill), "A result is outdated");
      const isReset = this.resets.some(({ heldScores }) => heldScores.includes(result.score));
      assert(!isReset, "A result has outlived its reset");
    }
  }

  private checkNoneIsLost(program: CustomProgram, scores: CustomProgramScoreMap): void {
    const resets = this.resets.filter(({ uid }) => uid === program.uid);
    for (const { uid, drillUid, score, scoringVersion, knownResetId } of this.results) {
      const drill = uid === program.uid ? listDrills(program).find((drill) => drill.uid === drillUid) : undefined;
      if (drill?.scoringVersion !== scoringVersion || resets.some(({ resetId }) => resetId > knownResetId)) continue;
      assert((scores[drillUid]?.score ?? 0) >= score, "A result is lost");
    }
  }
}

/** Whether each edit was made in the knowledge of all before it. */
export const isOneLine = (edits: readonly Edit[]) =>
  new Set(edits.map(({ builtOn }) => builtOn)).size === edits.length &&
  edits.every(({ parts }) => parts.every(({ seen, before }) => seen === before));

const listChanges = (edits: readonly Edit[], wanted: string) =>
  edits
    .toSorted((one, other) => one.version - other.version)
    .flatMap((edit) => edit.parts.filter(({ part }) => part === wanted).map((change) => ({ ...change, edit })));

/** The parts of a program, without those of an item that somebody has deleted: it comes back as others have it. */
const listLastingParts = (program: CustomProgram, edits: readonly Edit[]) =>
  [...listParts(program)].filter(
    ([part]) => !edits.some(({ deleted }) => deleted.some((uid) => part.endsWith(` of ${uid}`))),
  );

/** Each part is as the latest of the edits that changed it has left it, whatever was changed beside it. */
function checkParts(program: CustomProgram, edits: readonly Edit[]): void {
  for (const [part, value] of listLastingParts(program, edits)) {
    const changes = listChanges(edits, part);
    if (changes.length === 0) continue;
    assert.equal(value, changes.at(-1)!.value, `The ${part} is lost`);
    // The form can only switch these off.
    if (part === "required stars") continue;
    const states = [changes[0]!.before, ...changes.map((change) => change.value)];
    assert.equal(new Set(states).size, states.length, `The ${part} was brought back as it had been`);
  }
}

/** The edits whose changes were replaced on another computer by somebody who had never seen them. */
export function findBlindlyReplaced(program: CustomProgram, edits: readonly Edit[]): readonly Edit[] {
  return listLastingParts(program, edits).flatMap(([part]) => {
    const changes = listChanges(edits, part);
    const known = new Set<string>();
    let next = changes.at(-1);
    // Whatever brings an earlier state back would go round for ever.
    while (next && !known.has(next.value)) {
      known.add(next.value);
      const { seen } = next;
      next = changes.find(({ value }) => value === seen);
    }
    // Whoever goes on with their own change knows what it was.
    const isReplacedThere = ({ value, edit }: (typeof changes)[number]) =>
      changes.some((other) => other.before === value && other.edit.computer === edit.computer);
    return changes.filter((change) => !known.has(change.value) && !isReplacedThere(change)).map(({ edit }) => edit);
  });
}

/** A drill is there unless it was deleted after its last change, by a deletion that was not undone. */
function checkDrills(program: CustomProgram, edits: readonly Edit[]): void {
  const isThere = (uid: string) => {
    const [, ...undoings] = edits.filter(({ added }) => added.includes(uid));
    const isUndone = (deletion: Edit) =>
      undoings.some(({ computer, version }) => computer === deletion.computer && version > deletion.version);
    const deletions = edits.filter((edit) => edit.deleted.includes(uid) && !isUndone(edit));
    const changes = edits.filter(({ parts }) => parts.some(({ part }) => part.endsWith(` of ${uid}`)));
    const latest = (some: readonly Edit[]) => Math.max(0, ...some.map(({ version }) => version));
    return latest(changes) >= latest(deletions);
  };
  const expected = [...new Set(edits.flatMap(({ added }) => added))].filter(isThere);
  const uids = listDrills(program).map(({ uid }) => uid);
  assert.deepEqual(uids.toSorted(), expected.toSorted(), "A drill is lost, or a deleted one is back");
}
