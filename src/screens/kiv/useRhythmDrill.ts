import { useLocation } from "react-router";
import { MenuAction } from "../../core/menuActions";
import type { DrillContentProps } from "../../drills/DrillProps";
import type { RhythmDrillRun, RhythmRunScreen } from "../../drills/kiv/RhythmDrillRun";
import { useRhythmDisplayStyle } from "../../frame/canvas/useRhythmDisplayStyle";
import { useStaffRenderer } from "../../frame/canvas/useStaffRenderer";
import { useBoundAction } from "../../frame/contextMenu/boundActions";
import { menuActionShortcuts } from "../../frame/contextMenu/menuActionShortcuts";
import { useMenuAction } from "../../frame/contextMenu/useMenuAction";
import { useScreenKey } from "../../frame/keyboard/ScreenKey";
import { useDrillRun, type PlayedDrill } from "../../frame/drill/useDrillRun";
import { useAppNavigate } from "../../frame/navigation/useAppNavigate";
import type { RhythmDisplayStyle } from "../../music/notation/RhythmDisplayStyle";
import { getStaffRatioForConfig } from "../../drills/rhythm/staffRatio";
import type { StaffRenderer } from "../../music/staff/StaffRenderer";
import { useChangeTempoDialog } from "./useChangeTempoDialog";

const staffWidth = 500;

/** The run of a rhythm drill, and everything else that its screen works with. */
export interface PlayedRhythmDrill<Run extends RhythmDrillRun> extends PlayedDrill<Run> {
  /** The same for the whole run, also when it is left to chance. */
  readonly displayStyle: RhythmDisplayStyle;
  /** In CSS pixels. */
  readonly staffSize: { readonly width: number; readonly height: number };
  /** Absent until it is ready, and another one after a change of theme. */
  readonly staffRenderer: StaffRenderer | undefined;
}

/** Plays a rhythm drill of any type, and lets the user change its tempo. */
export function useRhythmDrill<Run extends RhythmDrillRun>(
  props: DrillContentProps,
  createRun: (screen: RhythmRunScreen) => Run,
): PlayedRhythmDrill<Run> {
  const { pathname } = useLocation();
  const navigate = useAppNavigate();
  const restartDrill = () => navigate(pathname, { replace: true });
  const drill = useDrillRun(props, (screen) => createRun({ ...screen, restartDrill }));
  const { drillType, config, isTwoVoice } = drill.run.state;
  useChangeTempo(drill.run);

  const displayStyle = useRhythmDisplayStyle();
  const staffSize = { width: staffWidth, height: Math.round(staffWidth / getStaffRatioForConfig(drillType, config)) };
  const staffRenderer = useStaffRenderer(displayStyle, drill.theme, isTwoVoice, staffSize.width, staffSize.height);
  return { ...drill, displayStyle, staffSize, staffRenderer };
}

function useChangeTempo(run: RhythmDrillRun): void {
  const { state } = run;
  const openDialog = useChangeTempoDialog(state.tempo.defaultTempo, (tempo) => {
    if (tempo === false) {
      run.onTempoChangeCancelled?.();
    } else {
      state.changeTempo(tempo);
      run.onTempoChanged?.();
    }
  });
  const askForTempo = () => {
    run.onBeforeShowingChangeTempoPopup();
    openDialog(state.config.tempo);
    return true;
  };
  useBoundAction(MenuAction.ChangeTempo);
  useScreenKey(menuActionShortcuts[MenuAction.ChangeTempo], askForTempo);
  useMenuAction((action) => action === MenuAction.ChangeTempo && askForTempo());
}
