import type { ReactNode } from "react";
import type { AppId } from "../core/AppId";
import { AppMenu } from "./appMenu/AppMenu";
import { contentClassName } from "./contentArea";
import "./ContentLayout.css";
import { ContentLayoutTheme } from "./ContentLayoutTheme";
import { FlexibleHeader, type FlexibleHeaderProps } from "./header/FlexibleHeader";
import { collapsedHeaderHeight, expandedHeaderHeight } from "./header/flexibleHeaderShape";
import { namedByHeading, useWindowTitle } from "./header/screenName";
import { useFocusOnArrival } from "./navigation/useFocusOnArrival";
import { useScrollRestoration } from "./navigation/useScrollRestoration";

interface ContentLayoutProps {
  app?: AppId;
  /** The app's own menu when absent; null shows none. */
  menu?: ReactNode;
  flexibleHeaderProps?: Omit<FlexibleHeaderProps, "scrollableElementClassName">;
  /** A header of the screen's own, which lies over the uppermost `flexibleHeaderHeight` pixels of the content. */
  flexibleHeader?: ReactNode;
  flexibleHeaderHeight?: number;
  contentBackground?: ContentLayoutTheme;
  children: ReactNode;
}

/** Every screen inside the main layout: a menu at the left, a header and, under it, what scrolls. */
export function ContentLayout({
  app,
  menu = app && <AppMenu app={app} />,
  flexibleHeaderProps,
  flexibleHeader,
  flexibleHeaderHeight = 0,
  contentBackground = ContentLayoutTheme.Default,
  children,
}: ContentLayoutProps) {
  useScrollRestoration(contentClassName);
  useWindowTitle();
  const content = useFocusOnArrival();
  const paddingTop = flexibleHeaderProps ? openHeight(flexibleHeaderProps) : flexibleHeaderHeight;
  return (
    <div className="ContentLayout">
      {menu && (
        <>
          {menu}
          <div className="MainLayout__ContentShadow MainLayout__ContentShadow--content-menu-right" />
        </>
      )}
      <div className="ContentLayout__ContentContainer">
        {flexibleHeaderProps ? (
          <FlexibleHeader {...flexibleHeaderProps} scrollableElementClassName={contentClassName} />
        ) : (
          flexibleHeader
        )}
        {/* A stop of the Tab key, or a screen without buttons could not be scrolled once the focus has left it. */}
        <main
          ref={content}
          tabIndex={0}
          {...namedByHeading}
          className={`${contentClassName} ${contentClassName}--${contentBackground}`}
          style={{ paddingTop }}
        >
          {children}
        </main>
      </div>
    </div>
  );
}

function openHeight({ height, collapsed }: Pick<FlexibleHeaderProps, "height" | "collapsed">): number {
  return height ?? (collapsed ? collapsedHeaderHeight : expandedHeaderHeight);
}
