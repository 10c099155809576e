import { useEffect, useState } from "react";
import { Navigate, NavigationType, useLocation, useNavigate, useNavigationType, useParams } from "react-router";
import { App } from "../../../app/App";
import type { AppId } from "../../../core/AppId";
import { ErrorHandler } from "../../../core/errors/ErrorHandler";
import { ErrorType } from "../../../core/errors/ErrorType";
import { TransientStore } from "../../../core/stores/TransientStore";
import { getUID } from "../../../core/utils/uids";
import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { Spinner } from "../../../frame/Spinner";
import { CustomDrillEditStep } from "../../../training/editor/CustomDrillEditStep";
import type { EditorTarget } from "../../../training/editor/EditorTarget";
import { createUnsavedTarget, loadQuickDrillTarget } from "../../../training/editor/quickDrillTarget";
import { getCustomTrainingPath } from "../../../frame/navigation/getCustomTrainingPath";
import { CustomDrillEdit } from "./CustomDrillEdit";
import { EditorLayout } from "./EditorLayout";

/** Marks the entry of the history that an unsaved drill leaves behind on its way to being played. */
const onTheWayToPlay = "onTheWayToPlay";

const getPlayPath = (app: AppId, uid: string) => getCustomTrainingPath(app, "quickcustomdrill", uid);

/** The editor of a new quick custom drill or, where the route names a uid, of that one. */
export function QuickCustomDrillEditScreen({ app }: { app: AppId }) {
  useAppRoute();
  const { uid } = useParams();
  const location = useLocation();
  const navigate = useNavigate();

  // In two moves, so that Back from the drill leads to its options. The second waits until the first has been reported.
  const isPassing = useNavigationType() === NavigationType.Replace && location.state === onTheWayToPlay;
  useEffect(() => {
    if (isPassing && uid) void navigate(getPlayPath(app, uid));
  }, [isPassing, app, uid, navigate]);
  const playUnsaved = (drill: CustomDrill) => {
    const payload = { app, uid: uid ?? getUID(), value: drill.getString() };
    TransientStore.dispatch({ type: "SetUnsavedQuickCustomDrill", payload });
    void navigate(`${getPlayPath(app, payload.uid)}/edit`, { replace: true, state: onTheWayToPlay });
  };

  if (isPassing) return <EditorLayout app={app} />;
  // The router keeps this screen from one of its paths to the next, and each needs an editor of its own.
  if (uid) return <ExistingDrillEditor key={location.pathname} {...{ app, uid, playUnsaved }} />;
  return <CustomDrillEdit key={location.pathname} target={createUnsavedTarget(app)} onFinished={playUnsaved} />;
}

interface ExistingDrillEditorProps {
  app: AppId;
  uid: string;
  playUnsaved: (drill: CustomDrill) => void;
}

function ExistingDrillEditor({ app, uid, playUnsaved }: ExistingDrillEditorProps) {
  const location = useLocation();
  const [isBackFromPlaying] = useState(() => App.getPreviousLocation(location)?.pathname === getPlayPath(app, uid));
  const [loaded, setLoaded] = useState<{ target?: EditorTarget }>();
  useEffect(() => {
    loadQuickDrillTarget(app, uid).then(
      (target) => setLoaded({ target }),
      (thrownError: unknown) => ErrorHandler.onError({ type: ErrorType.General, fatal: true, thrownError }),
    );
  }, [app, uid]);

  if (!loaded) {
    return (
      <EditorLayout app={app}>
        <Spinner />
      </EditorLayout>
    );
  }
  const { target } = loaded;
  // The history still leads to drills that have been deleted, and to unsaved ones that a reload has taken.
  if (!target) return <Navigate to={getCustomTrainingPath(app)} replace />;
  return (
    <CustomDrillEdit
      target={target}
      firstStep={isBackFromPlaying ? CustomDrillEditStep.Options : undefined}
      onFinished={target.isStored ? undefined : playUnsaved}
    />
  );
}
