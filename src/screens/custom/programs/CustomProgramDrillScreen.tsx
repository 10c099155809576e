import { useLayoutEffect, useState } from "react";
import { Navigate, useLocation, useParams } from "react-router";
import type { AppId } from "../../../core/AppId";
import type { CustomProgram } from "../../../drills/custom/CustomProgram";
import type { CustomProgramDrill } from "../../../drills/custom/CustomProgramDrill";
import type { CustomProgramDrillProps } from "../../../drills/DrillProps";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import type { ProgramPlace } from "../../../training/programs/checkForIntegrity";
import { isInEditMode } from "../../../training/programs/editMode";
import { isChapterUnlocked } from "../../../training/programs/programProgress";
import { Drill } from "../../drills/Drill";
import { getProgramDrillProps } from "./getProgramDrillProps";
import { getDrillListPath } from "../../../frame/navigation/programPaths";
import { getCustomProgramHelper } from "../../../training/programs/customProgramHelpers";
import { useProgramPlace } from "./useProgramPlace";

/** Plays the drill of a program that the address names. */
export function CustomProgramDrillScreen({ app }: { app: AppId }) {
  useAppRoute();
  const { pathname, key } = useLocation();
  // The next run, also a restart, gets what a sync has made of the drill.
  return <Visit key={`${pathname} ${key}`} app={app} />;
}

/** Looks the drill up once: whatever its creator does meanwhile, run and results stay until the user leaves them. */
function Visit({ app }: { app: AppId }) {
  const [place, setPlace] = useState<ProgramPlace>();
  if (!place?.drill) return <Lookup app={app} onFound={setPlace} />;
  return <Run app={app} program={place.program} drill={place.drill} />;
}

function Lookup({ app, onFound }: { app: AppId; onFound: (place: ProgramPlace) => void }) {
  const place = useProgramPlace(app, useParams(), true);
  useLayoutEffect(() => {
    if (place) onFound(place);
  }, [place, onFound]);
  return null;
}

function Run({ app, program, drill }: { app: AppId; program: CustomProgram; drill: CustomProgramDrill }) {
  const [props] = useState(() => getProgramDrillProps(app, program, drill));
  // The history still leads to drills that a reset of the scores has locked again.
  const [isOpen] = useState(() => mayBePlayed(props));
  if (isOpen) return <Drill {...props} />;
  return <Navigate to={getDrillListPath(app, program.uid, props.customProgramChapter?.uid)} replace />;
}

/** In edit mode the creator can try out every drill. */
function mayBePlayed({ app, customProgram: program, customProgramChapter: chapter }: CustomProgramDrillProps): boolean {
  const helper = getCustomProgramHelper(app);
  if (!chapter || (isInEditMode(app) && helper.getEditableProgram(program.uid))) return true;
  return isChapterUnlocked(program, chapter, helper.getScores(program.uid));
}
