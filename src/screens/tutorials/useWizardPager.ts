import { type RefObject, useEffect, useEffectEvent, useMemo, useRef, useState } from "react";
import { findContentArea } from "../../frame/contentArea";
import { useResize } from "../../frame/useResize";
import { layoutWizard } from "./layoutWizard";
import type { WizardPage } from "./WizardPage";
import { WizardPager } from "./WizardPager";

/** Lays a tutorial out in `root` and ties it to the scrolling of the content layout around it. */
export function useWizardPager(pages: readonly WizardPage[], root: RefObject<HTMLElement | null>, onEnd: () => void) {
  const [size, setSize] = useState({ width: 0, height: 0 });
  const measure = (width: number, height: number) => setSize({ width, height });
  useResize(root, measure, measure);
  // A new one for a new width too: lines may break elsewhere, and need another height.
  const layout = useMemo(() => layoutWizard(pages, size.height), [pages, size]);
  const getLayout = useEffectEvent(() => layout);
  const end = useEffectEvent(onEnd);

  const [place, setPlace] = useState(0);
  const pager = useRef<WizardPager>(undefined);
  useEffect(() => {
    const area = findContentArea(root.current!)!;
    const opened = new WizardPager(pages, getLayout(), {
      scrollTo: (top, behavior) => area.scrollTo({ top, behavior }),
      onPlace: setPlace,
      onEnd: () => end(),
    });
    pager.current = opened;
    opened.open();
    const listening = new AbortController();
    const { signal } = listening;
    area.addEventListener("scroll", () => opened.onScroll(area.scrollTop), { signal });
    area.addEventListener("scrollend", () => opened.onScrollEnd(area.scrollTop), { signal });
    return () => {
      listening.abort();
      opened.close();
    };
  }, [pages, root]);
  useEffect(() => pager.current?.setLayout(layout), [layout]);

  return { layout, place, pager };
}
