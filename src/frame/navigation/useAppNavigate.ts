import { useCallback } from "react";
import { useNavigate } from "react-router";
import { App } from "../../app/App";
import { stopAllSound } from "./stopAllSound";

/** Just above the fade of a stopped sound, so that no screen opens with the last one still ringing. */
const fadeMs = 60;

export interface AppNavigateOptions {
  /** The new screen takes the place of the present one in the history. */
  replace?: boolean;
}

/** To a path, or a number of steps through the history (-1 is one back). */
export type AppNavigate = (target: string | number, options?: AppNavigateOptions) => void;

/** The one way from screen to screen: what sounds is stopped first. */
export function useAppNavigate(): AppNavigate {
  const navigate = useNavigate();
  return useCallback(
    (target, options) => {
      // Who chooses the place where they are stays there, and one step back still leads to the place before.
      const isHere = () => App.getCurrentLocation()?.pathname === target;
      const go = () =>
        void (typeof target === "number" ? navigate(target) : navigate(target, { replace: isHere(), ...options }));
      if (stopAllSound()) setTimeout(go, fadeMs);
      else go();
    },
    [navigate],
  );
}
