import type { AppId } from "../../core/AppId";
import { getString } from "../../core/texts/getString";
import type { CustomProgramDrill } from "../../drills/custom/CustomProgramDrill";
import { getCustomDrillDescription, getCustomDrillTitle, getNoteNaming } from "../describe/describeCustomDrill";

interface ProgramDrillTexts {
  /** Plain text. */
  readonly title: string;
  /** Finished markup, in which nothing that was typed has any effect. */
  readonly description: string;
}

/** The title and description of a program's drill in lists, also for one that cannot be read. */
export function getProgramDrillTexts(
  app: AppId,
  programDrill: CustomProgramDrill,
  naming = getNoteNaming(app),
): ProgramDrillTexts {
  if (!programDrill.isReadable(app)) {
    return {
      title: getString("custom_program_drill_unreadable_title", "custom_training", app),
      description: getString("custom_program_drill_unreadable", "custom_training", app),
    };
  }
  const drill = programDrill.getCustomDrill(app);
  return { title: getCustomDrillTitle(drill), description: getCustomDrillDescription(drill, naming) };
}
