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

/** A piece of the frame around a table: its head and foot keep their height, and what lies between is stretched. */
export function tableFrame(piece: "top" | "middle" | "bottom", columnLines: readonly number[]): string {
  const width = 1200;
  const height = piece === "middle" ? 8 : 32;
  const y = { top: 0, middle: -32, bottom: -64 + height }[piece];
  const rule = (x: number) => bar(x - 1, 0, 2, 96, IVORY);
  return sheet(
    width,
    height,
    place(
      0,
      y,
      `<rect x="1" y="1" width="${width - 2}" height="62" rx="15" fill="#000000" fill-opacity=".24" stroke="${IVORY}" stroke-width="2"/>`,
    ) + columnLines.map((share) => rule(share * width)).join(""),
  );
}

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
