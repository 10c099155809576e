import { MenuAction } from "../../core/menuActions";

/** The menu from top to bottom, in groups that a line parts. */
export const menuActionOrder: readonly (readonly MenuAction[])[] = [
  [MenuAction.Back, MenuAction.Forward],
  [MenuAction.Tutorial, MenuAction.ChangeTempo],
  [MenuAction.SaveConfiguration, MenuAction.LoadConfiguration, MenuAction.DeleteConfigurations],
  [MenuAction.Account, MenuAction.Refresh],
  [
    MenuAction.EditProgram,
    MenuAction.EnterEditMode,
    MenuAction.ExitEditMode,
    MenuAction.Invite,
    MenuAction.Leaderboard,
    MenuAction.ResetScores,
    MenuAction.RemoveUser,
    MenuAction.DeleteProgram,
    MenuAction.LeaveProgram,
  ],
  [MenuAction.SelectAll, MenuAction.Cut, MenuAction.Copy, MenuAction.Paste],
  [MenuAction.SoundBanks, MenuAction.Calibrate, MenuAction.Settings, MenuAction.About],
];
