import type { WindowSettings } from "./DesktopPlatform";

type WindowSize = Pick<WindowSettings, "width" | "height" | "minWidth" | "minHeight">;

/** A screen without room for the smallest size sets none: the window's edges and buttons have to stay in reach. */
export function fitToScreen(
  { width, height, minWidth, minHeight }: WindowSize,
  screen: { width: number; height: number },
): WindowSize {
  const hasRoom = minWidth <= screen.width && minHeight <= screen.height;
  return {
    width: Math.min(width, screen.width),
    height: Math.min(height, screen.height),
    minWidth: hasRoom ? minWidth : 0,
    minHeight: hasRoom ? minHeight : 0,
  };
}
