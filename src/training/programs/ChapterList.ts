/*
 * Supplies what `ProgramList` needs to edit a program's chapters: where they are, how many fit,
 * and which drills go with each.
 */
import { CustomProgram } from "../../drills/custom/CustomProgram";
import { CustomProgramChapter } from "../../drills/custom/CustomProgramChapter";
import { getChaptersSource, holdsChapters } from "./clipBoard";
import { drawItemUid } from "./drawUid";
import { pasteChapterClipBoardIntoCustomProgram, type PasteResult } from "./pasteIntoCustomProgram";
import { ProgramList } from "./ProgramList";

export class ChapterList extends ProgramList<CustomProgramChapter> {
  /**
   * Field initializers run after the inherited constructor, so `programUid` is already set here.
   */
  readonly source = getChaptersSource(this.programUid);
  readonly maxLength = CustomProgram.MAX_NUMBER_OF_CHAPTERS;
  /**
   * Unlike a list of drills, chapters may not pass their limit by an undo, which then answers
   * "full".
   */
  protected readonly maxLengthAfterUndo = this.maxLength;
  readonly accepts = holdsChapters;

  /** At the end, if there is room. */
  add(name: string): void {
    const editable = this.getEditable();
    if (!editable || this.isFull()) return;
    this.commit(() => editable.items.push(new CustomProgramChapter(drawItemUid(editable.program), name)));
  }

  /**
   * An unchanged name is no commit, so the version stays as it is.
   */
  rename(uid: string, name: string): void {
    const chapter = this.getEditable()?.program.getChapter(uid);
    if (chapter && chapter.name !== name) this.commit(() => (chapter.name = name));
  }

  paste(after?: string): Promise<PasteResult> {
    return pasteChapterClipBoardIntoCustomProgram(this.helper, this.programUid, after);
  }

  /**
   * Undefined makes `getItems` empty and every edit do nothing.
   */
  protected find(program: CustomProgram) {
    return program.withChapters ? program.chapters : undefined;
  }

  protected getDrills(chapter: CustomProgramChapter) {
    return chapter.drills;
  }
}
