import { useEffect, useRef, type RefObject } from "react";

/**
 * Lets a completion bar run empty within a time, once for every `countdown` record. When `isRunning` ends it stands still
 * and shows how much was left. The time itself is kept by whoever gives it.
 */
export function useCountdownBar(
  countdown: { readonly durationMs: number } | undefined,
  isRunning: boolean,
): RefObject<HTMLDivElement | null> {
  const bar = useRef<HTMLDivElement>(null);
  const animation = useRef<Animation>(undefined);

  useEffect(() => {
    if (!countdown) return;
    const running = bar.current?.animate({ width: ["100%", "0%"] }, { duration: countdown.durationMs, fill: "both" });
    animation.current = running;
    return () => running?.cancel();
  }, [countdown]);

  useEffect(() => {
    if (!isRunning) animation.current?.pause();
  }, [isRunning]);

  return bar;
}
