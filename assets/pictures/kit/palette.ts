/** The colours of one picture, as they look in the light or outside it. */
export interface Ink {
  /** The field itself. */
  ground: string;
  /** What an object throws on the field. */
  shadow: string;
  /** Large flat shapes that belong to the field: the body of a sounding string, earlier positions of a moving arm. */
  trace: string;
  /** Staff lines, strings, waves. */
  line: string;
  /** An object's surface towards the lamp. */
  face: string;
  /** The surface turned away from the lamp. */
  side: string;
  /** Gaps, holes, black keys. */
  gap: string;
  /** The one thing that sounds. */
  spark: string;
}

export interface Palette {
  light: Ink;
  shade: Ink;
}

export const IVORY = "#f8eedd";
export const AMBER = "#ffb84a";

type Lab = [lightness: number, a: number, b: number];

const toLinear = (c: number) => (c <= 0.04045 ? c / 12.92 : ((c + 0.055) / 1.055) ** 2.4);
const fromLinear = (c: number) => (c <= 0.0031308 ? 12.92 * c : 1.055 * c ** (1 / 2.4) - 0.055);

/** Oklab: equal steps in it look equal, so one rule serves red, green and blue alike. */
function labOf(hex: string): Lab {
  const channel = (at: number) => toLinear(parseInt(hex.slice(at, at + 2), 16) / 255);
  const [r, g, b] = [channel(1), channel(3), channel(5)];
  const l = Math.cbrt(0.4122214708 * r + 0.5363325363 * g + 0.0514459929 * b);
  const m = Math.cbrt(0.2119034982 * r + 0.6806995451 * g + 0.1073969566 * b);
  const s = Math.cbrt(0.0883024619 * r + 0.2817188376 * g + 0.6299787005 * b);
  return [
    0.2104542553 * l + 0.793617785 * m - 0.0040720468 * s,
    1.9779984951 * l - 2.428592205 * m + 0.4505937099 * s,
    0.0259040371 * l + 0.7827717662 * m - 0.808675766 * s,
  ];
}

function hexOf([L, a, b]: Lab): string {
  const l = (L + 0.3963377774 * a + 0.2158037573 * b) ** 3;
  const m = (L - 0.1055613458 * a - 0.0638541728 * b) ** 3;
  const s = (L - 0.0894841775 * a - 1.291485548 * b) ** 3;
  const rgb = [
    4.0767416621 * l - 3.3077115913 * m + 0.2309699292 * s,
    -1.2684380046 * l + 2.6097574011 * m - 0.3413193965 * s,
    -0.0041960863 * l - 0.7034186147 * m + 1.707614701 * s,
  ];
  const channel = (c: number) => Math.round(255 * fromLinear(Math.min(1, Math.max(0, c))));
  return "#" + rgb.map((c) => channel(c).toString(16).padStart(2, "0")).join("");
}

function mix(from: string, to: string, share: number): string {
  const [L, a, b] = labOf(from);
  const [toL, toA, toB] = labOf(to);
  return hexOf([L + (toL - L) * share, a + (toA - a) * share, b + (toB - b) * share]);
}

/** Where no light falls, every colour goes towards the same night; this ties the apps together. */
const NIGHT = "#161d2b";

export function paletteFrom(colour: string): Palette {
  const [L, a, b] = labOf(colour);
  // Ivory has to stand out from the lit field, so a light colour such as the green is taken down first.
  const ground = hexOf([Math.min(L, 0.57), a, b]);
  const dark = mix(ground, NIGHT, 0.62);
  return {
    light: {
      ground,
      shadow: mix(ground, NIGHT, 0.3),
      trace: mix(ground, IVORY, 0.13),
      line: IVORY,
      face: IVORY,
      side: mix(ground, IVORY, 0.56),
      gap: mix(ground, NIGHT, 0.75),
      spark: AMBER,
    },
    shade: {
      ground: dark,
      shadow: mix(ground, NIGHT, 0.72),
      trace: mix(ground, NIGHT, 0.54),
      line: mix(dark, mix(ground, IVORY, 0.2), 0.36),
      face: mix(dark, mix(ground, IVORY, 0.2), 0.5),
      side: mix(dark, mix(ground, IVORY, 0.2), 0.3),
      gap: mix(ground, NIGHT, 0.76),
      spark: mix(dark, AMBER, 0.3),
    },
  };
}

/** One colour for everything: what is left of a drawing is its outline. */
export const silhouette = (colour: string): Ink => ({
  ground: colour,
  shadow: colour,
  trace: colour,
  line: colour,
  face: colour,
  side: colour,
  gap: colour,
  spark: colour,
});

/** Turns a lamp down until text can be read over it: everything draws near to the dark. */
export function dimmed({ light }: Palette, dark: string): Ink {
  const ground = mix(light.ground, dark, 0.52);
  return { ...light, ground, line: mix(ground, light.line, 0.3), spark: mix(ground, light.spark, 0.5) };
}

/** What is left of a thing on a black page when the lamp goes out. */
export const afterglow = ({ light }: Palette): Ink => ({
  ...light,
  face: light.ground,
  spark: mix(light.ground, IVORY, 0.25),
  gap: "none",
});

/** The suite's own emblem is drawn on paper, so that the colours of all three apps can stand on it. */
export const PAPER: Ink = {
  ...paletteFrom("#36778e").light,
  ground: IVORY,
  shadow: mix(IVORY, "#b08a5a", 0.22),
  gap: NIGHT,
};
