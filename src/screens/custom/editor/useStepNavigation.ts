import { useEffect, useEffectEvent } from "react";
import { MenuAction } from "../../../core/menuActions";
import { useMenuAction } from "../../../frame/contextMenu/useMenuAction";
import { isDialogOpen } from "../../../frame/dialogs/isDialogOpen";

/**
 * Takes Back and Forward for the step that is shown. Where `back` returns false, Back goes through the history and so
 * leaves the editor without saving.
 */
export function useStepNavigation(back: () => boolean, next: () => void): void {
  useMenuAction((action) => {
    if (action !== MenuAction.Back && action !== MenuAction.Forward) return false;
    // A dialog is about the step behind it, which has to stay for so long.
    if (isDialogOpen()) return true;
    if (action === MenuAction.Back) return back();
    next();
    return true;
  });
}

/** Runs when the step goes, whichever way, with its choices as they are then. This is where a step remembers them. */
export function useOnStepLeft(onLeft: () => void): void {
  const handle = useEffectEvent(onLeft);
  useEffect(() => () => handle(), []);
}
