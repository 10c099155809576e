import type { AppId } from "../../core/AppId";
import { AppButtonType } from "../../core/theme/AppButtonType";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { AppButton } from "../../frame/AppButton";
import { useAppNavigate } from "../../frame/navigation/useAppNavigate";
import { useAppRoute } from "../../frame/navigation/useAppRoute";
import { useTexts } from "../../frame/useTexts";
import { CustomTrainingBackdrop } from "./CustomTrainingBackdrop";
import { getCustomTrainingPath } from "../../frame/navigation/getCustomTrainingPath";
import { useProgramSync } from "./programs/useProgramSync";

/** The ways to begin: a drill of one's own, a program of one's own, somebody else's program. */
export function CustomTrainingWelcome({ app }: { app: AppId }) {
  useAppRoute();
  useProgramSync(app);
  const { getString } = useTexts(app);
  const navigate = useAppNavigate();
  const choice = (buttonType: AppButtonType, label: string, path: string, text: string) => (
    <>
      <AppButton
        buttonType={buttonType}
        // The picture behind it is the same in both themes.
        theme={ThemeMode.Light}
        width={220}
        height={44}
        onClick={() => navigate(getCustomTrainingPath(app, path))}
      >
        {label}
      </AppButton>
      <p className="FullScreenDialog__Text">{text}</p>
    </>
  );
  const create = getString("dialog_create", "custom_training");
  return (
    <CustomTrainingBackdrop app={app} title={getString("title_customtraining", "titles")}>
      <div className="FullScreenDialog">
        <h2 className="FullScreenDialog__Title">
          {getString("custom_program_dialog_quick_custom_drills", "custom_training")}
        </h2>
        {choice(
          AppButtonType.Standard,
          create,
          "quickcustomdrill/new",
          getString("custom_program_dialog_quick_custom_drill_create_desc", "custom_training"),
        )}
        <hr className="FullScreenDialog__Divider" />
        <h2 className="FullScreenDialog__Title">
          {getString("custom_program_dialog_custom_programs", "custom_training")}
        </h2>
        {choice(
          AppButtonType.Red,
          create,
          "customprogram/new",
          getString("custom_program_dialog_custom_programs_create_desc", "custom_training"),
        )}
        {choice(
          AppButtonType.Blue,
          getString("dialog_join", "custom_training"),
          "customprogram/join",
          getString("custom_program_dialog_custom_programs_join_desc", "custom_training"),
        )}
      </div>
    </CustomTrainingBackdrop>
  );
}
