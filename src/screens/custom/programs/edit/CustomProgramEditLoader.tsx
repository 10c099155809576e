import { useState } from "react";
import { useParams } from "react-router";
import type { AppId } from "../../../../core/AppId";
import { useAppRoute } from "../../../../frame/navigation/useAppRoute";
import { getCustomProgramHelper } from "../../../../training/programs/customProgramHelpers";
import { NoSuchPage } from "../../../NoSuchPage";
import { CreatorOnly } from "../CreatorOnly";
import { useProgramPlace } from "../useProgramPlace";
import { CustomProgramEdit } from "./CustomProgramEdit";

/** The editor of a new program or, where the route names a uid, of that one. */
export function CustomProgramEditLoader({ app }: { app: AppId }) {
  useAppRoute();
  const { uid } = useParams();
  return uid ? <EditorIfHeld key={uid} app={app} uid={uid} /> : <CustomProgramEdit app={app} />;
}

function EditorIfHeld({ app, uid }: { app: AppId; uid: string }) {
  // Asked once: when the program goes while it is being edited, the user is told.
  const [isHeld] = useState(() => getCustomProgramHelper(app).getCustomProgram(uid) !== undefined);
  return isHeld ? <Editor app={app} uid={uid} /> : <NoSuchPage />;
}

function Editor({ app, uid }: { app: AppId; uid: string }) {
  const place = useProgramPlace(app, { uid });
  if (!place) return null;
  return (
    <CreatorOnly app={app} place={place}>
      <CustomProgramEdit app={app} program={place.program} />
    </CreatorOnly>
  );
}
