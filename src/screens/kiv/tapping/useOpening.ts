import { useEffect, useState } from "react";

/** How many steps of a screen's opening have come. Their times count from when it can begin, and must not change. */
export function useOpening(canBegin: boolean, stepsMs: readonly number[]): number {
  const [steps, setSteps] = useState(0);
  useEffect(() => {
    if (!canBegin) return;
    const timers = stepsMs.map((delayMs, index) => setTimeout(() => setSteps(index + 1), delayMs));
    return () => timers.forEach(clearTimeout);
  }, [canBegin, stepsMs]);
  return steps;
}
