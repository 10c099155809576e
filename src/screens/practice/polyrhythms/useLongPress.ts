import { type PointerEvent, useEffect, useRef } from "react";

const longPressMs = 400;
/** A hand that holds still moves no further, across or along. */
const tolerancePx = 5;

/** Gives the handler for `onPointerDown`. A press that was long makes no click, provided that it hides what was pressed. */
export function useLongPress(): (event: PointerEvent, onLongPress: () => void) => void {
  const pending = useRef<AbortController>(undefined);
  useEffect(() => () => pending.current?.abort(), []);

  return ({ button, clientX, clientY }, onLongPress) => {
    pending.current?.abort();
    if (button !== 0) return;
    const press = (pending.current = new AbortController());
    const { signal } = press;
    const end = () => press.abort();
    const timer = setTimeout(() => {
      end();
      onLongPress();
    }, longPressMs);
    signal.addEventListener("abort", () => clearTimeout(timer));
    window.addEventListener("pointerup", end, { signal });
    window.addEventListener("pointercancel", end, { signal });
    window.addEventListener(
      "pointermove",
      (move) => {
        if (Math.max(Math.abs(move.clientX - clientX), Math.abs(move.clientY - clientY)) > tolerancePx) end();
      },
      { signal },
    );
  };
}
