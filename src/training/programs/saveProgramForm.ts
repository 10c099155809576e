import type { AppId } from "../../core/AppId";
import { getString } from "../../core/texts/getString";
import { CustomProgram } from "../../drills/custom/CustomProgram";
import { CustomProgramChapter } from "../../drills/custom/CustomProgramChapter";
import { checkForClipBoardIntegrity } from "./clipBoardItems";
import type { CustomProgramHelper } from "./CustomProgramHelper";
import { drawItemUid } from "./drawUid";
import { rewriteForNewRules } from "./drillConsistency";
import { getProgramForm, normalizeProgramForm, type ProgramForm } from "./programForm";
import { cleanCustomProgramScores } from "./programResults";

// Neither waits for the write: the store holds the change at once, and tells the user when it cannot be written.

/** Answers the uid of the new program. */
export function createCustomProgram(helper: CustomProgramHelper, form: ProgramForm): string {
  const program = Object.assign(new CustomProgram(helper.app), normalizeProgramForm(helper.app, form));
  void helper.createProgram(program);
  return program.uid;
}

/** A form that changes nothing leaves the version too, so that no member has to fetch the program again. */
export function updateCustomProgram(helper: CustomProgramHelper, uid: string, changes: Partial<ProgramForm>): void {
  const { app } = helper;
  const stored = helper.getEditableProgram(uid);
  if (!stored) return;
  const form = getProgramForm(stored);
  const before = normalizeProgramForm(app, form);
  const after = normalizeProgramForm(app, { ...form, ...changes });
  const changed = Object.entries(after).filter(([key, value]) => before[key as keyof ProgramForm] !== value);
  if (changed.length === 0) return;

  void helper.changeProgram(uid, (program) => {
    if (after.withChapters && !before.withChapters) gatherIntoChapter(app, program);
    if (!after.withChapters && before.withChapters) dissolveChapters(program);
    // No more than that: another device may have changed the rest.
    Object.assign(program, Object.fromEntries(changed));
    if (after.scoring === before.scoring && after.stars === before.stars) return;
    for (const drill of program.getAllDrills()) {
      rewriteForNewRules(app, program, drill);
      drill.setVersion();
      drill.setScoringVersion();
    }
    cleanCustomProgramScores(helper, uid);
  });
  if (after.withChapters !== before.withChapters) void checkForClipBoardIntegrity(app);
}

export function gatherIntoChapter(app: AppId, program: CustomProgram): void {
  const name = getString("custom_program_chapter_auto_name", "custom_training", app);
  program.chapters.push(new CustomProgramChapter(drawItemUid(program), name, program.drills));
  program.drills = [];
}

/** The list may come out longer than one that drills can be added to. None is dropped for that. */
function dissolveChapters(program: CustomProgram): void {
  program.drills.push(...program.getAllDrills());
  program.chapters = [];
}
