import Button from "@mui/material/Button";
import type { ReactNode } from "react";
import type { ThemeMode } from "../../core/theme/ThemeMode";
import "./FlexibleHeader.css";
import { collapsedHeaderHeight, expandedHeaderHeight } from "./flexibleHeaderShape";
import { HeaderMenu, type HeaderMenuProps } from "./HeaderMenu";
import { subtitleId, titleId } from "./screenName";
import { useFlexibleShape } from "./useFlexibleShape";

export interface FlexibleHeaderProps extends Omit<HeaderMenuProps, "color"> {
  title: ReactNode;
  /** A smaller line above the title. */
  subtitle?: ReactNode;
  color: string;
  /** The address of a picture that shows while the header is open. */
  imagePath?: string;
  imageOverlayColor?: string;
  imageOverlayOpacity?: number;
  /** Can be clicked; shown while the header is open. */
  rightText?: ReactNode;
  rightTextIcon?: ReactNode;
  onRightTextClick?: () => void;
  /** Closed for good. */
  collapsed?: boolean;
  theme: ThemeMode;
  height?: number;
  collapsedHeight?: number;
  /** What the header follows and lies over. */
  scrollableElementClassName: string;
  /** The address of a picture that fills the page under the header. */
  fullPageBackgroundImage?: string;
}

/** The band across the top of a screen. It closes as the content under it is scrolled up. */
export function FlexibleHeader(props: FlexibleHeaderProps) {
  const { title, subtitle, color, imagePath, imageOverlayColor, imageOverlayOpacity, theme } = props;
  const { rightText, rightTextIcon, onRightTextClick, collapsed = false, fullPageBackgroundImage } = props;
  const { height = expandedHeaderHeight, collapsedHeight = collapsedHeaderHeight, noBackIcon = false } = props;

  const frame = useFlexibleShape(
    { height, collapsedHeight, collapsed, hasSubtitle: Boolean(subtitle), hasBackButton: !noBackIcon },
    props.scrollableElementClassName,
  );
  const modifier = collapsed && subtitle ? "FlexibleHeader--collapsedWithSubtitle" : "";
  return (
    <div className="FlexibleHeaderFrame" ref={frame}>
      <header className={`FlexibleHeader FlexibleHeader--${theme} ${modifier}`} style={{ backgroundColor: color }}>
        {imagePath && <img className="FlexibleHeader__Picture" src={imagePath} alt="" />}
        {imageOverlayColor && (
          <div
            className="FlexibleHeader__Overlay"
            style={{ backgroundColor: imageOverlayColor, opacity: imageOverlayOpacity }}
          />
        )}
        <div className="FlexibleHeader__Cover" style={{ backgroundColor: color }} />
        {subtitle && (
          <div id={subtitleId} className="FlexibleHeader__Subtitle">
            {subtitle}
          </div>
        )}
        <h1 id={titleId} className="FlexibleHeader__Title">
          {title}
        </h1>
        <HeaderMenu
          app={props.app}
          refreshIcon={props.refreshIcon}
          additionalIcons={props.additionalIcons}
          noBackIcon={noBackIcon}
          noSwitchThemeIcon={props.noSwitchThemeIcon}
        />
        {rightText && !collapsed && (
          <Button
            className="FlexibleHeader__RightText"
            color="inherit"
            startIcon={rightTextIcon}
            onClick={onRightTextClick}
          >
            {rightText}
          </Button>
        )}
      </header>
      {fullPageBackgroundImage && <img className="FullPageBackgroundImage" src={fullPageBackgroundImage} alt="" />}
    </div>
  );
}
