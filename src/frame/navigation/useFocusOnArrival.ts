import { useEffect, useRef, type RefObject } from "react";
import { useLocation } from "react-router";

/** Gives an element the focus at every change of route, so that the keys scroll it and Tab leads into it. */
export function useFocusOnArrival(): RefObject<HTMLElement | null> {
  const ref = useRef<HTMLElement>(null);
  const { pathname, key } = useLocation();
  useEffect(() => {
    const element = ref.current!;
    const focused = document.activeElement;
    // Taken anew, or the name of the next screen would not be read out.
    if (focused === element) element.blur();
    // A field of the screen that has asked for the focus keeps it, and so does an open dialog.
    else if (element.contains(focused) || focused?.closest("[role=dialog]:not([inert])")) return;
    element.focus({ preventScroll: true });
  }, [pathname, key]);
  return ref;
}
