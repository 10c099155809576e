import { useEffect, useState } from "react";
import { AppId } from "../../../core/AppId";
import { closeSnack, type SnackKey } from "../../../core/snacks";
import { displayUndoSnack } from "../../custom/displayUndoSnack";

/** Offers to undo what happened to the piece on this page, the last step first. */
export interface UndoOffers {
  add(text: string, undo: () => void): void;
  /** For when another piece takes the place of this one. */
  end(): void;
}

/** The offers end with the page. */
export function useUndoOffers(): UndoOffers {
  const [offers] = useState(createUndoOffers);
  useEffect(() => () => offers.end(), [offers]);
  return offers;
}

function createUndoOffers(): UndoOffers {
  let steps: { readonly text: string; readonly undo: () => void }[] = [];
  let shown: SnackKey | undefined;

  // Several at the same time would hide the staves, and push each other out.
  const showLast = () => {
    if (shown !== undefined) closeSnack(shown);
    shown = undefined;
    const last = steps.at(-1);
    if (!last) return;
    const takeUp = () => {
      steps.pop();
      last.undo();
      showLast();
    };
    const onGone = () => {
      if (shown === key) steps = [];
    };
    const key = displayUndoSnack(AppId.KIV, last.text, takeUp, onGone);
    shown = key;
  };
  return {
    add(text, undo) {
      steps.push({ text, undo });
      showLast();
    },
    end() {
      steps = [];
      showLast();
    },
  };
}
