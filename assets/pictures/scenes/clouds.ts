import { VIGNETTE } from "../kit/light";
import { bar, disc, place, sheet } from "../kit/shapes";

/** Rests on its origin. */
const puffs = (colour: string) =>
  bar(-84, -34, 168, 34, colour, 17) + disc(-26, -38, 34, colour) + disc(24, -32, 26, colour);

/** From the farthest to the nearest. */
const places = [
  { x: 424, y: 72, scale: 0.6 },
  { x: 112, y: 104, scale: 0.78 },
  { x: 432, y: 372, scale: 1 },
] as const;

/** Each on a sheet of its own, to be laid over a vignette and moved against it. */
export const clouds = (face: string, side: string) =>
  places.map(({ x, y, scale }) =>
    sheet(VIGNETTE.width, VIGNETTE.height, place(x, y, place(-5, 7, puffs(side)) + puffs(face), { scale })),
  );
