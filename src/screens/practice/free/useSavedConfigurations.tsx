import { type ReactNode } from "react";
import { AppId } from "../../../core/AppId";
import { ErrorHandler } from "../../../core/errors/ErrorHandler";
import { ErrorType } from "../../../core/errors/ErrorType";
import { displaySimpleSnack } from "../../../core/snacks";
import type { TextKey } from "../../../core/texts/TextKey";
import { describeCopy } from "../../../drills/kiv/freePractice/copyOfConfiguration";
import type { FreePracticeRun } from "../../../drills/kiv/freePractice/FreePracticeRun";
import { loadPiece, type UndoLoading } from "../../../drills/kiv/freePractice/loadPiece";
import {
  deleteFreePracticeConfigurations,
  getLastSavedOrLoaded,
  listSavedConfigurations,
  type SavedConfiguration,
  storeFreePracticeConfiguration,
} from "../../../drills/kiv/freePractice/savedConfigurations";
import { useDialog } from "../../../frame/dialogs/useDialog";
import { useIsMounted } from "../../../frame/useIsMounted";
import { useTexts } from "../../../frame/useTexts";
import { DeleteDialog, LoadDialog, SaveDialog } from "./configurationDialogs";
import type { UndoOffers } from "./useUndoOffers";

/** Gives the ways to save, load and delete configurations: each asks in a dialog and tells how it went. */
export function useSavedConfigurations(run: FreePracticeRun, undoOffers: UndoOffers) {
  const { getString } = useTexts(AppId.KIV);
  const isMounted = useIsMounted();
  const [uid, open, close] = useDialog();

  const closeDialog = () => close(uid);
  const show = (children: ReactNode) => open({ uid, minWidth: 440, children });
  const tell = (key: TextKey<"free_practice">) => displaySimpleSnack(getString(key, "free_practice"));
  const carryOut = <Result,>(
    work: Promise<Result>,
    onDone: (result: Result) => void,
    failureKey: TextKey<"free_practice">,
  ) => {
    closeDialog();
    work.then(onDone, (thrownError: unknown) => {
      tell(failureKey);
      ErrorHandler.onError({ type: ErrorType.General, fatal: false, thrownError });
    });
  };

  const save = (name: string) => {
    // The staff that is being written on belongs to what the user sees and saves.
    run.finishStaffEditing();
    carryOut(
      storeFreePracticeConfiguration(run.configuration, name),
      (kept) =>
        kept === name
          ? tell("free_practice_configuration_saved_message")
          : displaySimpleSnack(describeCopy(name, kept)),
      "free_practice_save_error",
    );
  };
  const showOtherPiece = (arrival: Promise<UndoLoading | undefined>) =>
    carryOut(
      arrival,
      (undo) => {
        if (!isMounted.current) return;
        // Its sounds may be other ones.
        run.player.open();
        undoOffers.end();
        if (!undo) return;
        undoOffers.add(getString("free_practice_staves_replaced_message", "free_practice"), () =>
          showOtherPiece(undo()),
        );
      },
      "free_practice_load_error",
    );
  const load = (chosen: string) => showOtherPiece(loadPiece(run, chosen));
  const remove = (chosen: string[]) =>
    carryOut(
      deleteFreePracticeConfigurations(chosen),
      () => tell("free_practice_configurations_deleted_message"),
      "free_practice_delete_error",
    );

  const showList = (getDialog: (saved: SavedConfiguration[]) => ReactNode) => {
    const saved = listSavedConfigurations();
    if (saved.length > 0) show(getDialog(saved));
    else tell("free_practice_no_configuration_found");
  };
  return {
    openSave: () =>
      show(<SaveDialog defaultName={getLastSavedOrLoaded()?.name ?? ""} onCancel={closeDialog} onAnswer={save} />),
    openLoad: () => showList((saved) => <LoadDialog saved={saved} onCancel={closeDialog} onAnswer={load} />),
    openDelete: () => showList((saved) => <DeleteDialog saved={saved} onCancel={closeDialog} onAnswer={remove} />),
  };
}
