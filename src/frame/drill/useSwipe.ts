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
export function useSwipe({ onSwipe, onTap }: SwipeHandlers) {
  const start = useRef<{ x: number; y: number; element: Element }>(undefined);

  const onEnd = useEffectEvent(({ type, clientX, clientY }: PointerEvent) => {
    if (!start.current) return;
    const { element } = start.current;
    const x = clientX - start.current.x;
    const y = clientY - start.current.y;
    start.current = undefined;
    if (type === "pointercancel") return;
    if (Math.max(Math.abs(x), Math.abs(y)) < swipeThreshold) onTap?.(element);
    else if (Math.abs(x) > Math.abs(y)) onSwipe(x < 0 ? "Left" : "Right", element);
    else onSwipe(y < 0 ? "Up" : "Down", element);
  });

  useEffect(() => {
    // Anywhere in the window: a wide swipe ends beside the element in which it began.
    const finish = (event: PointerEvent) => onEnd(event);
    window.addEventListener("pointerup", finish);
    window.addEventListener("pointercancel", finish);
    return () => {
      window.removeEventListener("pointerup", finish);
      window.removeEventListener("pointercancel", finish);
    };
  }, []);

  return {
    onPointerDown({ isPrimary, button, clientX, clientY, target }: ReactPointerEvent) {
      if (isPrimary && button === 0) start.current = { x: clientX, y: clientY, element: target as Element };
    },
  };
}
