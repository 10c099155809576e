import { useLayoutEffect, useRef, type RefObject } from "react";
import { useLocation, useNavigationType } from "react-router";
import { useScrollObserver } from "../navigation/useScrollObserver";
import { flexibleHeaderShape, type HeaderFrame } from "./flexibleHeaderShape";

/**
 * Keeps the header's present shape in the style variables of an element while the content scrolls. They are written past
 * React: a redraw would come a frame after the scrolling, and the content would slip from the header's edge.
 */
export function useFlexibleShape(frame: HeaderFrame, contentClassName: string): RefObject<HTMLDivElement | null> {
  const element = useRef<HTMLDivElement>(null);
  const scroll = useRef({ offset: 0, range: 0 });

  const reshape = () => {
    const shape = flexibleHeaderShape(frame, scroll.current);
    for (const [name, value] of Object.entries(shape)) element.current?.style.setProperty(`--${name}`, `${value}`);
    element.current?.classList.toggle("FlexibleHeaderFrame--withoutRightText", shape.rightTextOpacity === 0);
  };
  useLayoutEffect(reshape);

  const follow = (content: Element) => {
    scroll.current = { offset: content.scrollTop, range: content.scrollHeight - content.clientHeight };
    element.current?.style.setProperty("--scrollBarWidth", `${measureScrollBar(content)}`);
    reshape();
  };
  const { pathname } = useLocation();
  const kind = useNavigationType();
  useScrollObserver(contentClassName, follow, follow, follow, [pathname, kind]);

  return element;
}

/** In pixels, and also where a scroll bar has only its room. */
function measureScrollBar(content: Element): number {
  return content instanceof HTMLElement ? content.offsetWidth - content.clientWidth : 0;
}
