import { useEffectEvent, useLayoutEffect, type RefObject } from "react";

type OnSize = (width: number, height: number) => void;

/** Measures an element before it is first painted and whenever the window changes its size. */
export function useResize(element: RefObject<Element | null>, onFirstSize: OnSize, onResize: OnSize): void {
  const reportFirstSize = useEffectEvent(onFirstSize);
  const reportResize = useEffectEvent(onResize);
  useLayoutEffect(() => {
    let last: DOMRect | undefined;
    const measure = () => {
      const box = element.current?.getBoundingClientRect();
      if (!box) return;
      if (!last) reportFirstSize(box.width, box.height);
      else if (box.width !== last.width || box.height !== last.height) reportResize(box.width, box.height);
      last = box;
    };
    measure();
    window.addEventListener("resize", measure);
    return () => window.removeEventListener("resize", measure);
  }, [element]);
}
