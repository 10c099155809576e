import type { AppId } from "../../core/AppId";
import { displaySnack, type SnackKey } from "../../core/snacks";
import { getString } from "../../core/texts/getString";

/** Tells of a deletion in one of the lists of custom training, and offers to take it back. */
export function displayUndoSnack(app: AppId, text: string, undo: () => void): SnackKey {
  const topRight = { vertical: "top", horizontal: "right" } as const;
  return displaySnack(text, getString("snack_action_undo", "custom_training", app), undo, "default", false, topRight);
}

export function describeDeletedDrills(app: AppId, count: number): string {
  return count === 1
    ? getString("snack_message_drill_deleted", "custom_training", app)
    : getString("snack_message_drills_deleted", "custom_training", app);
}
