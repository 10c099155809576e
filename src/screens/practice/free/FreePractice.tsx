import { useEffect, useState } from "react";
import { useLocation } from "react-router";
import { MenuAction } from "../../../core/menuActions";
import type { ThemeMode } from "../../../core/theme/ThemeMode";
import { FreePracticeRun } from "../../../drills/kiv/freePractice/FreePracticeRun";
import { useRhythmDisplayStyle } from "../../../frame/canvas/useRhythmDisplayStyle";
import { useStaffRenderer } from "../../../frame/canvas/useStaffRenderer";
import { menuActionShortcuts } from "../../../frame/contextMenu/menuActionShortcuts";
import { useMenuAction } from "../../../frame/contextMenu/useMenuAction";
import { useScreenKey } from "../../../frame/keyboard/ScreenKey";
import { RhythmEditor } from "../../../frame/rhythmInput/RhythmEditor";
import { useMeterDialogs } from "../../../frame/rhythmInput/useMeterDialogs";
import { useForceUpdate } from "../../../frame/useForceUpdate";
import { useKeptWriting } from "../useKeptWriting";
import "./FreePractice.css";
import { FreePracticeButtonBar } from "./FreePracticeButtonBar";
import { FreePracticeSettings } from "./FreePracticeSettings";
import { FreePracticeStaves } from "./FreePracticeStaves";
import { useSavedConfigurations } from "./useSavedConfigurations";
import { useUndoOffers, type UndoOffers } from "./useUndoOffers";

/** The staves with all that is set about them, or the editor while one of them is written on. */
export function FreePractice({ theme }: { theme: ThemeMode }) {
  const updateUI = useForceUpdate();
  const [run] = useState(() => new FreePracticeRun(updateUI));
  useEffect(() => {
    run.player.open();
    return () => run.player.close();
  }, [run]);
  useKeptWriting(() => run.keepStaffEditing());
  // Whoever chooses this page in the menu while writing on a staff wants to see all staves.
  const { key } = useLocation();
  useEffect(() => run.keepStaffEditing(), [run, key]);
  const undoOffers = useUndoOffers();
  useCommands(run, undoOffers);
  const askForMeter = useMeterDialogs();
  const [lastEditedIndex, setLastEditedIndex] = useState<number>();
  const editStaff = (index: number) => {
    setLastEditedIndex(index);
    run.editStaff(index, askForMeter);
  };

  const { edit, configuration } = run;
  const displayStyle = useRhythmDisplayStyle();
  const staffSize = { width: 486, height: configuration.twoVoices ? 162 : 108 };
  const renderer = useStaffRenderer(displayStyle, theme, configuration.twoVoices, staffSize.width, staffSize.height);

  if (edit) {
    return (
      <div className="FreePractice__Editor">
        <RhythmEditor
          staff={edit.staff}
          input={edit.input}
          staffSize={staffSize}
          displayStyle={displayStyle}
          theme={theme}
          onFinish={() => run.finishStaffEditing()}
        />
      </div>
    );
  }
  return (
    <div className="FreePractice">
      <FreePracticeStaves
        staves={configuration.staves}
        timing={run.player.timing}
        staffSize={staffSize}
        renderer={renderer}
        theme={theme}
        lastEditedIndex={lastEditedIndex}
        onEdit={editStaff}
      />
      <FreePracticeButtonBar run={run} undoOffers={undoOffers} theme={theme} />
      <FreePracticeSettings run={run} theme={theme} />
    </div>
  );
}

/** Binds the commands of this screen to its keys and to the window's menu. */
function useCommands(run: FreePracticeRun, undoOffers: UndoOffers): void {
  const dialogs = useSavedConfigurations(run, undoOffers);
  const onAction = (action: MenuAction) => {
    if (action === MenuAction.SaveConfiguration) dialogs.openSave();
    else if (action === MenuAction.LoadConfiguration) dialogs.openLoad();
    else if (action === MenuAction.DeleteConfigurations) dialogs.openDelete();
    else if (action === MenuAction.Back && run.edit) run.abandonStaffEditing();
    else return false;
    return true;
  };
  useMenuAction(onAction);
  useScreenKey(menuActionShortcuts[MenuAction.SaveConfiguration], () => onAction(MenuAction.SaveConfiguration));
  useScreenKey(menuActionShortcuts[MenuAction.LoadConfiguration], () => onAction(MenuAction.LoadConfiguration));

  useScreenKey({ key: " " }, () => {
    if (run.edit) return false;
    if (run.player.isReady) run.player.toggle();
    return true;
  });
  useScreenKey({ key: "l" }, ({ target }) => {
    // In an open list of sounds the letter looks for a name.
    if (run.edit || (target instanceof Element && target.closest("[role=listbox]"))) return false;
    run.setSwitch("loop", !run.configuration.loop);
    return true;
  });
}
