import { useRef } from "react";
import type { TextKey } from "../../../core/texts/TextKey";
import type { CustomDrill } from "../../../drills/custom/CustomDrill";
import { reportStorageFailure } from "../../../drills/custom/reportStorageFailure";
import { TwoButtonAlertDialog } from "../../../frame/dialogs/TwoButtonAlertDialog";
import { useDialog } from "../../../frame/dialogs/useDialog";
import { useIsMounted } from "../../../frame/useIsMounted";
import { useTexts } from "../../../frame/useTexts";
import type { EditorTarget } from "../../../training/editor/EditorTarget";

/**
 * Gives the way to save the working copy, asking first when that costs scores. `goOn` runs once the drill is stored or
 * the user has given up the change; not when the question was dismissed, nor when storing failed.
 */
export function useSaveCustomDrill(
  target: EditorTarget,
): (drill: CustomDrill, goOn: (drill: CustomDrill) => void) => void {
  const { app } = target;
  const { getString } = useTexts(app);
  const [uid, open, close] = useDialog();
  const isMounted = useIsMounted();
  // A second click while the drill is being stored would go back a second time.
  const isSaving = useRef(false);

  /** Undefined when the dialog is dismissed. */
  const ask = (textKey: TextKey<"custom_training">) =>
    new Promise<boolean | undefined>((resolve) => {
      const answer = (shouldSave: boolean) => () => {
        resolve(shouldSave);
        close(uid);
      };
      const children = (
        <TwoButtonAlertDialog
          title={getString("custom_program_drill_save_warning_title", "custom_training")}
          text={getString(textKey, "custom_training")}
          leftButtonLabel={getString("custom_drill_discard_changes", "custom_training")}
          leftButtonHandler={answer(false)}
          rightButtonLabel={getString("dialog_save", "custom_training")}
          rightButtonHandler={answer(true)}
        />
      );
      open({ uid, children, onClose: () => resolve(undefined) });
    });

  const save = async (drill: CustomDrill, goOn: (drill: CustomDrill) => void) => {
    let isDismissed = false;
    await target.save(drill, async (textKey) => {
      const answer = isMounted.current ? await ask(textKey) : undefined;
      isDismissed = answer === undefined;
      return answer === true;
    });
    if (!isDismissed && isMounted.current) goOn(drill);
  };

  return (drill, goOn) => {
    if (isSaving.current) return;
    isSaving.current = true;
    save(drill, goOn)
      .catch((thrownError: unknown) => reportStorageFailure(app, thrownError))
      .finally(() => (isSaving.current = false));
  };
}
