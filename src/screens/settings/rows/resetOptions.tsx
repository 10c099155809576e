import { resetCustomDrills, resetProgression, resetScoresAndStars, resetTutorials } from "../../../app/resets";
import type { AppId } from "../../../core/AppId";
import { sleep } from "../../../core/utils/time";
import { ClickableOption } from "../../../frame/options/ClickableOption";
import { useTexts } from "../../../frame/useTexts";
import type { SettingRow } from "../SettingSection";
import { nextDialogDelayMs, useConfirmDialog } from "../../../frame/dialogs/useConfirmDialog";

interface ResetDescription {
  /** The word for it in the keys of its texts. */
  subject: string;
  /** Keys of the texts that are confirmed one after the other. */
  warnings: readonly string[];
  button: "dialog_reset" | "dialog_delete";
  reset: (app: AppId) => void | Promise<void>;
}

function resetRow({ subject, warnings, button, reset }: ResetDescription): SettingRow<AppId> {
  return function ResetOption({ app }) {
    const { getString } = useTexts(app);
    const confirm = useConfirmDialog(app);
    const askAndReset = async () => {
      const title = getString(`pref_reset_warning_${subject}_title`, "settings");
      const confirmLabel = getString(button, "dialogs");
      for (const [step, warning] of warnings.entries()) {
        if (step > 0) await sleep(nextDialogDelayMs);
        if (!(await confirm({ title, text: getString(warning, "settings"), confirmLabel }))) return;
      }
      await reset(app);
    };
    return (
      <ClickableOption
        title={getString(`pref_reset_${subject}`, "settings")}
        description={getString(`pref_reset_${subject}_summary`, "settings")}
        onClick={() => void askAndReset()}
      />
    );
  };
}

export const ResetTutorialsOption = resetRow({
  subject: "tutorials",
  warnings: ["pref_reset_warning_tutorials"],
  button: "dialog_reset",
  reset: resetTutorials,
});

export const ResetScoresAndStarsOption = resetRow({
  subject: "scores_and_stars",
  warnings: ["pref_reset_warning_scores_and_stars_1", "pref_reset_warning_scores_and_stars_2"],
  button: "dialog_delete",
  reset: resetScoresAndStars,
});

/** Only Zavelin locks its drills. */
export const ResetProgressionOption: SettingRow<AppId.ZAV> = resetRow({
  subject: "progression",
  warnings: ["pref_reset_warning_progression_1", "pref_reset_warning_progression_2"],
  button: "dialog_reset",
  reset: resetProgression,
});

export const ResetCustomDrillsOption = resetRow({
  subject: "custom_drills",
  warnings: ["pref_reset_warning_custom_drills"],
  button: "dialog_reset",
  reset: resetCustomDrills,
});
