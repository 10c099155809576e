/*
 * Decides from plain facts which entries a program's screen offers, without touching any store, so
 * the same facts give the same entries. Each entry is paired with its condition, and those that
 * hold are added to the default menu.
 */
import { ContextMenuConfiguration, MenuAction } from "../../../../core/menuActions";

export type ProgramScreenType = "chapters" | "drills" | "leaderboards";

export interface ProgramMenuFacts {
  readonly type: ProgramScreenType;
  readonly isCreator: boolean;
  readonly hasScoring: boolean;
  readonly hasLeaderboards: boolean;
  readonly isEditing: boolean;
  readonly canPaste: boolean;
}

/** The usual entries of the window's menu, and those that a screen of a program adds. */
export function getProgramMenu(facts: ProgramMenuFacts): ContextMenuConfiguration {
  const { isCreator, isEditing } = facts;
  const isList = facts.type !== "leaderboards";
  const isOwnList = isList && isCreator;
  const entries: [MenuAction, boolean][] = [
    [MenuAction.Invite, isOwnList],
    [MenuAction.Leaderboard, isList && facts.hasLeaderboards],
    [MenuAction.ResetScores, facts.hasScoring],
    [MenuAction.RemoveUser, isCreator],
    [MenuAction.SelectAll, isList && isEditing],
    [MenuAction.Paste, isOwnList && isEditing && facts.canPaste],
    [MenuAction.EditProgram, isOwnList],
    [MenuAction.DeleteProgram, isOwnList],
    [isEditing ? MenuAction.ExitEditMode : MenuAction.EnterEditMode, isOwnList],
    [MenuAction.LeaveProgram, isList && !isCreator],
  ];
  const menu = ContextMenuConfiguration.default();
  // An empty object is enough to offer an entry, as its presence is what counts. `default()` has
  // to return a new object each time, because this writes into it.
  for (const [action, isOffered] of entries) if (isOffered) menu[action] = {};
  return menu;
}
