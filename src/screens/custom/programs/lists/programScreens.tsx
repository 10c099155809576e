import { useEffect, useMemo, type ReactNode } from "react";
import { useParams } from "react-router";
import type { AppId } from "../../../../core/AppId";
import { useAppNavigate } from "../../../../frame/navigation/useAppNavigate";
import { useAppRoute } from "../../../../frame/navigation/useAppRoute";
import { checkForIntegrity, type ProgramPlace } from "../../../../training/programs/checkForIntegrity";
import { goBackToCustomTraining, goBackToProgram } from "../goBack";
import { useCustomPrograms } from "../useCustomPrograms";
import { useProgramPlace } from "../useProgramPlace";
import { CustomProgramChapterList } from "./CustomProgramChapterList";
import { CustomProgramDrillList } from "./CustomProgramDrillList";

export function CustomProgramScreen({ app }: { app: AppId }) {
  const draw = ({ program }: ProgramPlace) =>
    program.withChapters ? (
      <CustomProgramChapterList key={program.uid} app={app} program={program} />
    ) : (
      <CustomProgramDrillList key={program.uid} app={app} place={{ program }} />
    );
  return useArrival(app) && <WhileThere app={app} draw={draw} />;
}

export function CustomProgramChapterScreen({ app }: { app: AppId }) {
  const draw = (place: ProgramPlace) => <CustomProgramDrillList key={place.chapter?.uid} app={app} place={place} />;
  return useArrival(app) && <WhileThere app={app} draw={draw} />;
}

/**
 * Reports the route, and answers whether what it names was there when the user came. The history still leads to
 * programs and chapters that have been deleted: those are passed over without a word.
 */
function useArrival(app: AppId): boolean {
  useAppRoute();
  const navigate = useAppNavigate();
  const helper = useCustomPrograms(app);
  const { uid = "", chapter } = useParams();
  const problem = useMemo(() => checkForIntegrity(helper, { uid, chapter }).problem, [helper, uid, chapter]);
  useEffect(() => {
    if (!problem) return undefined;
    const timer = setTimeout(() => {
      if (problem === "program") goBackToCustomTraining(app, navigate);
      else goBackToProgram(app, uid, navigate);
    });
    return () => clearTimeout(timer);
  }, [app, uid, problem, navigate]);
  return !problem;
}

/** Draws a program or chapter for as long as it exists. If it goes while the user looks at it, they are told why. */
function WhileThere({ app, draw }: { app: AppId; draw: (place: ProgramPlace) => ReactNode }) {
  const place = useProgramPlace(app, useParams());
  return place && draw(place);
}
