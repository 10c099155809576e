import { useEffect, useEffectEvent } from "react";
import { DataStore } from "../../core/stores/DataStore";

/** Calls `keep` when the user leaves the page in the middle of writing: for another one, or by closing the window. */
export function useKeptWriting(keep: () => void): void {
  const onLeave = useEffectEvent(() => {
    // Whoever was signed out has nothing left here: the next user would find it.
    if (DataStore.getState().user.uid > 0) keep();
  });
  useEffect(() => {
    const onPageHide = () => onLeave();
    window.addEventListener("pagehide", onPageHide);
    return () => {
      window.removeEventListener("pagehide", onPageHide);
      onLeave();
    };
  }, []);
}
