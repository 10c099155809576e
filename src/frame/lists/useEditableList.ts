import { useLayoutEffect, useState } from "react";
import { MenuAction } from "../../core/menuActions";
import { menuActionShortcuts } from "../contextMenu/menuActionShortcuts";
import { useMenuAction } from "../contextMenu/useMenuAction";
import { useScreenKey } from "../keyboard/ScreenKey";
import { CardActions, type ListOperations } from "./CardActions";
import type { UidSelection } from "./UidSelection";
import { useFocusAfterChange } from "./useFocusAfterChange";
import { useListSelection } from "./useListSelection";

export interface EditableList {
  readonly selection: UidSelection;
  readonly setSelection: (selection: UidSelection) => void;
  readonly actions: CardActions;
}

/**
 * Leads keys and the window's menu to the selection of a list and to what is done with it. `uids` has to stay the same
 * array while the list does.
 */
export function useEditableList(uids: readonly string[], operations: ListOperations): EditableList {
  const [selection, setSelection] = useListSelection(uids);
  const [actions] = useState(() => new CardActions(selection, operations, setSelection));
  useLayoutEffect(() => actions.follow(selection, operations));
  useFocusAfterChange(uids);

  const running = (operation: "delete" | "cut" | "copy") => () => {
    actions.run(operation);
    return true;
  };
  useScreenKey({ key: "Delete" }, running("delete"));
  useScreenKey(menuActionShortcuts[MenuAction.Cut], running("cut"));
  useScreenKey(menuActionShortcuts[MenuAction.Copy], running("copy"));
  useScreenKey(menuActionShortcuts[MenuAction.Paste], () => {
    actions.paste();
    return true;
  });
  useScreenKey({ key: "Enter" }, () => {
    const { anchor } = selection;
    // The key is left to the button in focus, such as "+" when a chapter has been added and the next one is to come.
    if (anchor === undefined || !selection.has(anchor)) return false;
    operations.open(anchor);
    return true;
  });
  useMenuAction((action) => {
    if (action === MenuAction.SelectAll) actions.selectAll();
    else if (action === MenuAction.Paste) actions.paste();
    else return false;
    return true;
  });
  return { selection, setSelection, actions };
}
