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
    // The element too: its content may be replaced by other content, with which its scroll bar comes or goes.
    const stopWatching = content && watchSizes([content, element], () => resize(element));
    return () => {
      stopWatching?.();
      element.removeEventListener("scroll", follow);
    };
  }, [className, followsHeight, cause]);
}

/** Calls back with the first size as with every new one. Returns how to stop. */
function watchSizes(elements: readonly Element[], onChange: () => void): () => void {
  const observer = new ResizeObserver(onChange);
  for (const element of elements) observer.observe(element);
  return () => observer.disconnect();
}
