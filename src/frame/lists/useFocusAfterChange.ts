import { useEffect, useRef } from "react";

/** A card takes the focus along when it is deleted, and so does the snack whose button brings it back. */
function isFocusLost(): boolean {
  const focused = document.activeElement;
  return !focused || focused === document.body || focused.closest(".notistack-Snackbar") !== null;
}

/** Gives a lost focus to the card at the place where the list has changed. Each card's element has its uid as its id. */
export function useFocusAfterChange(uids: readonly string[]): void {
  const shown = useRef(uids);
  useEffect(() => {
    const before = shown.current;
    shown.current = uids;
    if (before.length === 0 || before.length === uids.length || !isFocusLost()) return;
    const uid = uids.find((other, index) => other !== before[index]) ?? uids.at(-1);
    if (uid !== undefined) document.getElementById(uid)?.querySelector("button")?.focus({ preventScroll: true });
  }, [uids]);
}
