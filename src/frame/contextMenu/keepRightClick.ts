import type { MouseEvent } from "react";

/** A right click inside a menu would otherwise open the screen's over it: events pass on to the component around. */
export function keepRightClick(event: MouseEvent): void {
  event.preventDefault();
  event.stopPropagation();
}
