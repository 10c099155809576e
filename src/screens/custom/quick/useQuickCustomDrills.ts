import { useEffect, useMemo, useState } from "react";
import { useStore } from "zustand";
import type { AppId } from "../../../core/AppId";
import { ErrorHandler } from "../../../core/errors/ErrorHandler";
import { ErrorType } from "../../../core/errors/ErrorType";
import { getAppDataStore } from "../../../core/stores/AppDataStore";
import { SlotNumber } from "../../../core/stores/SlotNumber";
import { loadQuickCustomDrills } from "../../../drills/custom/loadQuickCustomDrills";
import { QuickCustomDrillsHelper } from "../../../drills/custom/QuickCustomDrillsHelper";

interface QuickCustomDrills {
  /** Of the drills that have been read. A new order and a deletion show at once, before anything is read again. */
  readonly uids: readonly string[];
  readonly strings: ReadonlyMap<string, string>;
  readonly isEmpty: boolean;
  readonly hasFailed: boolean;
}

/** Follows the drills of an app, whoever changes them. */
export function useQuickCustomDrills(app: AppId): QuickCustomDrills {
  const listText = useStore(getAppDataStore(app), (state) => state.customDrills);
  const lastSave = useStore(getAppDataStore(app), (state) => state.customDrills_lastSave);
  // A sync that brings back what the database has lost changes nothing else.
  const dataUID = useStore(
    getAppDataStore(app),
    (state) => state.cloudSyncState.slots[SlotNumber.QuickDrills]?.dataUID,
  );
  const [strings, setStrings] = useState<ReadonlyMap<string, string>>(new Map());
  const [hasFailed, setHasFailed] = useState(false);
  useEffect(() => {
    let isWanted = true;
    loadQuickCustomDrills(app).then(
      (loaded) => {
        if (!isWanted) return;
        setStrings(loaded);
        setHasFailed(loaded.size === 0);
      },
      (thrownError: unknown) => {
        if (!isWanted) return;
        setHasFailed(true);
        ErrorHandler.onError({ type: ErrorType.General, fatal: false, thrownError });
      },
    );
    return () => {
      isWanted = false;
    };
  }, [app, listText, lastSave, dataUID]);
  const uids = useMemo(
    () => QuickCustomDrillsHelper.getQuickCustomDrills(app, listText).filter((uid) => strings.has(uid)),
    [app, listText, strings],
  );
  return { uids, strings, isEmpty: listText === "", hasFailed };
}
