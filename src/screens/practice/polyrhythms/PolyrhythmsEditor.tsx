/*
 * Shows the rhythm editor for the one voice whose bar is being changed. The staff and the input
 * both come from the edit that the practice holds, so this component keeps no copy of what is
 * written. There are two ways out, and both go through the practice: finishing, which it can
 * refuse, and the Back action of the menu, which cancels.
 */
import { AppId } from "../../../core/AppId";
import { MenuAction } from "../../../core/menuActions";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import type { PolyrhythmEdit, PolyrhythmPractice } from "../../../drills/kiv/polyrhythms/PolyrhythmPractice";
import { DrillConfig } from "../../../drills/rhythm/DrillConfig";
import { InputWheelType } from "../../../drills/rhythm/InputWheelType";
import { useMenuAction } from "../../../frame/contextMenu/useMenuAction";
import { useInfoDialog } from "../../../frame/dialogs/useInfoDialog";
import { RhythmEditor } from "../../../frame/rhythmInput/RhythmEditor";
import { useTexts } from "../../../frame/useTexts";
import type { RhythmDisplayStyle } from "../../../music/notation/RhythmDisplayStyle";
import { staffSize } from "./staffSizes";

const app = AppId.KIV;
/** All note values and no tuplets: the wheel takes those from the rhythms of a configuration, and this one has none. */
const wheelConfig = Object.assign(new DrillConfig(), { inputWheelType: InputWheelType.FullWithDynamicTuplets });

interface PolyrhythmsEditorProps {
  practice: PolyrhythmPractice;
  edit: PolyrhythmEdit;
  style: RhythmDisplayStyle;
  theme: ThemeMode;
}

/** The bar of one voice, to be written on. */
export function PolyrhythmsEditor({ practice, edit, style, theme }: PolyrhythmsEditorProps) {
  const { getString } = useTexts(app);
  const askForWholeBar = useInfoDialog(
    getString("custom_drill_warning_title", "custom_drills"),
    getString("polyrhythm_edit_incomplete_bar", "polyrhythms"),
  );
  // A falsy result means that the practice did not accept the bar. The dialog then tells the user
  // why, and nothing else happens here.
  const finish = () => {
    if (!practice.finishEditing()) askForWholeBar();
  };
  // Back is the one action answered with true. Any other gets false and leaves the edit alone.
  useMenuAction((action) => {
    if (action === MenuAction.Back) practice.cancelEditing();
    return action === MenuAction.Back;
  });
  return (
    <div className="Polyrhythms__Editor">
      <RhythmEditor
        staff={edit.staff}
        input={edit.input}
        staffSize={staffSize}
        drillConfig={wheelConfig}
        displayStyle={style}
        theme={theme}
        onFinish={finish}
      />
    </div>
  );
}
