import { memo, useLayoutEffect, useRef } from "react";
import { useStore } from "zustand";
import { TransientStore } from "../../core/stores/TransientStore";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import { useFocusReturn } from "../../frame/navigation/useFocusReturn";
import { fitPage } from "./fitPage";
import { getFontSize, getIllustrationOpacity, getPageOpacity, getScreenOpacity } from "./layoutWizard";
import { useWizardPager } from "./useWizardPager";
import "./Wizard.css";
import type { WizardDefinition } from "./WizardDefinition";
import { WizardIllustration } from "./WizardIllustration";
import { WizardNavigation } from "./WizardNavigation";
import type { WizardPage } from "./WizardPage";

interface WizardProps {
  /** The same object at every draw: its pages remember what they have shown. */
  wizard: WizardDefinition;
  /** It was read through or skipped. */
  onEnd: () => void;
}

/** A tutorial, as high as its parent, inside a content layout. */
export function Wizard({ wizard: { app, pages }, onEnd }: WizardProps) {
  const theme = useStore(TransientStore, (state) => state.theme);
  const root = useRef<HTMLDivElement>(null);
  const { layout, place, pager } = useWizardPager(pages, root, onEnd);
  useFocusReturn();
  const { height, margin, illustrationBand, illustrationScale, pageHeights, maxScroll } = layout;
  const currentPage = Math.min(Math.round(place), pages.length - 1);
  const paddingTop = margin + (pages[0]!.isFullSizeLayout ? 0 : illustrationBand);
  const content = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    for (const page of content.current!.querySelectorAll<HTMLElement>(".Wizard__Page")) fitPage(page);
  }, [layout]);

  return (
    <div ref={root} className="Wizard" style={{ opacity: getScreenOpacity(pages.length, place) }}>
      <div className="Wizard__Track" style={{ height: height + maxScroll }}>
        <div ref={content} className="Wizard__Content" style={{ paddingTop }} aria-live="polite">
          {pages.map((page, index) => (
            <section
              key={index}
              className={page.isFullSizeLayout ? "Wizard__Page Wizard__Page--fullSizeLayout" : "Wizard__Page"}
              style={{
                height: pageHeights[index],
                fontSize: getFontSize(page.text),
                opacity: getPageOpacity(index, place),
              }}
              inert={index !== currentPage}
            >
              <PageContent page={page} theme={theme} />
            </section>
          ))}
        </div>
        <div className="Wizard__Frame" style={{ height, paddingBlock: margin }}>
          <WizardIllustration
            app={app}
            theme={theme}
            scale={illustrationScale}
            opacity={getIllustrationOpacity(pages, place)}
            progress={place / pages.length}
          />
          <WizardNavigation
            app={app}
            theme={theme}
            numberOfPages={pages.length}
            currentPage={currentPage}
            pager={pager}
          />
        </div>
      </div>
    </div>
  );
}

/** Not drawn again while the column scrolls. */
const PageContent = memo(function PageContent({ page, theme }: { page: WizardPage; theme: ThemeMode }) {
  return page.getContent(theme);
});
