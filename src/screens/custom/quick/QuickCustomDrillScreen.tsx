import { useCallback, useEffect, useEffectEvent, useState } from "react";
import { useParams } from "react-router";
import { useStore } from "zustand";
import { App } from "../../../app/App";
import type { AppId } from "../../../core/AppId";
import { DrillMode } from "../../../core/DrillMode";
import { ErrorHandler } from "../../../core/errors/ErrorHandler";
import { ErrorType } from "../../../core/errors/ErrorType";
import { MenuAction } from "../../../core/menuActions";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { TransientStore } from "../../../core/stores/TransientStore";
import { CustomDrill } from "../../../drills/custom/CustomDrill";
import { hasSameTask } from "../../../drills/custom/hasSameTask";
import { QuickCustomDrillsHelper } from "../../../drills/custom/QuickCustomDrillsHelper";
import { useMenuAction } from "../../../frame/contextMenu/useMenuAction";
import { useAppNavigate } from "../../../frame/navigation/useAppNavigate";
import { useAppRoute } from "../../../frame/navigation/useAppRoute";
import { Spinner } from "../../../frame/Spinner";
import { Drill } from "../../drills/Drill";
import { EditorLayout } from "../editor/EditorLayout";
import { getCustomTrainingPath } from "../../../frame/navigation/getCustomTrainingPath";

interface FoundDrill {
  readonly drill: CustomDrill;
  readonly isStored: boolean;
}

/** Every path but those on which a quick custom drill is played or edited. */
const outsideOfTheDrill = /^(?!.*\/quickcustomdrill\/)/;

/** Plays a drill of the list, or one that has just left the editor and is not saved yet. */
export function QuickCustomDrillScreen({ app }: { app: AppId }) {
  useAppRoute();
  const uid = useParams().uid!;
  return <PlayedDrill key={`${app} ${uid}`} app={app} uid={uid} />;
}

function PlayedDrill({ app, uid }: { app: AppId; uid: string }) {
  const navigate = useAppNavigate();
  const [found, setFound] = useState<FoundDrill>();
  const [wasSavedHere, setWasSavedHere] = useState(false);

  const leave = useEffectEvent(() => navigate(getCustomTrainingPath(app), { replace: true }));
  useEffect(() => {
    let isWanted = true;
    findDrill(app, uid).then(
      (result) => isWanted && (result ? setFound(result) : leave()),
      (thrownError: unknown) => ErrorHandler.onError({ type: ErrorType.General, fatal: true, thrownError }),
    );
    return () => {
      isWanted = false;
    };
  }, [app, uid]);

  const lastSave = useStore(getAppDataStore(app), (state) => state.customDrills_lastSave);
  useEffect(() => {
    if (found) void takeStoredScore(found.drill, uid);
  }, [found, uid, lastSave]);

  const save = useCallback(async () => {
    await QuickCustomDrillsHelper.save(app, found!.drill, uid);
    TransientStore.dispatch({ type: "SetUnsavedQuickCustomDrill", payload: { app, uid } });
    setWasSavedHere(true);
  }, [app, uid, found]);

  // Once the drill is saved, "back" also passes over the editor that lies before it in the history.
  useMenuAction((action) => {
    if (action !== MenuAction.Back || !wasSavedHere) return false;
    App.navigateBackUntilMatchingOrNotMatching(navigate, outsideOfTheDrill);
    return true;
  });

  if (!found) {
    return (
      <EditorLayout app={app}>
        <Spinner />
      </EditorLayout>
    );
  }
  return (
    <Drill
      app={app}
      type={DrillMode.QuickCustomDrill}
      quickCustomDrill={found.drill}
      quickCustomDrillUid={uid}
      isUnsavedQuickCustomDrill={!found.isStored && !wasSavedHere}
      saveQuickCustomDrill={save}
    />
  );
}

/** A sync may bring a better score while the drill is open. That is then the one to beat. */
async function takeStoredScore(drill: CustomDrill, uid: string): Promise<void> {
  const stored = await QuickCustomDrillsHelper.getQuickCustomDrill(drill.app, uid).catch(() => undefined);
  const score = stored && hasSameTask(stored, drill) ? stored.getProperty("score", -1) : -1;
  if (score > drill.getProperty("score", -1)) drill.setProperty("score", score);
}

async function findDrill(app: AppId, uid: string): Promise<FoundDrill | undefined> {
  try {
    return { drill: await QuickCustomDrillsHelper.getQuickCustomDrill(app, uid), isStored: true };
  } catch {
    const unsaved = TransientStore.getState()[app].unsavedQuickCustomDrills[uid];
    return unsaved ? { drill: new CustomDrill(app, unsaved), isStored: false } : undefined;
  }
}
