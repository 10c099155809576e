import assert from "node:assert/strict";
import type { CustomProgramScoreMap } from "../../protocol/backendRecords";
import type { CustomProgram } from "../../src/drills/custom/CustomProgram";

/** The cards of one user, in their order, as a device or the server has them. */
export type Shelf = readonly {
  readonly uid: string;
  readonly program?: CustomProgram;
  readonly scores?: CustomProgramScoreMap;
}[];

/** A program as somebody has saved it. No two versions are the same. */
export interface Edit {
  readonly uid: string;
  readonly name: string;
  readonly version: number;
  /** The version that the program had before. */
  readonly builtOn?: number;
  /** The version that last changed its name or its order. */
  readonly frame: number;
  /** The drills that were added, changed or deleted, each with its version. */
  readonly drills: readonly DrillChange[];
}

interface DrillChange {
  readonly uid: string;
  readonly version: number;
  readonly isDeleted: boolean;
}

/** What an edit has done to the drills of a program. */
export function compareDrills(before: readonly DrillVersion[], program: CustomProgram): DrillChange[] {
  const after = listDrills(program).map(({ uid, version }) => ({ uid, version, isDeleted: false }));
  const isNew = ({ uid, version }: DrillVersion) => !before.some((old) => old.uid === uid && old.version === version);
  const deleted = before.filter(({ uid }) => !after.some((drill) => drill.uid === uid));
  return [...after.filter(isNew), ...deleted.map(({ uid }) => ({ uid, version: program.version, isDeleted: true }))];
}

interface DrillVersion {
  readonly uid: string;
  readonly version: number;
}

/** Those of a plain record, too. */
export const listDrills = ({ chapters, drills }: CustomProgram) => [
  ...drills,
  ...chapters.flatMap((chapter) => chapter.drills),
];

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
  /** Those that they have deleted or left. */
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
      checkEdits(program, own);
      this.checkNoneIsStale(program, scores);
      // An edit that has lost may have taken results with it.
      const isOneLine = new Set(own.map(({ builtOn }) => builtOn)).size === own.length;
      if (isOneLine) this.checkNoneIsLost(program, scores);
    }
  }

  private checkNoneIsStale(program: CustomProgram, scores: CustomProgramScoreMap): void {
    for (const [drillUid, { score, scoringVersion }] of Object.entries(scores)) {
      const drill = listDrills(program).find(({ uid }) => uid === drillUid);
      assert(drill && scoringVersion >= drill.scoringVersion, "A result is outdated");
      assert(!this.resets.some(({ heldScores }) => heldScores.includes(score)), "A result has outlived its reset");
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

/** Each drill, and the name, are as the latest of the edits that changed them has left them. */
function checkEdits(program: CustomProgram, edits: readonly Edit[]): void {
  const [lastNamed] = edits.toSorted((one, other) => other.frame - one.frame);
  assert.equal(program.name, lastNamed!.name, "A name is lost");
  const changes = edits.flatMap(({ drills }) => drills).toSorted((one, other) => one.version - other.version);
  const latest = new Map(changes.map((change) => [change.uid, change]));
  const expected = [...latest.values()].filter(({ isDeleted }) => !isDeleted);
  const describe = (drills: readonly DrillVersion[]) =>
    drills.map(({ uid, version }) => `${uid} ${version}`).toSorted();
  assert.deepEqual(describe(listDrills(program)), describe(expected), "A drill is lost, or a deleted one is back");
}
