import { IVORY } from "../kit/palette";
import { bar, disc, place, round, sheet, stroke } from "../kit/shapes";

/** Lies over what is locked or still to be done; the lines lean like the light in the pictures. */
export const hatching = (colour: string) =>
  sheet(10, 24, stroke("M-2.5 30L12.5 -6M-12.5 30L2.5 -6M7.5 30L22.5 -6", colour, 1.5));

/** What a lamp leaves around an object. */
export const halo = (colour: string, opacity: number) => {
  const stops = Array.from({ length: 9 }, (_, n) => {
    const strength = opacity * Math.cos((n / 8) * (Math.PI / 2)) ** 2;
    return `<stop offset="${n / 8}" stop-color="${colour}" stop-opacity="${round(100 * strength) / 100}"/>`;
  });
  return sheet(
    600,
    600,
    `<radialGradient id="halo">${stops.join("")}</radialGradient>` + disc(300, 300, 300, "url(#halo)"),
  );
};

const TABLE = 1200;
/** The rounded part of a table's frame, at its top and at its bottom. */
const CORNER = 32;

/** A strip of the frame that lies around a table and between its columns, from `top` down. */
const tableStrip = (top: number, height: number) => (columnEnds: readonly number[]) =>
  sheet(
    TABLE,
    height,
    place(
      0,
      -top,
      `<rect x="1" y="1" width="${TABLE - 2}" height="${3 * CORNER - 2}" rx="15" fill="#000000" fill-opacity=".24" stroke="${IVORY}" stroke-width="2"/>` +
        columnEnds.map((share) => bar(share * TABLE, 0, 2, 3 * CORNER, IVORY)).join(""),
    ),
  );

export const tableTop = tableStrip(0, CORNER);
/** Looks the same at every height. */
export const tableMiddle = tableStrip(CORNER, 8);
export const tableBottom = tableStrip(2 * CORNER, CORNER);

/** One moment of an arrow that falls into its tray; `time` runs from 0 to 1. */
export function download(time: number): string {
  const fall = 11 * time - 9;
  const visible = Math.sin(Math.PI * time) ** 0.5;
  return sheet(
    48,
    48,
    `<g opacity="${round(visible)}">${place(0, fall, stroke("M24 9V29M15 21L24 30L33 21", "#ffffff", 4, "round"))}</g>` +
      stroke("M10 33V40H38V33", "#ffffff", 4, "round"),
  );
}
