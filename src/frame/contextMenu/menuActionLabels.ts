import { AppId } from "../../core/AppId";
import type { getString } from "../../core/texts/getString";
import type { TextKey, TextNamespace } from "../../core/texts/TextKey";
import { MenuAction } from "../../core/menuActions";

/** A key with its namespace. */
type Label = {
  [Namespace in TextNamespace]: { readonly key: TextKey<Namespace>; readonly namespace: Namespace };
}[TextNamespace];

const menuActionLabels: Readonly<Partial<Record<MenuAction, Label>>> = {
  [MenuAction.Back]: { key: "history_go_back", namespace: "web" },
  [MenuAction.Forward]: { key: "history_go_forward", namespace: "web" },
  [MenuAction.Tutorial]: { key: "menu_tutorial", namespace: "menu" },
  [MenuAction.ChangeTempo]: { key: "menu_change_tempo", namespace: "menu" },
  [MenuAction.SaveConfiguration]: { key: "menu_free_practice_save_configuration", namespace: "free_practice" },
  [MenuAction.LoadConfiguration]: { key: "menu_free_practice_load_configuration", namespace: "free_practice" },
  [MenuAction.DeleteConfigurations]: { key: "menu_free_practice_delete_configurations", namespace: "free_practice" },
  [MenuAction.Account]: { key: "menu_my_account", namespace: "menu" },
  [MenuAction.Refresh]: { key: "menu_refresh", namespace: "menu" },
  [MenuAction.EditProgram]: { key: "menu_edit_program", namespace: "custom_training" },
  [MenuAction.EnterEditMode]: { key: "enter_edit_mode", namespace: "web" },
  [MenuAction.ExitEditMode]: { key: "exit_edit_mode", namespace: "web" },
  [MenuAction.Invite]: { key: "custom_program_share_screen_title", namespace: "custom_training" },
  [MenuAction.Leaderboard]: { key: "title_customprogramleaderboard", namespace: "titles" },
  [MenuAction.ResetScores]: { key: "menu_reset_scores", namespace: "custom_training" },
  [MenuAction.RemoveUser]: { key: "menu_remove_user", namespace: "custom_training" },
  [MenuAction.DeleteProgram]: { key: "menu_delete_program", namespace: "custom_training" },
  [MenuAction.LeaveProgram]: { key: "menu_leave_program", namespace: "custom_training" },
  [MenuAction.SelectAll]: { key: "action_select_all", namespace: "web" },
  [MenuAction.Cut]: { key: "action_cut", namespace: "web" },
  [MenuAction.Copy]: { key: "action_copy", namespace: "web" },
  [MenuAction.Paste]: { key: "action_paste", namespace: "web" },
  [MenuAction.SoundBanks]: { key: "menu_sound_banks", namespace: "menu" },
  [MenuAction.Calibrate]: { key: "menu_calibrate", namespace: "menu" },
  [MenuAction.Settings]: { key: "menu_settings", namespace: "menu" },
  [MenuAction.About]: { key: "menu_about", namespace: "menu" },
};

/** In the words of `app`, since some actions are known to one app alone. */
export function getMenuActionLabel(action: MenuAction, translate: typeof getString, app = AppId.ZAV): string {
  const label = menuActionLabels[action];
  return label ? translate(label.key, label.namespace, app) : "";
}
