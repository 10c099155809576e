import type { Drawing } from "./light";
import type { Ink } from "./palette";
import { disc, fill, place, sheet } from "./shapes";

export const EMBLEM = 256;
const BADGE = 160;

/** With its origin in the middle. */
const square = (size: number, content: string) => sheet(size, size, place(size / 2, size / 2, content));

/** The light crosses a tile as it crosses a picture and leaves two corners dark. */
const lit = (ink: Ink, size: number) => {
  const r = size / 2;
  return (
    fill(`M${-r} ${-r}H${r}V${r}H${-r}Z`, ink.ground) +
    fill(`M${-r} ${-r}H${-0.08 * r}L${-1.06 * r} ${r}H${-r}ZM${r} ${r}V${-0.23 * r}L${0.38 * r} ${r}Z`, ink.shadow)
  );
};

/** The drawing's origin is the middle; it stays within 100 of it. */
export const emblem = (ink: Ink, draw: Drawing) =>
  square(
    EMBLEM,
    `<clipPath id="tile"><rect x="-128" y="-128" width="256" height="256" rx="58"/></clipPath><g clip-path="url(#tile)">${lit(ink, EMBLEM)}${draw(ink)}</g>`,
  );

/** A medal; one for mastery has a second rim. The drawing's origin is the middle; it stays within 56 of it. */
export const badge = (ink: Ink, draw: Drawing, mastery = false) =>
  square(
    BADGE,
    `<clipPath id="medal"><circle r="${mastery ? 66 : 78}"/></clipPath>${mastery ? disc(0, 0, 78, ink.spark) + disc(0, 0, 71, ink.gap) : ""}<g clip-path="url(#medal)">${lit(ink, BADGE)}${draw(ink)}</g>`,
  );

/** The drawing of an emblem alone. */
export const figure = (ink: Ink, draw: Drawing) => square(EMBLEM, draw(ink));

/** Fills its square; whoever shows it cuts it to shape. */
export const portrait = (ink: Ink, draw: Drawing) => square(EMBLEM, lit(ink, EMBLEM) + draw(ink));
