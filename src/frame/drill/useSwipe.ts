import { useEffect, useEffectEvent, useRef, type PointerEvent as ReactPointerEvent } from "react";

export type SwipeDirection = "Left" | "Right" | "Up" | "Down";

/** In pixels. A shorter movement is the tremor of a tap. */
const swipeThreshold = 10;

interface SwipeHandlers {
  /** `start` is the element on which the gesture began, which may be one that answers by itself. */
  onSwipe: (direction: SwipeDirection, start: Element) => void;
  onTap?: (start: Element) => void;
}

/** Tells the swipes of a finger or of the mouse from taps. What it returns belongs on the element that they start in. */
export function useSwipe(handlers: SwipeHandlers) {
  const start = useRef<ReactPointerEvent>(undefined);

  const onEnd = useEffectEvent((event: PointerEvent) => {
    const begin = start.current;
    start.current = undefined;
    if (!begin || event.type === "pointercancel") return;
    const element = begin.target as Element;
    const x = event.clientX - begin.clientX;
    const y = event.clientY - begin.clientY;
    if (Math.max(Math.abs(x), Math.abs(y)) < swipeThreshold) handlers.onTap?.(element);
    else if (Math.abs(x) > Math.abs(y)) handlers.onSwipe(x < 0 ? "Left" : "Right", element);
    else handlers.onSwipe(y < 0 ? "Up" : "Down", element);
  });

  useEffect(() => {
    // Anywhere in the window: a wide swipe ends beside the element in which it began.
    const finish = (event: PointerEvent) => onEnd(event);
    const ends = ["pointerup", "pointercancel"] as const;
    for (const end of ends) window.addEventListener(end, finish);
    return () => ends.forEach((end) => window.removeEventListener(end, finish));
  }, []);

  return {
    onPointerDown: (event: ReactPointerEvent) => {
      if (event.isPrimary && event.button === 0) start.current = event;
    },
  };
}
