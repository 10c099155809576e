import type { AppId } from "../../../core/AppId";
import { OkAlertDialog } from "../../../frame/dialogs/OkAlertDialog";
import { useDialog } from "../../../frame/dialogs/useDialog";
import { useTexts } from "../../../frame/useTexts";
import type { EditorWarning } from "../../../training/editor/EditorWarning";

/** Gives the way to tell the user why a choice is refused. */
export function useCustomDrillWarning(app: AppId): (warning: EditorWarning) => void {
  const { getString, formatString } = useTexts(app);
  const [uid, open, close] = useDialog();
  return ({ key, values }) => {
    const title = getString("custom_drill_warning_title", "custom_drills");
    const text = formatString(key, "custom_drills", values);
    open({ uid, children: <OkAlertDialog title={title} text={text} closeDialog={() => close(uid)} /> });
  };
}
