import { useEffect, useRef } from "react";
import { NavigationType, useLocation, useNavigationType } from "react-router";
import { TransientStore } from "../../core/stores/TransientStore";
import { useScrollObserver } from "./useScrollObserver";

/** How far a screen was scrolled when it was left, for whoever comes back to its path. Whoever comes anew starts at 0. */
export function useReturnPosition(): number {
  const { pathname } = useLocation();
  const isReturn = useNavigationType() === NavigationType.Pop;
  return (isReturn && TransientStore.getState().scrollStatus[pathname]) || 0;
}

/** Keeps how far the screen is scrolled, and scrolls it there for whoever comes back. */
export function useScrollRestoration(className: string): void {
  const { pathname } = useLocation();
  const kind = useNavigationType();
  const returnPosition = useReturnPosition();
  /** 0 as soon as the user has scrolled the screen, or done anything else on it. */
  const pendingPosition = useRef(0);
  useScrollObserver(
    className,
    (element) => {
      pendingPosition.current = returnPosition;
      element.scrollTop = returnPosition;
    },
    (element) => {
      pendingPosition.current = 0;
      const payload = { path: pathname, position: element.scrollTop };
      TransientStore.dispatch({ type: "SetScrollStatus", payload });
    },
    // What has to be read first, such as a list, comes later than its screen.
    (element) => {
      if (pendingPosition.current > 0) element.scrollTop = pendingPosition.current;
    },
    [pathname, kind],
  );

  useEffect(() => {
    // The user may bring something new to the screen, such as the next step of an editor, and that starts at its top.
    const settle = () => void (pendingPosition.current = 0);
    const inputs = ["pointerdown", "keydown"];
    for (const input of inputs) window.addEventListener(input, settle, { capture: true });
    return () => {
      for (const input of inputs) window.removeEventListener(input, settle, { capture: true });
    };
  }, []);
}
