import assert from "node:assert/strict";
import type { CustomProgramScoreMap } from "../../protocol/backendRecords";
import type { CustomProgram } from "../../src/drills/custom/CustomProgram";

/** The cards of one user, in their order, as a device or the server has them. */
export type Shelf = readonly {
  readonly uid: string;
  readonly program?: CustomProgram;
  readonly scores?: CustomProgramScoreMap;
}[];

/** A program as somebody has saved it. No two have the same name. */
export interface Edit {
  readonly uid: string;
  readonly name: string;
  readonly version: number;
  /** The name that the program had before. */
  readonly builtOn?: string;
}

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
      assert.equal(program.version, Math.max(...own.map(({ version }) => version)), "An edit is lost");
      assert(!own.some(({ builtOn }) => builtOn === program.name), "An edit has lost to the one it was built on");
      this.checkNoneIsStale(program, scores);
      // An edit that has lost may have taken results with it.
      const isOneLine = new Set(own.map(({ builtOn }) => builtOn)).size === own.length;
      if (isOneLine) this.checkNoneIsLost(program, scores);
    }
  }

  private checkNoneIsStale(program: CustomProgram, scores: CustomProgramScoreMap): void {
    for (const [drillUid, { score, scoringVersion }] of Object.entries(scores)) {
      const drill = program.drills.find(({ uid }) => uid === drillUid);
      assert(drill && scoringVersion >= drill.scoringVersion, "A result is outdated");
      assert(!this.resets.some(({ heldScores }) => heldScores.includes(score)), "A result has outlived its reset");
    }
  }

  private checkNoneIsLost(program: CustomProgram, scores: CustomProgramScoreMap): void {
    const resets = this.resets.filter(({ uid }) => uid === program.uid);
    for (const { uid, drillUid, score, scoringVersion, knownResetId } of this.results) {
      const drill = uid === program.uid ? program.drills.find((drill) => drill.uid === drillUid) : undefined;
      if (drill?.scoringVersion !== scoringVersion || resets.some(({ resetId }) => resetId > knownResetId)) continue;
      assert((scores[drillUid]?.score ?? 0) >= score, "A result is lost");
    }
  }
}
