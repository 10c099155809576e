import type { ReactNode } from "react";
import { Navigate } from "react-router";
import type { AppId } from "../../../core/AppId";
import type { ProgramPlace } from "../../../training/programs/checkForIntegrity";
import { getDrillListPath } from "../../../frame/navigation/programPaths";
import { useCustomPrograms } from "./useCustomPrograms";

interface CreatorOnlyProps {
  app: AppId;
  place: ProgramPlace;
  children: ReactNode;
}

/** Around an editor. A member who comes to its address is taken to the list, not left to work on what cannot be saved. */
export function CreatorOnly({ app, place: { program, chapter }, children }: CreatorOnlyProps) {
  if (useCustomPrograms(app).getEditableProgram(program.uid)) return children;
  return <Navigate to={getDrillListPath(app, program.uid, chapter?.uid)} replace />;
}
