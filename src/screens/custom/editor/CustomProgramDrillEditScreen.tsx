import { useState } from "react";
import { useLocation, useParams } from "react-router";
import type { AppId } from "../../../core/AppId";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { createProgramDrillTarget } from "../../../training/editor/programDrillTarget";
import type { ProgramPlace } from "../../../training/programs/checkForIntegrity";
import { getCustomProgramHelper } from "../../../training/programs/customProgramHelpers";
import { CreatorOnly } from "../programs/CreatorOnly";
import { useProgramPlace } from "../programs/useProgramPlace";
import { CustomDrillEdit } from "./CustomDrillEdit";

/** The editor of a new drill of a program or, where the route names a drill, of that one. */
export function CustomProgramDrillEditScreen({ app }: { app: AppId }) {
  useAppRoute();
  const { pathname } = useLocation();
  const place = useProgramPlace(app, useParams(), true);
  if (!place) return null;
  return (
    <CreatorOnly app={app} place={place}>
      <Editor key={pathname} app={app} place={place} />
    </CreatorOnly>
  );
}

function Editor({ app, place }: { app: AppId; place: ProgramPlace }) {
  const [target] = useState(() => createProgramDrillTarget(getCustomProgramHelper(app), place));
  return <CustomDrillEdit target={target} />;
}
