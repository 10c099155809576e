import { useEffect, useEffectEvent } from "react";

type ScrollCallback = (element: Element) => void;

/**
 * Follows the first element of a class: once when it is found, at every scroll, and whenever its content changes height.
 * Starts again when the class or one of the `extra` values changes.
 */
export function useScrollObserver(
  className: string,
  onInit: ScrollCallback,
  onScroll: ScrollCallback,
  onResize?: ScrollCallback,
  extra: readonly (string | number)[] = [],
): void {
  const init = useEffectEvent(onInit);
  const scroll = useEffectEvent(onScroll);
  const resize = useEffectEvent((element: Element) => onResize?.(element));
  const followsHeight = onResize !== undefined;
  const cause = extra.join("\n");

  useEffect(() => {
    const element = className ? document.getElementsByClassName(className)[0] : undefined;
    if (!element) return undefined;
    init(element);

    const follow = () => scroll(element);
    element.addEventListener("scroll", follow, { passive: true });

    const content = followsHeight ? element.firstElementChild : null;
    const stopWatching = content && watchHeight(content, () => resize(element));
    return () => {
      stopWatching?.();
      element.removeEventListener("scroll", follow);
    };
  }, [className, followsHeight, cause]);
}

/** Calls back with the first height as with every new one. Returns how to stop. */
function watchHeight(content: Element, onChange: () => void): () => void {
  let lastHeight: number | undefined;
  const observer = new ResizeObserver(([entry]) => {
    const height = entry?.contentRect.height;
    if (height === lastHeight) return;
    lastHeight = height;
    onChange();
  });
  observer.observe(content);
  return () => observer.disconnect();
}
