import type { AppId } from "../../core/AppId";
import { getString } from "../../core/texts/getString";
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

/** The part of a place that is gone; "updated": the drill is there, but the result no longer counts in it. */
type IntegrityProblem = "program" | "chapter" | "drill" | "updated";

type Integrity =
  | { readonly place: ProgramPlace; readonly problem?: undefined }
  | { readonly place?: undefined; readonly problem: IntegrityProblem };

/** Finds what a screen shows. With the scoring version of a result, the result also has to count in the drill. */
export function checkForIntegrity(
  helper: CustomProgramHelper,
  uids: ProgramPlaceUids,
  expectedScoringVersion = Infinity,
): Integrity {
  const program = helper.getAvailableProgram(uids.uid ?? "");
  if (!program) return { problem: "program" };
  // Wherever it is by now: the creator may have regrouped the program since somebody began to play the drill.
  const drill = program.getAllDrills().find(({ uid }) => uid === uids.drill);
  // A lower version refuses nothing: a sync can bring back an older drill, and the result would be lost for no reason.
  if (drill && drill.scoringVersion > expectedScoringVersion) return { problem: "updated" };
  if (drill) return { place: { program, chapter: program.getDrillChapter(drill.uid), drill } };
  const chapter = uids.chapter && program.withChapters ? program.getChapter(uids.chapter) : undefined;
  if (uids.chapter && !chapter) return { problem: "chapter" };
  return uids.drill ? { problem: "drill" } : { place: { program, chapter } };
}

/** Says why the user cannot have what they asked for. An unreadable drill is damaged, or from a newer version. */
export function explainProblem(app: AppId, problem: IntegrityProblem | "unreadable"): string {
  switch (problem) {
    case "program":
      return getString("custom_program_unavailable", "custom_training", app);
    case "chapter":
      return getString("custom_program_chapter_unavailable", "custom_training", app);
    case "drill":
      return getString("custom_program_drill_unavailable", "custom_training", app);
    case "updated":
      return getString("custom_program_drill_updated", "custom_training", app);
    case "unreadable":
      return getString("custom_program_drill_unreadable", "custom_training", app);
  }
}
