import { startTransition, useEffect, useState } from "react";
import { flushSync } from "react-dom";
import { useReturnPosition } from "../navigation/useScrollRestoration";

/** Fills the largest window. */
const firstLength = 20;
const step = 40;
/** In pixels, with the gap to the next card. The icon alone makes the card of a drill that high. */
const leastCardHeight = 140;

/** From the top of a list, these lead straight to its end. */
const keysToTheEnd = ["End", "ArrowUp"];

/**
 * How many cards of a long list are drawn: at first those that come into view, and then a few more whenever the page
 * has a moment, until all are there. The other value draws all of them at once.
 */
export function useDrawnLength(length: number): [number, () => void] {
  const returnPosition = useReturnPosition();
  const [drawnLength, setDrawnLength] = useState(() => firstLength + Math.ceil(returnPosition / leastCardHeight));
  const drawAll = () => flushSync(() => setDrawnLength(Infinity));
  useEffect(() => {
    if (drawnLength >= length) return undefined;
    const nextLength = drawnLength + step;
    // Once all are there, cards that are added show at once.
    startTransition(() => setDrawnLength(nextLength < length ? nextLength : Infinity));
    const onKey = ({ key }: KeyboardEvent) => keysToTheEnd.includes(key) && drawAll();
    window.addEventListener("keydown", onKey, { capture: true });
    return () => window.removeEventListener("keydown", onKey, { capture: true });
  }, [drawnLength, length]);
  return [drawnLength, drawAll];
}
