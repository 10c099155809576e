import { useRef } from "react";
import type { AppId } from "../../../../core/AppId";
import { useConfirmDialog } from "../../../../frame/dialogs/useConfirmDialog";
import { useAppNavigate } from "../../../../frame/navigation/useAppNavigate";
import { useTexts } from "../../../../frame/useTexts";
import {
  costsChapters,
  costsResults,
  storeCustomProgramFormValues,
  type ProgramForm,
} from "../../../../training/programs/programForm";
import { createCustomProgram, updateCustomProgram } from "../../../../training/programs/saveProgramForm";
import { goBackToProgram } from "../goBack";
import { getProgramPath } from "../../../../frame/navigation/programPaths";
import { getCustomProgramHelper } from "../../../../training/programs/customProgramHelpers";

/**
 * Gives the way to save the form, as the program `uid` or as a new one, and to leave the editor. Of a program that is
 * there already, only `changes` are saved.
 */
export function useSaveProgram(app: AppId, uid: string | undefined) {
  const { getString } = useTexts(app);
  const navigate = useAppNavigate();
  const confirm = useConfirmDialog(app);
  // The editor stays for a moment after saving, and a double click would make two programs.
  const savedForm = useRef("");
  const helper = getCustomProgramHelper(app);

  const update = (programUid: string, changes: Partial<ProgramForm>) => {
    const hasChapters = () => helper.getCustomProgram(programUid)?.withChapters;
    const hadChapters = hasChapters();
    updateCustomProgram(helper, programUid, changes);
    // The screen before may be that of a chapter which is no more.
    if (hasChapters() !== hadChapters) goBackToProgram(app, programUid, navigate);
    else navigate(-1);
  };

  const confirmLosses = async (form: ProgramForm) => {
    const program = uid && helper.getCustomProgram(uid);
    if (!program) return true;
    const losses: string[] = [];
    if (costsChapters(program, form)) losses.push(getString("custom_program_chapters_warning_text", "custom_training"));
    if (costsResults(program, form)) losses.push(getString("custom_program_save_warning_text", "custom_training"));
    if (losses.length === 0) return true;
    return confirm({
      title: getString("custom_program_save_warning_title", "custom_training"),
      text: losses.join("\n\n"),
      confirmLabel: getString("dialog_save", "custom_training"),
    });
  };

  return async (form: ProgramForm, changes: Partial<ProgramForm>): Promise<void> => {
    if (savedForm.current === JSON.stringify(form) || !(await confirmLosses(form))) return;
    savedForm.current = JSON.stringify(form);
    storeCustomProgramFormValues(app, form);
    if (uid) update(uid, changes);
    else navigate(getProgramPath(app, createCustomProgram(helper, form)), { replace: true });
  };
}
