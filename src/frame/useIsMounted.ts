import { useLayoutEffect, useRef, type RefObject } from "react";

/** Reads true until the screen goes away. Whoever has waited for an answer asks it before touching the screen. */
export function useIsMounted(): Readonly<RefObject<boolean>> {
  const isMounted = useRef(true);
  // Before the ordinary effects end, so that whatever they call on their way out finds the screen gone.
  useLayoutEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  return isMounted;
}
