import { clamp, getInterpolatedValue } from "../../core/utils/numbers";

export const expandedHeaderHeight = 178;
export const collapsedHeaderHeight = 64;

/** The least height of a header whose content ends before it could close: its title stays as it was. */
const heldOpenHeight = 128;

export interface HeaderFrame {
  height: number;
  collapsedHeight: number;
  /** Closed for good, whatever the content does. */
  collapsed: boolean;
  hasSubtitle: boolean;
  hasBackButton: boolean;
}

/** How far the content under the header is scrolled, and how far it could be. */
interface ContentScroll {
  offset: number;
  range: number;
}

/** Lengths in pixels; `collapse` goes from 0, open, to 1, closed. */
interface HeaderShape {
  height: number;
  collapse: number;
  subtitleOpacity: number;
  titleLeft: number;
  titleBottom: number;
  titleZoom: number;
  rightTextOpacity: number;
}

/** The header gives way pixel for pixel, so that its lower edge and the content move as one. */
export function flexibleHeaderShape(frame: HeaderFrame, scroll: ContentScroll): HeaderShape {
  const { height: expandedHeight, collapsedHeight, collapsed } = frame;
  const closedTitleLeft = frame.hasBackButton ? 76 : 24;
  if (collapsed) {
    return {
      height: collapsedHeight,
      collapse: 1,
      subtitleOpacity: 1,
      titleLeft: closedTitleLeft,
      titleBottom: frame.hasSubtitle ? 27 : 16,
      titleZoom: 1,
      rightTextOpacity: 0,
    };
  }

  const cannotCollapse = scroll.range < expandedHeight - collapsedHeight;
  const lowest = cannotCollapse ? heldOpenHeight : collapsedHeight;
  const height = clamp(expandedHeight - Math.round(scroll.offset), lowest, expandedHeight);
  const collapse = clamp((expandedHeight - height) / (expandedHeight - collapsedHeight), 0, 1);
  // Half closed for good would look broken: only the picture fades, everything written stays where it is.
  const written = cannotCollapse ? 0 : collapse;
  const fadeOut = (startFraction: number, endFraction: number) =>
    getInterpolatedValue(written, 1, { startFraction, endFraction, startValue: 1, endValue: 0 });
  return {
    height,
    collapse,
    subtitleOpacity: fadeOut(0, 0.4),
    titleLeft: 16 + written * (closedTitleLeft - 16),
    titleBottom: 5 + written * 11,
    titleZoom: 1.1 - written * 0.1,
    rightTextOpacity: fadeOut(0.5, 0.75),
  };
}
