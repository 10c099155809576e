import { Log } from "../../core/errors/Log";
import { applyDrillEdit } from "../../drills/custom/applyDrillEdit";
import { compareCustomDrills, CustomDrillComparison } from "../../drills/custom/compareCustomDrills";
import type { CustomDrill } from "../../drills/custom/CustomDrill";
import type { CustomProgram } from "../../drills/custom/CustomProgram";
import { CustomProgramDrill } from "../../drills/custom/CustomProgramDrill";
import { checkForIntegrity, type ProgramPlace } from "../programs/checkForIntegrity";
import type { CustomProgramHelper } from "../programs/CustomProgramHelper";
import { drawItemUid } from "../programs/drawUid";
import { checkDrillForConsistency } from "../programs/drillConsistency";
import { cleanCustomProgramScores } from "../programs/programResults";
import type { EditorTarget } from "./EditorTarget";

const { ScoreIncompatible } = CustomDrillComparison;

/**
 * The drill of `opened` or, when it has none, a new one at the end of its list. A sync may replace the records while the
 * editor is open, so saving looks them up again. What has gone by then is left alone: the screen tells the user. A write
 * that fails is no failure here, because the store has reported it, keeps the change and tries again.
 */
export function createProgramDrillTarget(helper: CustomProgramHelper, opened: ProgramPlace): EditorTarget {
  const { app } = helper;
  const uids = { uid: opened.program.uid, chapter: opened.chapter?.uid, drill: opened.drill?.uid };
  const lookUp = () => checkForIntegrity(helper, uids).place;

  /** The editor has offered the options of the program as it was then. */
  const fitToRules = (drill: CustomProgramDrill, program: CustomProgram) => {
    const hasSameRules =
      program.scoring === opened.program.scoring && program.areStarsEnabled() === opened.program.areStarsEnabled();
    if (!hasSameRules) checkDrillForConsistency(app, program, drill);
  };

  const append = async (edited: CustomDrill) => {
    const list = lookUp()?.program.getDrillList(uids.chapter);
    if (!list) return;
    await helper.changeProgram(uids.uid, (program) => {
      const drill = CustomProgramDrill.create(drawItemUid(program), edited.getString());
      fitToRules(drill, program);
      list.drills.push(drill);
    });
  };

  const original = opened.drill?.copyCustomDrill(app);
  /** What the edit makes of the drill that is stored now. */
  const apply = (edited: CustomDrill) => {
    const { program, drill } = lookUp() ?? {};
    if (!program || !drill) return undefined;
    if (!original || !drill.isReadable(app)) return { program, drill, result: edited, comparison: ScoreIncompatible };
    const stored = drill.copyCustomDrill(app);
    const result = applyDrillEdit(original, edited, stored);
    return { program, drill, result, comparison: compareCustomDrills(stored, result) };
  };

  const replace: EditorTarget["save"] = async (edited, confirmScoreLoss) => {
    const asked = apply(edited);
    if (asked?.program.scoring && asked.comparison === ScoreIncompatible) {
      if (!(await confirmScoreLoss("custom_program_drill_save_warning_text"))) return;
    }
    // Once more: the question may have stood for long.
    const saved = apply(edited);
    if (!saved) return;
    const { drill, result, comparison } = saved;
    if (comparison === CustomDrillComparison.Equal) {
      Log.D("Current custom drill is equal to the stored one, doing nothing.");
      return;
    }
    const change = (program: CustomProgram) => {
      drill.setCustomDrillString(result.getString());
      fitToRules(drill, program);
      drill.setVersion();
      if (comparison !== ScoreIncompatible) return;
      drill.setScoringVersion();
      cleanCustomProgramScores(helper, program.uid);
    };
    await helper.changeProgram(uids.uid, change, opened.program);
  };

  return {
    app,
    original,
    isStored: opened.drill !== undefined,
    customProgram: opened.program,
    save: opened.drill ? replace : append,
  };
}
