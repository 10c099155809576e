import { useEffect, useRef } from "react";
import { App } from "../../app/App";

/** Keeps syncs from changing programs while a card is dragged: the list would be another one by the time it is dropped. */
export function useDragLock() {
  const end = useRef(() => {});
  const unlock = () => end.current();
  const lock = () => void App.getAPIHelper().whileLocked(() => new Promise<void>((onEnd) => (end.current = onEnd)));
  // The user can leave the screen with a card in hand.
  useEffect(() => () => end.current(), []);
  return { lock, unlock };
}
