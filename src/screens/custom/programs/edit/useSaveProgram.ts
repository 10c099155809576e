import { useRef } from "react";
import type { AppId } from "../../../../core/AppId";
import { useConfirmDialog } from "../../../../frame/dialogs/useConfirmDialog";
import { useAppNavigate } from "../../../../frame/navigation/useAppNavigate";
import { useTexts } from "../../../../frame/useTexts";
import {
  costsResults,
  storeCustomProgramFormValues,
  type ProgramForm,
} from "../../../../training/programs/programForm";
import { createCustomProgram, updateCustomProgram } from "../../../../training/programs/saveProgramForm";
import { goBackToProgram } from "../goBack";
import { getProgramPath } from "../../../../frame/navigation/programPaths";
import { getCustomProgramHelper } from "../../../../training/programs/customProgramHelpers";

/** Gives the way to save the form, as the program `uid` or as a new one, and to leave the editor. */
export function useSaveProgram(app: AppId, uid: string | undefined): (form: ProgramForm) => Promise<void> {
  const { getString } = useTexts(app);
  const navigate = useAppNavigate();
  const confirm = useConfirmDialog(app);
  // The editor stays for a moment after saving, and a double click would make two programs.
  const savedForm = useRef("");
  const helper = getCustomProgramHelper(app);

  const update = (programUid: string, form: ProgramForm) => {
    const hadChapters = helper.getCustomProgram(programUid)?.withChapters;
    updateCustomProgram(helper, programUid, form);
    // The screen before may be that of a chapter which is no more.
    if (form.withChapters !== hadChapters) goBackToProgram(app, programUid, navigate);
    else navigate(-1);
  };

  return async (form) => {
    if (savedForm.current === JSON.stringify(form)) return;
    const program = uid && helper.getCustomProgram(uid);
    if (program && costsResults(program, form)) {
      const isConfirmed = await confirm({
        title: getString("custom_program_save_warning_title", "custom_training"),
        text: getString("custom_program_save_warning_text", "custom_training"),
        confirmLabel: getString("dialog_save", "custom_training"),
      });
      if (!isConfirmed) return;
    }
    savedForm.current = JSON.stringify(form);
    storeCustomProgramFormValues(app, form);
    if (uid) update(uid, form);
    else navigate(getProgramPath(app, createCustomProgram(helper, form)), { replace: true });
  };
}
