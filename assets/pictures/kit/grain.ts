import { sheet } from "./shapes";

const speckle = (tone: 0 | 1, seed: number, opacity: number) =>
  `<filter id="speckle${tone}" x="0" y="0" width="100%" height="100%"><feTurbulence type="fractalNoise" baseFrequency="0.83 0.79" numOctaves="3" seed="${seed}" stitchTiles="stitch"/>` +
  `<feColorMatrix values="0 0 0 0 ${tone} 0 0 0 0 ${tone} 0 0 0 0 ${tone} 1.6 0 0 0 -0.72"/></filter>` +
  `<rect width="100%" height="100%" filter="url(#speckle${tone})" opacity="${opacity}"/>`;

/**
 * Fine speckles, light and dark, that keep large flat fields from looking like plastic. A tile without a seam, because
 * drawing them anew takes ten times as long as the rest of a picture.
 */
export const grain = sheet(400, 400, speckle(1, 7, 0.12) + speckle(0, 19, 0.16));
