import { getPath } from "../../../core/appPaths";
import { DrillMode } from "../../../core/DrillMode";
import type { TextKey } from "../../../core/texts/TextKey";
import { ClassicModeDrill } from "../../../drills/ClassicModeDrill";
import type { DrillProps } from "../../../drills/DrillProps";
import { EasyDrill } from "../../../drills/EasyDrill";
import { getDrillListPath, getProgramDrillPath } from "../../navigation/programPaths";

/** A path, or the key of the text that tells the user that nothing follows. */
export type NextScreen = { readonly path: string } | { readonly endOfTheLine: TextKey<"drill_results"> };

/** The next drill or, where a new chapter begins, the chapter. Nothing in modes whose drills have no order. */
export function findNextScreen(drillProps: DrillProps): NextScreen | undefined {
  const { app } = drillProps;
  const pathTo = (...parts: readonly (string | number)[]) => ({ path: getPath(app, parts.join("/")) });
  switch (drillProps.type) {
    case DrillMode.Classic: {
      const { level, chapter, drill } = drillProps;
      const next = new ClassicModeDrill(app, level, chapter, drill).getNextDrill();
      if (!next) return { endOfTheLine: "no_next_drill" };
      const isSameChapter = next.level === level && next.chapter === chapter;
      return pathTo("classic", next.level, next.chapter, ...(isSameChapter ? [next.drill] : []));
    }
    case DrillMode.Easy: {
      const { chapter, drill } = drillProps;
      const next = new EasyDrill(chapter, drill).getNextDrill();
      if (!next) return { endOfTheLine: "no_next_drill_easy" };
      return pathTo("easy", next.chapter, ...(next.chapter === chapter ? [next.drill] : []));
    }
    case DrillMode.CustomProgramDrill: {
      const { customProgram: program, customProgramChapter: chapter, customProgramDrill: drill } = drillProps;
      const next = program.getNextDrill(drill.uid);
      if (!next) return { endOfTheLine: "no_next_drill_custom_program" };
      const nextChapterUid = program.getDrillChapter(next.uid)?.uid;
      if (nextChapterUid !== chapter?.uid) return { path: getDrillListPath(app, program.uid, nextChapterUid) };
      return { path: getProgramDrillPath(app, program.uid, nextChapterUid, next.uid) };
    }
    default:
      return undefined;
  }
}
