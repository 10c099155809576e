import type { CustomProgramScore } from "../../../protocol/backendRecords";
import type { CustomProgramsClipBoard } from "../../core/stores/CustomProgramsClipBoard";
import { CustomProgram } from "../../drills/custom/CustomProgram";
import type { CustomProgramDrill } from "../../drills/custom/CustomProgramDrill";
import { isBetterScore } from "../../drills/custom/CustomProgramScores";
import { getDrillsSource, removeFromClipBoard, toggleClipBoard, type ClipBoardSource } from "./clipBoard";
import type { CustomProgramHelper } from "./CustomProgramHelper";
import type { PasteResult } from "./pasteIntoCustomProgram";

export interface ProgramItem {
  readonly uid: string;
}

/** Takes a deletion back. Nothing has changed unless it answers "done", and it may be tried again. */
export type Undo = () => "done" | "full" | "gone";

export interface Deletion {
  readonly count: number;
  readonly undo: Undo;
}

/**
 * The chapters of a program or one of its lists of drills, and what the creator can do with them; for anybody else only
 * `copy` has an effect. The list is looked up for every operation, because a sync replaces a program's records.
 */
export abstract class ProgramList<Item extends ProgramItem> {
  abstract readonly source: ClipBoardSource;
  abstract readonly maxLength: number;
  /** An undo may take a list beyond `maxLength`, but not beyond what the server stores. */
  protected abstract readonly maxLengthAfterUndo: number;
  protected readonly helper: CustomProgramHelper;
  protected readonly programUid: string;

  constructor(helper: CustomProgramHelper, programUid: string) {
    this.helper = helper;
    this.programUid = programUid;
  }

  abstract accepts(clipboard: CustomProgramsClipBoard | undefined): boolean;

  /** Behind the item `after`, or else at the end. */
  abstract paste(after?: string): Promise<PasteResult>;

  /** The program's own array; undefined when the program has no such list. */
  protected abstract find(program: CustomProgram): Item[] | undefined;

  protected abstract getDrills(item: Item): readonly CustomProgramDrill[];

  getItems(): readonly Item[] {
    const program = this.helper.getAvailableProgram(this.programUid);
    return (program && this.find(program)) ?? [];
  }

  isFull(): boolean {
    return this.getItems().length >= this.maxLength;
  }

  copy(uids: readonly string[]): void {
    toggleClipBoard(this.helper.app, this.source, uids, false);
  }

  cut(uids: readonly string[]): void {
    if (this.getEditable()) toggleClipBoard(this.helper.app, this.source, uids, true);
  }

  /** Does nothing when `uid` is no longer at `from`: a sync has changed the list during the drag. */
  move(uid: string, from: number, to: number): void {
    const items = this.getEditable()?.items;
    if (from === to || items?.[from]?.uid !== uid) return;
    this.commit(() => items.splice(to, 0, ...items.splice(from, 1)));
  }

  /** Undefined when nothing was deleted. */
  delete(uids: readonly string[]): Deletion | undefined {
    const { helper, programUid } = this;
    const editable = this.getEditable();
    if (!editable) return undefined;
    const { program, items } = editable;
    const deleted = [...items.entries()].filter(([, { uid }]) => uids.includes(uid));
    if (deleted.length === 0) return undefined;

    const drillUids = deleted.flatMap(([, item]) => this.getDrills(item)).map(({ uid }) => uid);
    const results = [...helper.getScores(programUid).scores].filter(([uid]) => drillUids.includes(uid));
    const { scoresResetId } = program;
    removeFromClipBoard(helper.app, this.source, uids);
    removeFromClipBoard(helper.app, getDrillsSource(programUid), drillUids);
    this.commit(() => {
      for (const [index] of deleted.toReversed()) items.splice(index, 1);
    });
    return { count: deleted.length, undo: () => this.putBack(deleted, { results, scoresResetId }) };
  }

  protected getEditable(): { program: CustomProgram; items: Item[] } | undefined {
    const program = this.helper.getEditableProgram(this.programUid);
    const items = program && this.find(program);
    return items && { program, items };
  }

  protected commit(change: () => void): void {
    void this.helper.changeProgram(this.programUid, change);
  }

  private putBack(deleted: readonly (readonly [index: number, item: Item])[], kept: KeptResults): ReturnType<Undo> {
    const editable = this.getEditable();
    if (!editable) return "gone";
    const { program, items } = editable;
    // A version from another device may have brought some of them back, also to another chapter.
    const present = new Set([...program.chapters, ...program.getAllDrills()].map(({ uid }) => uid));
    const missing = deleted.filter(([, { uid }]) => !present.has(uid));
    if (items.length + missing.length > this.maxLengthAfterUndo) return "full";
    this.commit(() => {
      for (const [index, item] of missing) items.splice(index, 0, item);
      restoreResults(this.helper, program, kept);
    });
    return "done";
  }
}

/** A sync or a cut removes the results of drills that are not in the program, so an undo has to bring its own. */
interface KeptResults {
  readonly results: readonly (readonly [drillUid: string, CustomProgramScore])[];
  readonly scoresResetId: number;
}

function restoreResults(helper: CustomProgramHelper, program: CustomProgram, kept: KeptResults): void {
  if (program.scoresResetId > kept.scoresResetId) return;
  const scores = helper.getScores(program.uid);
  for (const [uid, result] of kept.results) {
    if (!isBetterScore(result, scores.getScore(uid))) continue;
    scores.setScore(uid, result);
    program.scoresSyncId = CustomProgram.NEED_TO_SYNC;
  }
}
