import { useEffect, useState, type RefObject } from "react";
import { findContentArea } from "../contentArea";

/** Whether an element has been within a screen's height of the view. Unless `isWatched`, it counts as near. */
export function useHasComeNear(element: RefObject<Element | null>, isWatched: boolean): boolean {
  const [hasComeNear, setHasComeNear] = useState(!isWatched);
  useEffect(() => {
    if (hasComeNear || !element.current) return undefined;
    const observer = new IntersectionObserver(
      (entries) => setHasComeNear(entries.some(({ isIntersecting }) => isIntersecting)),
      { root: findContentArea(element.current), rootMargin: "100%" },
    );
    observer.observe(element.current);
    return () => observer.disconnect();
  }, [element, hasComeNear]);
  return hasComeNear;
}
