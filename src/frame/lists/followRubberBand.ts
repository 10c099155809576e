import { clamp } from "../../core/utils/numbers";
import { findContentArea } from "../contentArea";
import { collapsedHeaderHeight } from "../header/flexibleHeaderShape";

/** In pixels from the top left corner of the area. */
export type Band = Readonly<Record<"left" | "top" | "width" | "height", number>>;

type Pointer = Pick<MouseEvent, "clientX" | "clientY">;

/** A hand that clicks also moves a little. */
const clickTolerancePx = 5;
/** So near to the top or the bottom of what scrolls, the band pulls it along. */
const edgePx = 16;

/**
 * Tells at every frame where the band is that the mouse draws in `area`, once it has left the point where it was
 * pressed. Returns the way to stop.
 */
export function followRubberBand(area: HTMLElement, press: Pointer, onBand: (band: Band) => void): () => void {
  const content = findContentArea(area);
  const locate = ({ clientX, clientY }: Pointer) => {
    const { left, top, width, height } = area.getBoundingClientRect();
    return { x: clamp(clientX - left, 0, width), y: clamp(clientY - top, 0, height) };
  };
  const origin = locate(press);
  let pointer = press;
  let frame: number | undefined;

  const draw = () => {
    if (content) {
      const { top, bottom } = content.getBoundingClientRect();
      const beyond = pointer.clientY - clamp(pointer.clientY, top + collapsedHeaderHeight + edgePx, bottom - edgePx);
      content.scrollTop += clamp(beyond, -40, 40);
    }
    const { x, y } = locate(pointer);
    const [left, top] = [Math.min(x, origin.x), Math.min(y, origin.y)];
    onBand({ left, top, width: Math.abs(x - origin.x), height: Math.abs(y - origin.y) });
    frame = requestAnimationFrame(draw);
  };
  const onMove = (event: MouseEvent) => {
    pointer = event;
    const distance = Math.hypot(event.clientX - press.clientX, event.clientY - press.clientY);
    if (frame === undefined && distance > clickTolerancePx) draw();
  };
  window.addEventListener("mousemove", onMove);
  return () => {
    window.removeEventListener("mousemove", onMove);
    if (frame !== undefined) cancelAnimationFrame(frame);
  };
}

/** Finds those of the elements with these ids that the band touches. Edges count. */
export function findTouched(ids: readonly string[], area: Element, band: Band): string[] {
  const corner = area.getBoundingClientRect();
  const [left, top] = [corner.left + band.left, corner.top + band.top];
  const [right, bottom] = [left + band.width, top + band.height];
  return ids.filter((id) => {
    const box = document.getElementById(id)?.getBoundingClientRect();
    return box && box.right >= left && box.left <= right && box.bottom >= top && box.top <= bottom;
  });
}
