import type { AppId } from "../../core/AppId";
import { DataStore } from "../../core/stores/DataStore";
import { formatString, getString } from "../../core/texts/getString";
import type { CustomProgram } from "../../drills/custom/CustomProgram";
import type { CustomProgramChapter } from "../../drills/custom/CustomProgramChapter";
import type { CustomProgramDrill } from "../../drills/custom/CustomProgramDrill";
import type { CustomProgramHelper } from "./CustomProgramHelper";

/** Named like the parameters of the routes. */
export interface ProgramPlaceUids {
  /** Of the program. */
  readonly uid?: string;
  readonly chapter?: string;
  readonly drill?: string;
}

/** A program, with the chapter and the drill that were asked for. */
export interface ProgramPlace {
  readonly program: CustomProgram;
  readonly chapter?: CustomProgramChapter;
  readonly drill?: CustomProgramDrill;
}

/** The part of a place that is gone. */
type IntegrityProblem = "program" | "chapter" | "drill";

type Integrity =
  | { readonly place: ProgramPlace; readonly problem?: undefined }
  | { readonly place?: undefined; readonly problem: IntegrityProblem };

/** Finds what a screen shows. */
export function checkForIntegrity(helper: CustomProgramHelper, uids: ProgramPlaceUids): Integrity {
  const program = helper.getAvailableProgram(uids.uid ?? "");
  if (!program) return { problem: "program" };
  // Wherever it is by now: the creator may have regrouped the program since somebody began to play the drill.
  const drill = program.getAllDrills().find(({ uid }) => uid === uids.drill);
  if (drill) return { place: { program, chapter: program.getDrillChapter(drill.uid), drill } };
  const chapter = uids.chapter && program.withChapters ? program.getChapter(uids.chapter) : undefined;
  if (uids.chapter && !chapter) return { problem: "chapter" };
  return uids.drill ? { problem: "drill" } : { place: { program, chapter } };
}

/**
 * Says why the user cannot have what they asked for. An unreadable drill is damaged, or from a newer version. A program
 * that has gone while the user had it is named: `program`.
 */
export function explainProblem(app: AppId, problem: IntegrityProblem | "unreadable", program?: CustomProgram): string {
  switch (problem) {
    case "program": {
      if (!program) return getString("custom_program_unavailable", "custom_training", app);
      const title = program.getDisplayName(DataStore.getState().user.uid);
      return formatString("custom_program_gone", "custom_training", { title }, app);
    }
    case "chapter":
      return getString("custom_program_chapter_unavailable", "custom_training", app);
    case "drill":
      return getString("custom_program_drill_unavailable", "custom_training", app);
    case "unreadable":
      return getString("custom_program_drill_unreadable", "custom_training", app);
  }
}
