import { useEffectEvent, useLayoutEffect, type RefObject } from "react";

type OnSize = (width: number, height: number) => void;

/** Measures an element before it is first painted and whenever the window changes its size, in pixels of its own content. */
export function useResize(element: RefObject<Element | null>, onFirstSize: OnSize, onResize: OnSize): void {
  const reportFirstSize = useEffectEvent(onFirstSize);
  const reportResize = useEffectEvent(onResize);
  useLayoutEffect(() => {
    let last: { width: number; height: number } | undefined;
    const measure = () => {
      if (!element.current) return;
      const box = element.current.getBoundingClientRect();
      // Older browsers do not tell the CSS zoom.
      const zoom = (element.current as Partial<Element>).currentCSSZoom ?? 1;
      const [width, height] = [box.width / zoom, box.height / zoom];
      if (!last) reportFirstSize(width, height);
      else if (width !== last.width || height !== last.height) reportResize(width, height);
      last = { width, height };
    };
    measure();
    window.addEventListener("resize", measure);
    return () => window.removeEventListener("resize", measure);
  }, [element]);
}
