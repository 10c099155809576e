import type { AppId } from "../../../../core/AppId";
import { closeSnack, displaySimpleSnack } from "../../../../core/snacks";
import { TransientStore } from "../../../../core/stores/TransientStore";
import { isInEditMode } from "../../../../training/programs/editMode";
import type { Deletion, ProgramItem, ProgramList } from "../../../../training/programs/ProgramList";
import { beginUndoOffer } from "../../../../training/programs/undoOffers";
import { displayUndoSnack } from "../../displayUndoSnack";

export interface DeletionTexts {
  readonly deleted: (count: number) => string;
  /** Why the list takes no more. */
  readonly full: string;
  /** Tells the user that the list is no longer there. */
  readonly gone: string;
}

/** Deletes chapters or drills of a program, and offers to bring them back while edit mode lasts. */
export function deleteProgramItems(
  app: AppId,
  list: ProgramList<ProgramItem>,
  uids: readonly string[],
  texts: DeletionTexts,
): void {
  const deletion = list.delete(uids);
  if (deletion) offerUndo(app, deletion, texts);
}

function offerUndo(app: AppId, deletion: Deletion, texts: DeletionTexts): void {
  const undo = () => {
    if (!isInEditMode(app)) return;
    const outcome = deletion.undo();
    if (outcome === "done") return;
    displaySimpleSnack(texts[outcome]);
    // Nothing else knows these items any more, and the user may still make room or bring their chapter back.
    offerUndo(app, deletion, texts);
  };
  const onGone = () => {
    stopWatching();
    endOffer();
  };
  const withdraw = () => {
    // One that still waits for its turn goes without a word.
    onGone();
    closeSnack(snack);
  };
  const endOffer = beginUndoOffer(withdraw);
  const stopWatching = TransientStore.subscribe(() => {
    if (!isInEditMode(app)) withdraw();
  });
  const snack = displayUndoSnack(app, texts.deleted(deletion.count), undo, onGone);
}
