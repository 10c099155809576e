/*
 * Offers the actions that suit a program's screen and the user's part in it, and carries out the
 * chosen one. `useOfferedMenu` puts a configuration together and hands it to the window's menu; a
 * choice there, or the shortcut for editing, comes back to `run`, which checks it against the same
 * configuration. Resetting, editing, leaving and deleting wait for a running full sync behind the
 * veil, and whatever takes something away asks in a dialog before it does so.
 */
import { useEffect, useMemo } from "react";
import { useLocation } from "react-router";
import { waitForRunningSync } from "../../../../account/sync/syncAfterChange";
import { App } from "../../../../app/App";
import type { AppId } from "../../../../core/AppId";
import { MenuAction } from "../../../../core/menuActions";
import { displaySimpleSnack } from "../../../../core/snacks";
import { getSyncStatus, isSyncingFullData } from "../../../../core/stores/syncMarks";
import { TransientStore } from "../../../../core/stores/TransientStore";
import { menuActionShortcuts } from "../../../../frame/contextMenu/menuActionShortcuts";
import { useMenuAction } from "../../../../frame/contextMenu/useMenuAction";
import { isDialogOpen } from "../../../../frame/dialogs/isDialogOpen";
import { useKeyboardShortcut } from "../../../../frame/keyboard/useKeyboardShortcut";
import { useAppNavigate } from "../../../../frame/navigation/useAppNavigate";
import { useTexts } from "../../../../frame/useTexts";
import type { ProgramPlace } from "../../../../training/programs/checkForIntegrity";
import { getProgramLeaderboardPath, getProgramPath } from "../../../../frame/navigation/programPaths";
import { useCustomPrograms } from "../useCustomPrograms";
import { useEditMode } from "../useEditMode";
import { useWaiting } from "../useWaiting";
import { getProgramMenu, type ProgramScreenType } from "./getProgramMenu";
import { useLeaveOrDeleteDialog } from "./useLeaveOrDeleteDialog";
import { useRemoveUsersDialog } from "./useRemoveUsersDialog";
import { useResetScoresDialog } from "./useResetScoresDialog";

interface CustomProgramMenuProps {
  app: AppId;
  type: ProgramScreenType;
  place: ProgramPlace;
  /** The member whose results the screen shows. */
  memberUid?: number;
  /** Whether the clipboard holds what the list takes. */
  canPaste?: boolean;
  /** Called when results have changed on the server. */
  onLeaderboardScoresNeedToReload?: (removedUserUids?: readonly number[]) => void;
}

/**
 * Puts a program's entries into the window's menu and carries them out. It stands inside the `ContentLayout` and draws
 * only the veil of a wait.
 */
export function CustomProgramMenu(props: CustomProgramMenuProps) {
  const { app, place, memberUid, onLeaderboardScoresNeedToReload } = props;
  const { uid } = place.program;
  const { getString } = useTexts(app);
  const navigate = useAppNavigate();
  const menu = useOfferedMenu(props);
  const { veil, isWaiting, waitFor } = useWaiting();
  const askToReset = useResetScoresDialog(app, uid, onLeaderboardScoresNeedToReload);
  const askToLeaveOrDelete = useLeaveOrDeleteDialog(app);
  const askToRemoveUsers = useRemoveUsersDialog({
    app,
    programUid: uid,
    memberUid,
    waitFor,
    onRemoved: onLeaderboardScoresNeedToReload,
  });

  /** A running sync may be about to replace the program. */
  const afterSync = (when: "always" | "ifSynced", action: () => unknown) => {
    // Without a full sync the action runs at once. Otherwise a failed sync is told in a snack, and
    // `when` decides what follows: "always" goes on, so the editor still opens, while "ifSynced"
    // gives up, so nobody is asked about deleting a program whose state is uncertain.
    if (!isSyncingFullData(getSyncStatus())) return void action();
    waitFor(getString("syncing_data_please_wait", "dialogs"), waitForRunningSync(App.getAPIHelper()), (hasSynced) => {
      if (!hasSynced) displaySimpleSnack(getString("error_api_general_short", "dialogs"));
      if (hasSynced || when === "always") action();
    });
  };
  // One function serves both entries, as the dialog finds out by itself whether the program is the
  // user's own.
  const leaveOrDelete = () => afterSync("ifSynced", () => askToLeaveOrDelete(uid));
  const actions: Partial<Record<MenuAction, () => void>> = {
    [MenuAction.Invite]: () => navigate(getProgramPath(app, uid, "share")),
    [MenuAction.Leaderboard]: () => navigate(getProgramLeaderboardPath(app, uid, place.chapter?.uid)),
    [MenuAction.ResetScores]: () => afterSync("always", askToReset),
    [MenuAction.RemoveUser]: askToRemoveUsers,
    [MenuAction.EditProgram]: () => afterSync("always", () => navigate(getProgramPath(app, uid, "edit"))),
    [MenuAction.DeleteProgram]: leaveOrDelete,
    [MenuAction.LeaveProgram]: leaveOrDelete,
  };
  const run = (action: MenuAction) => {
    // The shortcut arrives here on screens that do not offer editing too, such as a leaderboard or
    // somebody else's program. There the menu has no such entry, and nothing happens.
    const carryOut = menu[action] && actions[action];
    // The veil leaves the header in reach, and with it the menu.
    if (!isWaiting) carryOut?.();
    // Tells whether the entry belongs here, even if a wait has kept it from running. Select all,
    // paste and the edit mode can be offered but have no action above, so they give false.
    return carryOut !== undefined;
  };
  useMenuAction(run);
  useKeyboardShortcut(
    menuActionShortcuts[MenuAction.EditProgram],
    () => !isDialogOpen() && run(MenuAction.EditProgram),
  );
  return veil;
}

function useOfferedMenu({ app, type, place: { program }, canPaste = false }: CustomProgramMenuProps) {
  const location = useLocation();
  const isCreator = useCustomPrograms(app).getEditableProgram(program.uid) !== undefined;
  const isEditing = useEditMode(app);
  const [hasScoring, hasLeaderboards] = [program.scoring, program.areLeaderboardsEnabled()];
  // The facts are plain values, so the configuration stays the same object until one of them
  // changes. A new object on each render would make the effect below dispatch each time.
  const configuration = useMemo(
    () => getProgramMenu({ type, isCreator, hasScoring, hasLeaderboards, isEditing, canPaste }),
    [type, isCreator, hasScoring, hasLeaderboards, isEditing, canPaste],
  );
  useEffect(() => {
    // The screen around reports each location with the usual menu, and its effects run after this one.
    const timer = setTimeout(() => {
      TransientStore.dispatch({ type: "SetContextMenuConfiguration", payload: { configuration } });
    });
    // Drops a dispatch that is still due when the facts or the location change or the screen
    // closes, so an outdated menu cannot overwrite a newer one. The location is a dependency
    // because a new one brings back the usual menu even when the configuration is unchanged.
    return () => clearTimeout(timer);
  }, [configuration, location]);
  return configuration;
}
