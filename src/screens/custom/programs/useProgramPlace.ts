import { useEffect, useRef } from "react";
import { useLocation } from "react-router";
import type { AppId } from "../../../core/AppId";
import { displaySimpleSnack } from "../../../core/snacks";
import type { CustomProgram } from "../../../drills/custom/CustomProgram";
import { useAppNavigate } from "../../../frame/navigation/useAppNavigate";
import {
  checkForIntegrity,
  explainProblem,
  type ProgramPlace,
  type ProgramPlaceUids,
} from "../../../training/programs/checkForIntegrity";
import { getCustomTrainingPath } from "../../../frame/navigation/getCustomTrainingPath";
import { goBackToCustomTraining } from "./goBack";
import { getDrillListPath } from "../../../frame/navigation/programPaths";
import { useCustomPrograms } from "./useCustomPrograms";

/**
 * The program, chapter and drill that a screen inside the `CustomProgramDataGate` shows, as they are now. When one is
 * gone there is nothing to draw: the user is told, and taken to the nearest screen that is left. With `opensDrill`, for
 * playing and editing, the same goes for a drill that cannot be read.
 */
export function useProgramPlace(app: AppId, uids: ProgramPlaceUids, opensDrill = false): ProgramPlace | undefined {
  const navigate = useAppNavigate();
  const helper = useCustomPrograms(app);
  const integrity = checkForIntegrity(helper, uids);
  const { place } = integrity;
  const isUnreadable = opensDrill && place?.drill?.isReadable(app) === false;
  const problem = isUnreadable ? "unreadable" : integrity.problem;
  const { uid = "", chapter } = uids;
  // Of two equal places in the history, going back from the first leads to the second, which has to be left as well.
  const { key } = useLocation();
  const program = place?.program;
  /** For its name. The sync that takes a program away says so too, and the window shows the same words only once. */
  const shown = useRef<CustomProgram>(undefined);
  useEffect(() => {
    if (program) shown.current = program;
    if (!problem) return undefined;
    // Not at once: a screen that the user is leaving anyway has nothing to say.
    const timer = setTimeout(() => {
      // Nor has one whose program they have deleted or left themselves.
      if (helper.getCustomProgram(uid)?.isMarkedForDeletion()) return goBackToCustomTraining(app, navigate);
      const gone = shown.current?.uid === uid ? shown.current : undefined;
      displaySimpleSnack(explainProblem(app, problem, gone));
      const list = getDrillListPath(app, uid, problem === "chapter" ? undefined : chapter);
      navigate(problem === "program" ? getCustomTrainingPath(app) : list, { replace: true });
    });
    return () => clearTimeout(timer);
  }, [app, helper, uid, chapter, program, problem, key, navigate]);
  return problem ? undefined : place;
}
