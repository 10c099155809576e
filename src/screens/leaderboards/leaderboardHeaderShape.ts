import { clamp, getInterpolatedValue } from "../../core/utils/numbers";
import { collapsedHeaderHeight } from "../../frame/header/flexibleHeaderShape";

const titleZoneHeight = 144;
const topThreeHeight = 224;
const topThreePadding = 56;
/** For the user's rank, or for the switch that would show it. */
const userRowHeight = 84;

export function getLeaderboardHeaderHeight(hasUserRow: boolean): number {
  return titleZoneHeight + topThreeHeight + (hasUserRow ? userRowHeight : 0);
}

/** Lengths in pixels. The header gives way pixel for pixel; one after the other, icon, colour and top three fade. */
export function leaderboardHeaderShape(scrollOffset: number, hasUserRow: boolean) {
  const mostCollapse = titleZoneHeight + topThreeHeight - collapsedHeaderHeight;
  const collapse = clamp(Math.round(scrollOffset), 0, mostCollapse);
  const fade = (from: number, to: number) =>
    getInterpolatedValue(collapse - from, to - from, { startValue: 1, endValue: 0 });
  const topThreeWay = titleZoneHeight - collapsedHeaderHeight + topThreePadding;
  return {
    height: getLeaderboardHeaderHeight(hasUserRow) - collapse,
    zoneHeight: Math.max(titleZoneHeight - collapse, collapsedHeaderHeight),
    zoneOpacity: fade(0, 0.55 * titleZoneHeight),
    iconTop: Math.max(32 - collapse, 0),
    iconOpacity: fade(8, 32),
    titleTop: Math.max(104 - collapse, 19),
    topThreeTop: titleZoneHeight + topThreePadding - collapse,
    topThreeOpacity: fade(0.6 * topThreeWay, 0.9 * topThreeWay),
    shadowOpacity: collapse === mostCollapse ? 0.35 : 0,
  };
}
