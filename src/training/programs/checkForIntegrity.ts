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

type Integrity =
  | { readonly place: ProgramPlace; readonly missing?: undefined }
  | { readonly place?: undefined; readonly missing: "program" | "chapter" | "drill" };

/** Finds what a screen shows, or says what of it is gone. */
export function checkForIntegrity(helper: CustomProgramHelper, uids: ProgramPlaceUids): Integrity {
  const program = helper.getAvailableProgram(uids.uid ?? "");
  if (!program) return { missing: "program" };
  // Wherever it is by now: the creator may have regrouped the program since somebody began to play the drill.
  const drill = program.getAllDrills().find(({ uid }) => uid === uids.drill);
  if (drill) return { place: { program, chapter: program.getDrillChapter(drill.uid), drill } };
  const chapter = uids.chapter && program.withChapters ? program.getChapter(uids.chapter) : undefined;
  if (uids.chapter && !chapter) return { missing: "chapter" };
  return uids.drill ? { missing: "drill" } : { place: { program, chapter } };
}
