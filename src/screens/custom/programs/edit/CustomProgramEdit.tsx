import Divider from "@mui/material/Divider";
import { useState } from "react";
import { useStore } from "zustand";
import type { AppId } from "../../../../core/AppId";
import { getKeyboardShortcutString, KeyModifier } from "../../../../core/KeyboardShortcut";
import { MenuAction } from "../../../../core/menuActions";
import { TransientStore } from "../../../../core/stores/TransientStore";
import { AppButtonType } from "../../../../core/theme/AppButtonType";
import { smoothScrollTo } from "../../../../core/utils/pageElements";
import type { CustomProgram } from "../../../../drills/custom/CustomProgram";
import { getActionBarColor, getMatchingButtonType } from "../../../../drills/custom/customProgramColors";
import { AppButton } from "../../../../frame/AppButton";
import { ContentLayout } from "../../../../frame/ContentLayout";
import { ContentLayoutTheme } from "../../../../frame/ContentLayoutTheme";
import { useMenuAction } from "../../../../frame/contextMenu/useMenuAction";
import { isDialogOpen } from "../../../../frame/dialogs/isDialogOpen";
import { HeaderButton } from "../../../../frame/header/HeaderButton";
import { useKeyboardShortcut } from "../../../../frame/keyboard/useKeyboardShortcut";
import { useAppNavigate } from "../../../../frame/navigation/useAppNavigate";
import { useTexts } from "../../../../frame/useTexts";
import {
  getMissingTexts,
  getNewProgramForm,
  getProgramForm,
  storeCustomProgramFormValues,
  type ProgramForm,
} from "../../../../training/programs/programForm";
import { SaveIcon } from "../../../drills/SaveIcon";
import "./CustomProgramEdit.css";
import { imageLabelId, ProgramGraphics } from "./ProgramGraphics";
import { ProgramRuleRows } from "./ProgramRuleRows";
import { getFieldId, ProgramTextFields } from "./ProgramTextFields";
import { useSaveProgram } from "./useSaveProgram";

const saveShortcut = { key: "s", modifiers: [KeyModifier.Ctrl] };

/** The looks, the texts and the rules of a program, or of a new one. `program` is the record that the store holds now. */
export function CustomProgramEdit({ app, program }: { app: AppId; program?: CustomProgram }) {
  const { getString } = useTexts(app);
  const navigate = useAppNavigate();
  const theme = useStore(TransientStore, (state) => state.theme);
  // Only what the user has touched, so that saving does not undo what a sync brings from another device meanwhile.
  const [changes, setChanges] = useState<Partial<ProgramForm>>({});
  const [newForm] = useState(() => getNewProgramForm(app));
  const form = { ...(program ? getProgramForm(program) : newForm), ...changes };
  const section = { app, form, change: (fields: Partial<ProgramForm>) => setChanges((old) => ({ ...old, ...fields })) };

  const save = useSaveProgram(app, program?.uid);
  const [hasTriedToSave, setHasTriedToSave] = useState(false);
  const askToSave = () => {
    setHasTriedToSave(true);
    const [missing] = getMissingTexts(form);
    if (!missing) return void save(form, changes);
    document.getElementById(getFieldId(missing))?.focus({ preventScroll: true });
    smoothScrollTo(`#${imageLabelId}`);
  };
  const cancel = () => {
    storeCustomProgramFormValues(app, form);
    navigate(-1);
  };
  useKeyboardShortcut(saveShortcut, () => {
    if (!isDialogOpen()) askToSave();
    return true;
  });
  useMenuAction((action) => {
    if (action === MenuAction.Back) storeCustomProgramFormValues(app, form);
    return false;
  });

  const title = getString(program ? "custom_program_edit" : "custom_program_new", "custom_training");
  const saveLabel = getString("dialog_save", "custom_training");
  const saveTooltip = `${saveLabel} (${getKeyboardShortcutString(saveShortcut)})`;
  const header = {
    app,
    title,
    color: getActionBarColor(form.color),
    collapsed: true,
    theme,
    refreshIcon: null,
    additionalIcons: (
      <HeaderButton tooltip={saveTooltip} onClick={askToSave}>
        <SaveIcon />
      </HeaderButton>
    ),
  };
  const button = { theme, width: 140, height: 44 };
  return (
    <ContentLayout app={app} contentBackground={ContentLayoutTheme.NoCard} flexibleHeaderProps={header}>
      <div className="CustomProgramEdit">
        <h2 className="CustomProgramEdit__Content__Title">{title}</h2>
        <Divider />
        <ProgramGraphics {...section} />
        <Divider />
        <ProgramTextFields {...section} showsErrors={hasTriedToSave} />
        <Divider />
        <ProgramRuleRows {...section} />
        <div className="CustomProgramEdit__Content__ButtonBar">
          <AppButton {...button} buttonType={AppButtonType.Standard} onClick={cancel}>
            {getString("dialog_cancel", "dialogs")}
          </AppButton>
          <AppButton
            {...button}
            buttonType={getMatchingButtonType(form.color)}
            tooltip={saveTooltip}
            onClick={askToSave}
          >
            {saveLabel}
          </AppButton>
        </div>
      </div>
    </ContentLayout>
  );
}
