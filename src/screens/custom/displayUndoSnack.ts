import type { AppId } from "../../core/AppId";
import { enqueueSnack, type SnackKey } from "../../core/snacks";
import { getString } from "../../core/texts/getString";

/** Tells the user what has gone, and offers to take that back until `onGone` is called. */
export function displayUndoSnack(app: AppId, text: string, undo: () => void, onGone?: () => void): SnackKey {
  return enqueueSnack({
    text,
    variant: "default",
    anchorOrigin: { vertical: "top", horizontal: "right" },
    preventDuplicate: false,
    actionLabel: getString("snack_action_undo", "custom_training", app),
    action: undo,
    onGone,
  });
}

export function describeDeletedDrills(app: AppId, count: number): string {
  return count === 1
    ? getString("snack_message_drill_deleted", "custom_training", app)
    : getString("snack_message_drills_deleted", "custom_training", app);
}
