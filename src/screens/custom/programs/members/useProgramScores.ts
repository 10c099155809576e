import { useEffect, useEffectEvent, useRef, useState } from "react";
import { fetchProgramScores, type ProgramScores } from "../../../../account/leaderboards/fetchProgramScores";
import { syncAfterChange } from "../../../../account/sync/syncAfterChange";
import { App } from "../../../../app/App";
import type { AppId } from "../../../../core/AppId";
import { closeSnack, displaySnack, type SnackKey } from "../../../../core/snacks";
import { getSyncStatus } from "../../../../core/stores/syncMarks";
import { getFullSyncTypeForApp } from "../../../../core/SyncType";
import { useIsMounted } from "../../../../frame/useIsMounted";
import { useTexts } from "../../../../frame/useTexts";
import type { ProgramPlace } from "../../../../training/programs/checkForIntegrity";

/** Loads a leaderboard when its screen opens. For one board only: another needs a new component. */
export function useProgramScores(app: AppId, place: ProgramPlace, memberUid?: number) {
  const { getString } = useTexts(app);
  const [scores, setScores] = useState<ProgramScores>();
  const [isLoading, setIsLoading] = useState(true);
  const [failure, setFailure] = useState<string>();
  const isMounted = useIsMounted();
  const isUnderWay = useRef(false);
  const offerToRetry = useRef<SnackKey>(undefined);

  const withdrawOffer = () => offerToRetry.current !== undefined && closeSnack(offerToRetry.current);
  const end = (error?: string) => {
    isUnderWay.current = false;
    setIsLoading(false);
    if (!error || !isMounted.current) return;
    // Without earlier results to look at, the screen itself tells what has happened for as long as it is so.
    if (!scores) return setFailure(error);
    offerToRetry.current = displaySnack(error, getString("dialog_retry", "dialogs"), () => void load(true));
  };
  const load = async (forceSync: boolean): Promise<void> => {
    if (isUnderWay.current) return;
    isUnderWay.current = true;
    setIsLoading(true);
    setFailure(undefined);
    withdrawOffer();
    // Without a sync the board would lack the user's last result, or the server might not know the program at all.
    const needsSync = forceSync || getSyncStatus().isSyncingData || place.program.hasUnsentChanges();
    if (needsSync && !(await syncAfterChange(App.getAPIHelper(), getFullSyncTypeForApp(app)))) {
      return end(getString("error_api_general_short", "dialogs"));
    }
    if (!isMounted.current) return;
    try {
      setScores(await fetchProgramScores(app, place, memberUid));
      end();
    } catch {
      end(getString("error_scores", "general"));
    }
  };

  const open = useEffectEvent(() => void load(false));
  const leave = useEffectEvent(withdrawOffer);
  useEffect(() => {
    open();
    return () => void leave();
  }, []);
  return { scores, isLoading, failure, load: (forceSync: boolean) => void load(forceSync) };
}
