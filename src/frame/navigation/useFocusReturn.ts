import { useEffect } from "react";

/** For a part of a screen that gives way to another. The focus that goes with it returns to the screen, which is named anew. */
export function useFocusReturn(): void {
  useEffect(
    () => () => {
      if (document.activeElement === document.body) document.querySelector("main")?.focus({ preventScroll: true });
    },
    [],
  );
}
