/*
 * Supplies what `ProgramList` needs to edit drills, with `chapterUid` deciding which list of the
 * program is meant.
 */
import { CustomProgram } from "../../drills/custom/CustomProgram";
import type { CustomProgramDrill } from "../../drills/custom/CustomProgramDrill";
import { getDrillsSource, holdsDrills, type ClipBoardSource } from "./clipBoard";
import type { CustomProgramHelper } from "./CustomProgramHelper";
import { pasteDrillClipBoardIntoCustomProgram, type PasteResult } from "./pasteIntoCustomProgram";
import { ProgramList } from "./ProgramList";

/** The drills of a chapter, or of a program without chapters. New ones come from the drill editor. */
export class DrillList extends ProgramList<CustomProgramDrill> {
  readonly source: ClipBoardSource;
  readonly maxLength = CustomProgram.MAX_NUMBER_OF_DRILLS;
  /**
   * An undo of deleted drills is therefore never refused as "full", even if others have been added
   * since.
   */
  protected readonly maxLengthAfterUndo = Infinity;
  readonly accepts = holdsDrills;
  private readonly chapterUid: string | undefined;

  /**
   * The source depends on `chapterUid`, so it is set here and not in a field initializer, which
   * would run before the assignment.
   */
  constructor(helper: CustomProgramHelper, programUid: string, chapterUid?: string) {
    super(helper, programUid);
    this.chapterUid = chapterUid;
    this.source = getDrillsSource(programUid, chapterUid);
  }

  paste(after?: string): Promise<PasteResult> {
    return pasteDrillClipBoardIntoCustomProgram(this.helper, this.programUid, this.chapterUid, after);
  }

  /**
   * Undefined once the chapter is gone: edits then do nothing, and an undo answers "gone".
   */
  protected find(program: CustomProgram) {
    return program.getDrillList(this.chapterUid)?.drills;
  }

  /**
   * A drill counts as its own only drill, so that a deletion finds its results as it does for a
   * chapter.
   */
  protected getDrills(drill: CustomProgramDrill) {
    return [drill];
  }
}
