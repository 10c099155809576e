/** Everything that the window's menu can offer. */
export enum MenuAction {
  Divider = "---",
  Back = "back",
  Forward = "forward",
  Tutorial = "tutorial",
  ChangeTempo = "change-tempo",
  SaveConfiguration = "save-configuration",
  LoadConfiguration = "load-configuration",
  DeleteConfigurations = "delete-configurations",
  Account = "account",
  Refresh = "refresh",
  EditProgram = "edit_program",
  EnterEditMode = "enter_edit_mode",
  ExitEditMode = "exit_edit_mode",
  Invite = "invite",
  Leaderboard = "leaderboard",
  ResetScores = "reset_scores",
  RemoveUser = "remove_user",
  DeleteProgram = "delete_program",
  LeaveProgram = "leave_program",
  SelectAll = "select_all",
  Cut = "cut",
  Copy = "copy",
  Paste = "paste",
  SoundBanks = "sound-banks",
  Calibrate = "calibrate",
  Settings = "settings",
  About = "about",
}

/** How a menu entry differs from the defaults of its action. */
export interface MenuEntryOptions {
  visible?: boolean;
  disabled?: boolean;
  callback?: () => void;
}

/** The menu of a screen. An action without an entry is not in it. */
export type ContextMenuConfiguration = Partial<Record<MenuAction, MenuEntryOptions>>;

export const ContextMenuConfiguration = {
  /** A new one each time, for a screen to add its own entries to. */
  default(): ContextMenuConfiguration {
    return {
      [MenuAction.Back]: {},
      [MenuAction.Forward]: {},
      [MenuAction.Account]: {},
      [MenuAction.Refresh]: {},
      [MenuAction.SoundBanks]: {},
      [MenuAction.Calibrate]: {},
      [MenuAction.Settings]: {},
      [MenuAction.About]: {},
    };
  },
};
