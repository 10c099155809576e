/*
 * Makes the rows that erase something. Each is described by its texts, its warnings and the
 * function that does the work; resetRow turns that into a component which asks every warning in
 * turn and calls the function once all are confirmed. The number of warnings is thus the number of
 * confirmations: one for tutorials and custom drills, two for scores and progression.
 */
import { resetCustomDrills, resetProgression, resetScoresAndStars, resetTutorials } from "../../../app/resets";
import type { AppId } from "../../../core/AppId";
import type { TextKey } from "../../../core/texts/TextKey";
import { sleep } from "../../../core/utils/time";
import { ClickableOption } from "../../../frame/options/ClickableOption";
import { useTexts } from "../../../frame/useTexts";
import type { SettingRow } from "../SettingSection";
import { nextDialogDelayMs, useConfirmDialog } from "../../../frame/dialogs/useConfirmDialog";

interface ResetDescription {
  title: TextKey<"settings">;
  summary: TextKey<"settings">;
  warningTitle: TextKey<"settings">;
  /** They are confirmed one after the other. */
  warnings: readonly TextKey<"settings">[];
  /**
   * The label of the confirming button, the same in each question of a row.
   */
  button: "dialog_reset" | "dialog_delete";
  /**
   * May be asynchronous; it is awaited either way.
   */
  reset: (app: AppId) => void | Promise<void>;
}

/**
 * Meant to be called at module level, so that the component it returns stays the same between
 * renders. An empty list of warnings would lead straight to the reset.
 */
function resetRow({ title, summary, warningTitle, warnings, button, reset }: ResetDescription): SettingRow<AppId> {
  return function ResetOption({ app }) {
    const { getString } = useTexts(app);
    const confirm = useConfirmDialog(app);
    const askAndReset = async () => {
      const question = { title: getString(warningTitle, "settings"), confirmLabel: getString(button, "dialogs") };
      for (const [step, warning] of warnings.entries()) {
        // Leaves a pause between two dialogs, but none before the first. With two warnings the
        // order is question, pause, question, reset.
        if (step > 0) await sleep(nextDialogDelayMs);
        // One refusal ends the whole sequence, even after earlier warnings were confirmed, and
        // nothing has been erased by then.
        if (!(await confirm({ ...question, text: getString(warning, "settings") }))) return;
      }
      await reset(app);
    };
    return (
      <ClickableOption
        title={getString(title, "settings")}
        description={getString(summary, "settings")}
        onClick={() => void askAndReset()}
      />
    );
  };
}

export const ResetTutorialsOption = resetRow({
  title: "pref_reset_tutorials",
  summary: "pref_reset_tutorials_summary",
  warningTitle: "pref_reset_warning_tutorials_title",
  warnings: ["pref_reset_warning_tutorials"],
  button: "dialog_reset",
  reset: resetTutorials,
});

/**
 * Two warnings, so a single click on the delete button is not enough to lose the scores.
 */
export const ResetScoresAndStarsOption = resetRow({
  title: "pref_reset_scores_and_stars",
  summary: "pref_reset_scores_and_stars_summary",
  warningTitle: "pref_reset_warning_scores_and_stars_title",
  warnings: ["pref_reset_warning_scores_and_stars_1", "pref_reset_warning_scores_and_stars_2"],
  button: "dialog_delete",
  reset: resetScoresAndStars,
});

/** Only Zavelin locks its drills. */
export const ResetProgressionOption: SettingRow<AppId.ZAV> = resetRow({
  title: "pref_reset_progression",
  summary: "pref_reset_progression_summary",
  warningTitle: "pref_reset_warning_progression_title",
  warnings: ["pref_reset_warning_progression_1", "pref_reset_warning_progression_2"],
  button: "dialog_reset",
  reset: resetProgression,
});

/**
 * Custom drills are erased by their own row; the row for scores and stars calls a different
 * function.
 */
export const ResetCustomDrillsOption = resetRow({
  title: "pref_reset_custom_drills",
  summary: "pref_reset_custom_drills_summary",
  warningTitle: "pref_reset_warning_custom_drills_title",
  warnings: ["pref_reset_warning_custom_drills"],
  button: "dialog_reset",
  reset: resetCustomDrills,
});
